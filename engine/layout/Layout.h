#pragma once

#include "engine/scene/Node.h"
#include "engine/widgets/ControlButton.h"

#include <functional>
#include <string_view>
#include <typeinfo>

namespace engine {

/// Tells a layout what its names stand for. The owner of a layout is asked once, when the layout is loaded:
///
///     void CityDefenseView::bindLayout(LayoutBinder& layout) {
///         layout.member("m_defbarLabel", m_defbarLabel);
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
    /// As `member`, for what only some variants of a layout have.
    template <class Holder>
    void optionalMember(std::string_view name, Holder& holder) {
        holder = dynamic_cast<std::remove_reference_t<decltype(*holder)>*>(take(name));
    }
    /// Offers every member whose name begins so.
    void membersWithPrefix(std::string_view prefix, const std::function<void(std::string_view name, Node* node)>& take);

    template <class Target, class Class>
    void handler(std::string_view name, Target* target, void (Class::*method)()) {
        bindHandler(name, target, [=](Object*, ControlEvent) { (static_cast<Class*>(target)->*method)(); });
    }
    template <class Target, class Class>
    void handler(std::string_view name, Target* target, void (Class::*method)(Object* sender, ControlEvent event)) {
        bindHandler(name, target, [=](Object* sender, ControlEvent event) { (static_cast<Class*>(target)->*method)(sender, event); });
    }

private:
    friend class LayoutReader;

    Node* take(std::string_view name);
    void reportMissing(std::string_view name, Node* found, const std::type_info& wanted);
    void bindHandler(std::string_view name, Object* target, ControlButton::Handler handler);

    class LayoutReader* m_reader = nullptr;
};

class LayoutOwner {
public:
    virtual ~LayoutOwner() = default;
    virtual void bindLayout(LayoutBinder& layout) {}
};

/// Plays the timelines of one loaded layout: named stretches, or ranges of frames.
class LayoutAnimation : public Object {
public:
    /// Runs a named timeline from its beginning. False when the layout has none of that name.
    bool play(std::string_view name);
    /// Runs from one frame to another, backwards when the first is the higher.
    void playFrames(int first, int last, bool loops = false);
    void showFrame(int frame);
    void stop();
    bool has(std::string_view name) const;
    /// The name of what runs, or ran last.
    const std::string& current() const;
    bool isPlaying() const;
    void setSpeed(float factor);
    /// Called at the end of each run that does not loop; it may start the next. One at a time; null for none.
    void setCompletion(std::function<void()> done);
    template <class Target, class Class>
    void setCompletion(Target* target, void (Class::*method)()) {
        setCompletion([=] { (static_cast<Class*>(target)->*method)(); });
    }

private:
    friend class LayoutReader;
};

/// A loaded layout: its tree and the player of its timelines. Both belong to the frame unless kept.
struct LoadedLayout {
    Node* root = nullptr;
    LayoutAnimation* animation = nullptr;

    explicit operator bool() const { return root != nullptr; }
};

/// Loads "ccbi/NAME.ccbi" or "NAME.csb". Nodes are found by name below the root; an owner is given members and handlers.
/// `size` is what nodes placed in relation to the root take for its size. Empty when the file is missing or broken.
LoadedLayout loadLayout(std::string_view path, LayoutOwner* owner = nullptr, Size size = {});
bool layoutExists(std::string_view path);

/// Makes a class known to layouts by name, for elements that say `class="…"`.
void registerLayoutClass(std::string_view name, std::function<Node*()> create);

}  // namespace engine
