#pragma once

#include "engine/widgets/Label.h"
#include "game/castle/popups/MakingCost.h"
#include "game/castle/WorkshopRecipes.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

class QueueInfo;

/// Makes items at the alchemist's, in the trading post or in the workshop: a grid to choose from, and below it the order or
/// the work that is under way.
class RoomMake : public ArcPopupBaseView {
public:
    /// Null for a building that makes nothing.
    static RoomMake* create(int buildingKey) { return engine::makeInitialised<RoomMake>(buildingKey); }
    bool init(int buildingKey);

    void setChoseIdx(int index);
    /// The item at a place in the grid; null beyond it.
    const _MAKE_LEVEL_INFO* getItemInfoById(int index) const;
    engine::Node* getGuideNode(std::string_view key) const;

    // Nothing in the game calls these.
    int getChoseIdx() const { return m_chosen; }

private:
    struct Trade;
    static const Trade* tradeOf(int buildingType);

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void addKindTabs();
    int firstOpenKind() const;
    void showKind(int tab);
    void updateItemNum();

    void onSecond(float);
    void refresh();
    void showWork(const QueueInfo& queue);
    void showCost(const _MAKE_LEVEL_INFO& recipe);
    const QueueInfo* runningQueue() const;
    bool hasGoodsWaiting() const;

    void onMakeClick();
    void make(const _MAKE_LEVEL_INFO& recipe);
    void onInstantClick();
    /// Begins to make the items.
    void confirmCallBack() { order(false); }
    /// Has them made at once, for gold.
    void onOkInstantUp();
    std::function<MakingCost()> costOf(const _MAKE_LEVEL_INFO& recipe) const;
    void order(bool atOnce);
    int count() const { return int(m_count->getCount()); }

    Sheets m_sheets{Sheet::newUI(9)};
    const Trade* m_trade = nullptr;
    std::vector<_MAKE_LEVEL_INFO> m_recipes, m_shown;
    int m_chosen = 0;

    Tabs m_kinds;
    std::vector<CCSafeObject<engine::ControlButton>> m_kindButtons;
    CCSafeObject<ListView> m_list;
    CCSafeObject<CountSlider> m_count;
    CCSafeObject<engine::Node> m_kindsNode, m_listNode, m_makingState, m_needResource, m_sliderNode, m_makeBtn, m_progressPlace;
    CCSafeObject<engine::ProgressBar> m_progressBar;
    CCSafeObject<engine::Label> m_itemName, m_itemState, m_makeCaption, m_time, m_instantCaption, m_gold;
    std::array<CCSafeObject<engine::Label>, 4> m_needs;
};
