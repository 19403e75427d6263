#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

#include <array>
#include <optional>
#include <string_view>

/// A word in a bubble, whose arrow points at something on the screen.
class AllianceIntroTip : public CCAniNode {
public:
    /// Where the bubble lies, seen from the point of its arrow.
    enum class Side { Above, Below, Left, Right };

    /// As wide as its text for a width of 0. The arrow may stand off the middle of the bubble's edge.
    static AllianceIntroTip* createAutoAdjust(Side side, std::string_view text, float width = 0, float arrowOffset = 0);
    AllianceIntroTip(Side side, std::string_view text, float width, float arrowOffset);

    /// Changes the text. A bubble that is not of a fixed size grows or shrinks with it.
    void setText(std::string_view text);
    /// Lets it come and go, until it leaves the screen.
    void setAnimationAndPlay(int hiddenSeconds, int shownSeconds);
    /// The bubble. It counts for a tap while its opacity is above 0.
    engine::Node* getTouchArea() const { return m_bg; }

    // Nothing in the game calls these.
    /// A bubble of a fixed size, whose arrow stands at a place and points up or down.
    static AllianceIntroTip* create(bool up, engine::Vec2 arrowPosition, std::string_view text);
    AllianceIntroTip(bool up, engine::Vec2 arrowPosition, std::string_view text);

protected:
    void onExit() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    std::array<engine::Node*, 3> parts() const { return {m_bg, m_arrow, m_tip}; }
    void autoAjustLayout(engine::Size bubble);

    std::optional<Side> m_side;  // none for a fixed size
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Sprite> m_arrow;
    CCSafeObject<engine::Label> m_tip;
};
