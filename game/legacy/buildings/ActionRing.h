#pragma once

#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/BuildingGround.h"
#include "game/ui/layout/CCAniNode.h"

/// Up to five round buttons below a building of a `BuildingScene`, and its name above it. A scene has one of each kind, hidden
/// until it is shown for a building.
class ActionRing : public CCAniNode {
public:
    ActionRing();

    /// The key of the building that the ring was last shown for.
    int getBuildKey() const { return m_buildKey; }
    /// Fades out.
    void onHide();
    /// Hides the ring at once, and ends the building's pulse.
    void onHideShadow(bool resetLast);

    // Nothing in the game calls these.
    void onHideBtn() { onHideShadow(false); }

protected:
    struct Button {
        CCSafeObject<engine::Node> holder, icon;
        CCSafeObject<engine::ControlButton> control;
        CCSafeObject<engine::Label> caption;
    };

    /// Buttons count from 1.
    virtual void onButton(int number) = 0;
    Button& button(int number) { return m_buttons[size_t(number - 1)]; }
    /// Fills a button, and returns the picture of its icon; null for none.
    engine::Sprite* fill(int number, std::string_view icon, std::string_view caption);
    /// Shows these buttons from left to right, and no others.
    void arrange(const std::vector<int>& numbers);
    void fadeIn();

    int m_buildKey = 0;
    bool m_shown = false;  // has faded in
    CCSafeObject<engine::Node> m_toolNode, m_spdNode, m_nameNode, m_IncreasedNode, m_IncreasedGold;
    /// `m_msg5` and `m_msgV5` caption the fifth button: its name, and for how long.
    CCSafeObject<engine::Label> m_nameLabel, m_goldLabel, m_msg5, m_msgV5, m_IncreasedGlodTxt, m_IncreasedTime;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void animationFunc();
    template <int number>
    void onBtnClick() {
        onButton(number);
    }

    Sheets m_sheets{buildingSheet, Sheet::common(208)};
    std::array<Button, 5> m_buttons;
};
