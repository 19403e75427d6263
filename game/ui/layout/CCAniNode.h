#pragma once

#include "engine/base/Weak.h"
#include "engine/layout/Layout.h"
#include "game/base/Observing.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/sheets/Sheets.h"

/// Is given what plays a layout's timelines, when it loads a layout for itself.
class AnimationManagerTaker {
public:
    virtual ~AnimationManagerTaker() = default;
    virtual void setAnimationManager(engine::LayoutAnimation* animation) = 0;
};

/// A node that owns a layout, its members and handlers, and plays its timelines: the base of screens, rows and their parts.
///
///     setLayout("Cloud");
///     getAnimationManager()->play("FadeIn");
class CCAniNode : public engine::Node, public engine::LayoutOwner, public AnimationManagerTaker {
public:
    /// Null until a layout is loaded, and once it is gone.
    engine::LayoutAnimation* getAnimationManager() const { return m_animation; }
    void setAnimationManager(engine::LayoutAnimation* animation) override { m_animation = animation; }

protected:
    /// Shows a layout, named as for `CCBLoadFile`, and takes its size. Returns its root, or null when there is none.
    engine::Node* setLayout(std::string_view name, engine::Size room = {});

    // News and taps; see Observing.h and Taps.h.
    template <class Handler>
    void observe(NewsName news, Handler handler) {
        ::observe(this, news, handler);
    }
    template <class Handler>
    void observeEvent(std::string_view event, Handler handler) {
        ::observeEvent(this, event, handler);
    }
    template <class Class>
    void follow(NewsName news, void (Class::*refresh)()) {
        ::follow(this, news, refresh);
    }
    template <class Class>
    void followEvent(std::string_view event, void (Class::*refresh)()) {
        ::followEvent(this, event, refresh);
    }
    void stopObserving(NewsName news) { ::stopObserving(this, news); }
    template <class Class>
    void fillBy(void (Class::*fill)()) {
        ::fillBy(this, fill);
    }
    template <class Class>
    void everySecond(void (Class::*tick)()) {
        ::everySecond(this, tick);
    }
    template <class Class>
    void stopEverySecond(void (Class::*tick)()) {
        ::stopEverySecond(this, tick);
    }
    template <class Handler>
    void onTap(engine::Node* node, Handler handler) {
        ::onTap(this, node, handler);
    }

private:
    engine::Weak<engine::LayoutAnimation> m_animation;
};
