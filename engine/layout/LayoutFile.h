#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Easings.h"
#include "engine/widgets/Control.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A point or a size that may depend on the parent's size: a share of it and a fixed part.
struct LayoutLengths {
    Vec2 share, fixed;

    Vec2 in(Size parent) const { return {share.x * parent.width + fixed.x, share.y * parent.height + fixed.y}; }
};

/// A text as it stands, or the key of one in the game's table.
struct LayoutText {
    std::string text;
    bool isKey = false;

    std::string current() const;
};

/// A picture by name: a sheet's frame, or else a file.
struct LayoutPicture {
    std::string name;

    /// Null, and a line in the log, when there is none.
    SpriteFrame* frame() const;
};

/// Where a node is going to stand. The root has no parent yet.
struct LayoutPlace {
    const Node* parent;
    Size window;

    Size size() const { return parent ? parent->getContentSize() : window; }
};

/// What an element's attribute does to its node.
using LayoutSetter = std::function<void(Node& node, const LayoutPlace& place)>;

/// How a named event of a node reaches a handler.
using LayoutConnect = void (*)(Node& node, Object* target, const Control::Handler& handler);

/// The value of an animated property at a key. Numbers change evenly from key to key; pictures and switches jump.
struct LayoutKeyValue {
    std::array<float, 4> numbers{};
    LayoutPicture picture;
};

struct LayoutKey {
    int frame = 0;
    LayoutKeyValue value;
    Easing easing;  // of the way here from the key before
};

/// One property of one node over the frames.
struct LayoutTrack {
    void (*set)(Node& node, const LayoutKeyValue& value) = nullptr;
    bool jumps = false;
    std::vector<LayoutKey> keys;  // by frame

    /// Shows a moment as the keys at the frames from `firstKey` to `lastKey` have it; changes nothing when there are none.
    void show(Node& node, float frame, int firstKey, int lastKey) const;
};

struct LayoutTimeline {
    std::string name;
    int first = 0, last = 0;
    bool loops = false;
    bool startsItself = false;
};

struct LayoutElement {
    struct Event {
        std::string handler;
        LayoutConnect connect;
    };

    std::function<Node*()> create;  // empty for an included file
    std::string file;
    std::string member;
    std::vector<LayoutSetter> setters;
    std::vector<Event> events;
    std::vector<LayoutTrack> tracks;
    std::vector<LayoutElement> children;
};

/// A layout file, ready to be built any number of times.
struct LayoutFile {
    struct Call {
        int frame;
        std::string handler;
    };

    std::string path;
    LayoutElement root;
    std::vector<LayoutTimeline> timelines;
    std::vector<Call> calls;

    /// Null when the text is no XML. Whatever else is wrong is logged with its line, and left out.
    static std::shared_ptr<const LayoutFile> parse(std::string_view path, std::string_view text);
};

/// The function that makes nodes of a registered class, or nothing.
std::function<Node*()> layoutClass(std::string_view name);

}  // namespace engine
