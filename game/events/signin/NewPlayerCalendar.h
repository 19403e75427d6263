#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// A new player's seven days with the button that claims the next, around its own origin.
class NewPlayerCalendar : public CCAniNode {
public:
    /// How a day looks that is claimed.
    enum Look { OpenChests, Ticks };

    NewPlayerCalendar(Look look, std::function<void()> onClaimClick);

    engine::ControlButton* claimButton() const { return m_rwdBtn; }
    void claim(const std::string& guideStep = {});
    /// Lets a tap on a day list its rewards.
    void explainDays();

private:
    struct Day {
        CCSafeObject<engine::Node> node, mark;
        CCSafeObject<engine::Sprite> chest;
        CCSafeObject<engine::Label> label;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    void refreshData();
    void markClaimed(size_t index);
    void onClickRwdBtn() { m_onClaimClick(); }

    Look m_look;
    std::function<void()> m_onClaimClick;
    Sheets m_sheets{Sheet::common(502)};
    std::array<Day, 7> m_days;
    CCSafeObject<engine::Node> m_leftSpr, m_rightSpr, m_particleNode;
    CCSafeObject<engine::Label> m_titleLabel;
    CCSafeObject<engine::ControlButton> m_rwdBtn;
};
