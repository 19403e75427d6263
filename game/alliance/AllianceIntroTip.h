#pragma once

#include "engine/draw/Label.h"
#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"

#include <string_view>

/// A word in a bubble, whose arrow points at something on the screen.
class AllianceIntroTip : public engine::Node {
public:
    /// Where the bubble lies, seen from the point of its arrow.
    enum class Side { Above, Below, Left, Right };

    /// As wide as its text for a width of 0. The arrow may stand off the middle of the bubble's edge.
    static AllianceIntroTip* createAutoAdjust(Side side, std::string_view text, float width = 0, float arrowOffset = 0);
    AllianceIntroTip(Side side, std::string_view text, float width, float arrowOffset);

    /// Makes the bubble as large as the new text.
    void setText(std::string_view text);
    /// Lets it come and go, until it leaves the screen.
    void setAnimationAndPlay(int hiddenSeconds, int shownSeconds);

protected:
    void onExit() override;

private:
    void autoAjustLayout(engine::Size bubble);

    Side m_side;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Sprite> m_arrow;
    CCSafeObject<engine::Label> m_tip;
};
