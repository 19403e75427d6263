/*
 * Declares a popup about one mine, whose tile is fixed at construction and whose layout is loaded
 * by init(), so create() is the way to get a usable view.
 */
#pragma once

#include "game/alliance/territory/details/TerritoryBuilding.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// A super mine in brief, as the map knows it.
class TerritoryResourceInfoView : public PopupBaseView {
public:
    static TerritoryResourceInfoView* create(const WorldCityInfo& tile) {
        // The tile goes to the constructor and init() takes nothing, so both steps are written out
        // here. The result is null when the layout cannot be loaded.
        auto* view = engine::make<TerritoryResourceInfoView>(tile);
        return view->init() ? view : nullptr;
    }
    explicit TerritoryResourceInfoView(const WorldCityInfo& tile) : m_mine(tile) {}
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;
    // Claims every touch, as onTouchEnded is told only of touches that were claimed at their
    // start.
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;

    void refreshView();
    void onWithdrawBtnClick();

    TerritoryBuilding m_mine;
    CCSafeObject<engine::NineSlice> m_buildBG;
    CCSafeObject<engine::Label> m_nameAndLevelText, m_defLabel, m_timeLabel, m_capText, m_speedText, m_alreadyGetText;
    CCSafeObject<engine::Node> m_workNode, m_stockNode, m_icon;
    CCSafeObject<engine::ControlButton> m_withdrawBtn;
};
