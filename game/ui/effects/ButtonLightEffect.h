#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/sheets/Sheets.h"

/// A light that sweeps over a button again and again. Its place is the button's middle.
class ButtonLightEffect : public engine::Node {
public:
    enum Type : int { Narrow = 0, Large = 1 };

    /// `delay` is the pause between two sweeps. With `loop` the first begins at once, else after that pause, or without one only
    /// with `playEffect`.
    static ButtonLightEffect* create(engine::Size size, engine::Color3 color, bool loop, float delay, int type) {
        return engine::makeInitialised<ButtonLightEffect>(size, color, loop, delay, type);
    }
    virtual bool init(engine::Size size, engine::Color3 color, bool loop, float delay, int type);

    /// Sweeps, from the beginning, until it is stopped.
    void playEffect();

    void setBlendFunc(engine::Blend blend) { m_light->setBlend(blend); }
    virtual void setEffColor(engine::Color3 color);

    // Nothing in the game calls these.
    void stopEffect();
    virtual engine::Color3 getEffColor() const { return m_color; }
    virtual engine::Size getEffBound() const { return m_bound; }
    virtual void setEffBound(engine::Size size) { m_bound = size; }

private:
    Sheets m_sheets{Sheet::common(102)};
    engine::Color3 m_color;
    engine::Size m_bound;
    CCSafeObject<CCClipNode> m_clip;
    CCSafeObject<engine::Sprite> m_light;
    float m_delay = 0;
    float m_sweepTime = 0;
};
