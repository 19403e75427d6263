#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>

/// How a text leaves. Numbers have letters of their own. Nothing asks for `Grow` and `SinkNumber`.
enum class FloatingTypeEnum : int { Rise = 0, Grow = 1, RiseNumber = 2, Sink = 3, SinkNumber = 4 };

/// A short text over a node that moves, fades and is gone.
class CCFloatingText : public engine::Sprite {
public:
    static CCFloatingText* create() { return engine::make<CCFloatingText>(); }
    static CCFloatingText* create(std::string_view text, int fontSize);
    /// A number; with its sign, gains carry a "+".
    static CCFloatingText* create(int value, bool withSign);
    CCFloatingText() { setCascading(true); }

    void initWithString(std::string_view text) { setCurValueStr(text); }
    void setCurValueStr(std::string_view text);
    /// Colours the letters, which are red at first.
    void setColor(engine::Color3 color) override;

    /// Sets it off, once it stands on its node.
    void startAnimation();

    void setFontSize(int size) { m_fontSize = size; }
    void setFloatingType(FloatingTypeEnum type) { m_type = type; }

    // Nothing in the game calls these.
    void removeObject() { removeFromParent(); }
    int getFontSize() const { return m_fontSize; }
    FloatingTypeEnum getFloatingType() const { return m_type; }
    /// For texts that rise or grow, like all that follow; the others have their own way. Times are in seconds.
    float getDuration() const { return m_duration; }
    void setDuration(float seconds) { m_duration = seconds; }
    float getActionScale() const { return m_actionScale; }
    void setActionScale(float scale) { m_actionScale = scale; }
    float getFadeOut() const { return m_fadeOut; }
    void setFadeOut(float seconds) { m_fadeOut = seconds; }
    float getDelay() const { return m_delay; }
    void setDelay(float seconds) { m_delay = seconds; }
    engine::Vec2 getMoveByPos() const { return m_moveBy; }
    void setMoveByPos(engine::Vec2 way) { m_moveBy = way; }

private:
    void drawString();

    std::string m_text;
    int m_fontSize = 32;
    CCSafeObject<engine::Label> m_label;
    float m_duration = 0.5f;
    float m_actionScale = 1.8f;
    float m_fadeOut = 0.8f;
    float m_delay = 0.5f;
    engine::Vec2 m_moveBy{0, 30};
    FloatingTypeEnum m_type = FloatingTypeEnum::Rise;
};
