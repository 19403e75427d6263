/*
 * A popup that builds both of its pages in init and afterwards only swaps them in a shared node.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/popups/PopupBaseView.h"

/// The player's achievements and his medals, each on a tab.
class AchievementNewView : public PopupBaseView {
public:
    // The values are indices into m_pages and the buttons given to m_tabs, so all three must
    // change together.
    enum Tab : int { Achievements = 0, Medals = 1 };

    static AchievementNewView* create(Tab tab) { return engine::makeInitialised<AchievementNewView>(tab); }
    bool init(Tab tab);

    HudTitle hudTitle() const override { return HudTitle::Achievements; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onSelectBtnClick(int tab);

    Tabs m_tabs;
    std::array<CCSafeObject<engine::Node>, 2> m_pages;
    CCSafeObject<engine::Node> m_achieveNode;
    CCSafeObject<engine::ControlButton> m_achieveBtn, m_medalBtn;
};
