#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Node.h"
#include "engine/widgets/Control.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

/// The names of variables, in one text, and the variables themselves.
#define BY_NAME(...) #__VA_ARGS__, __VA_ARGS__

namespace engine {

class LayoutReader;
struct LayoutFile;
struct LayoutTrack;

/// Tells a layout what its names stand for. The owner of a layout is asked once, when the layout is loaded:
///
///     void CityDefenseView::bindLayout(LayoutBinder& layout) {
///         layout.members(BY_NAME(m_defbarLabel, m_defbar));
///         layout.handler("onClickAddDefense", this, &CityDefenseView::onClickAddDefense);
///     }
///
/// A name that the layout lacks, or that is of another kind there, is logged; the member stays empty and the screen goes on.
class LayoutBinder {
public:
    template <class Holder>
    void member(std::string_view name, Holder& holder) {
        using Kind = std::remove_reference_t<decltype(*holder)>;
        Node* node = take(name);
        holder = dynamic_cast<Kind*>(node);
        if (!holder) reportMissing(name, node, typeid(Kind));
    }
    /// Fills members that are called as in the layout: `layout.members(BY_NAME(m_list, m_title))`.
    template <class... Holders>
    void members(std::string_view names, Holders&... holders) {
        (member(takeFirst(names), holders), ...);
    }
    /// Fills members that only some variants of a layout have; the others leave them empty.
    template <class... Holders>
    void optionalMembers(std::string_view names, Holders&... holders) {
        (optionalMember(takeFirst(names), holders), ...);
    }
    /// Offers every member whose name begins with the prefix.
    void membersWithPrefix(std::string_view prefix, const std::function<void(std::string_view name, Node* node)>& take);

    template <class Target, class Class>
    void handler(std::string_view name, Target* target, void (Class::*method)()) {
        bindHandler(name, target, [=](Object*, ControlEvent) { (static_cast<Class*>(target)->*method)(); });
    }
    template <class Target, class Class>
    void handler(std::string_view name, Target* target, void (Class::*method)(Object* sender, ControlEvent event)) {
        bindHandler(name, target,
                    [=](Object* sender, ControlEvent event) { (static_cast<Class*>(target)->*method)(sender, event); });
    }

private:
    friend class LayoutReader;

    template <class Holder>
    void optionalMember(std::string_view name, Holder& holder) {
        holder = dynamic_cast<std::remove_reference_t<decltype(*holder)>*>(take(name));
    }

    /// Takes the first off a list of names that commas part.
    static std::string_view takeFirst(std::string_view& names);
    Node* take(std::string_view name);
    void reportMissing(std::string_view name, Node* found, const std::type_info& wanted);
    void bindHandler(std::string_view name, Object* target, Control::Handler handler);

    explicit LayoutBinder(LayoutReader& reader) : m_reader(reader) {}

    LayoutReader& m_reader;
};

class LayoutOwner {
public:
    virtual ~LayoutOwner() = default;
    virtual void bindLayout(LayoutBinder& layout) {}
};

/// Plays the timelines of one loaded layout: named stretches, or ranges of frames, sixty a second.
///
/// It stands unseen below the layout's root, and so lives, sleeps and ends with it.
class LayoutAnimation : public Node {
public:
    /// The player of a loaded tree, for those who have only its root. Null when the node is no layout's root.
    static LayoutAnimation* of(const Node* root);

    /// Runs a named timeline from its beginning. False when the layout has none of that name.
    bool play(std::string_view name);
    /// Runs from one frame to another, backwards when the first is the higher.
    void playFrames(int first, int last, bool loops = false);
    void showFrame(int frame);
    void stop();
    bool has(std::string_view name) const;
    /// The name of what runs, or ran last; empty for a range of frames.
    const std::string& current() const { return m_current; }
    bool isPlaying() const { return m_playing; }
    void setSpeed(float factor) { m_speed = factor; }
    /// Sets what is called at the end of each run that does not loop; it may start the next. One at a time; null for none.
    void setCompletion(std::function<void()> done) { m_completion = std::move(done); }
    /// Sets the method that is called then. The target is not kept alive: nothing is called once it is gone.
    template <class Target, class Class>
    void setCompletion(Target* target, void (Class::*method)()) {
        setCompletion([=, weak = Weak<Target>(target)] {
            if (auto kept = weak.keep()) (static_cast<Class*>(target)->*method)();
        });
    }

    void update(float seconds) override;
    void cleanup() override;

private:
    friend class LayoutReader;

    struct Moving {
        Node* node;
        Ref<Node> kept;  // empty for the root, which keeps the animation
        const LayoutTrack* track;
    };
    struct Call {
        int frame;
        std::function<void()> function;
    };

    void run(int first, int last, bool loops);
    void show();
    void makeCalls(float from, float to, bool fromIncluded);

    std::shared_ptr<const LayoutFile> m_file;
    std::vector<Moving> m_moving;
    std::vector<Call> m_calls;
    std::function<void()> m_completion;
    std::string m_current;
    int m_first = 0, m_last = 0;
    int m_firstKey = 0, m_lastKey = 0;  // a named timeline knows only the keys within its own stretch
    float m_frame = 0;
    float m_speed = 1;
    bool m_playing = false;
    bool m_loops = false;
    bool m_beginning = false;  // the first frame's calls are still to be made
    unsigned m_runs = 0;       // counts starts and stops, so that a step notices those that its handlers cause
};

/// A loaded layout: its tree, which belongs to the frame unless kept, and the player of its timelines, which the root keeps.
struct LoadedLayout {
    Node* root = nullptr;
    LayoutAnimation* animation = nullptr;

    explicit operator bool() const { return root != nullptr; }
};

/// Loads "ccbi/NAME.ccbi" or "NAME.csb". Nodes are found by name below the root; an owner is given members and handlers.
/// `size` is what the root is placed and sized in: the window unless given. Empty when the file is missing or broken.
/// How the files are written: docs/layouts.md.
LoadedLayout loadLayout(std::string_view path, LayoutOwner* owner = nullptr, Size size = {});
bool layoutExists(std::string_view path);
/// Makes the next load read the files, after new ones have come: they are parsed only once.
void forgetLayouts();

/// Makes a class known to layouts by name, for elements that say `class="…"`.
void registerLayoutClass(std::string_view name, std::function<Node*()> create);
/// Sets where layouts get the texts that they name by key. Without it they show the keys.
void setLayoutTextSource(std::function<std::string(std::string_view key)> source);

}  // namespace engine
