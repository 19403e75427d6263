#pragma once

#include "engine/base/Weak.h"
#include "engine/layout/Layout.h"

/// Is given the player of a layout's timelines when it loads a layout for itself.
class AnimationManagerTaker {
public:
    virtual ~AnimationManagerTaker() = default;
    virtual void setAnimationManager(engine::LayoutAnimation* animation) = 0;
};

/// A node that owns a layout, its members and handlers, and plays its timelines:
///
///     CCBLoadFile("Cloud", this, this);
///     getAnimationManager()->play("FadeIn");
class CCAniNode : public engine::Node, public engine::LayoutOwner, public AnimationManagerTaker {
public:
    /// Null until a layout is loaded, and once it is gone.
    engine::LayoutAnimation* getAnimationManager() const { return m_animation; }
    void setAnimationManager(engine::LayoutAnimation* animation) override { m_animation = animation; }

private:
    engine::Weak<engine::LayoutAnimation> m_animation;
};
