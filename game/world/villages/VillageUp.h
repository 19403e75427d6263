#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/buildings/BuildingOrder.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"
#include "game/world/villages/Village.h"

/// Upgrades a village or one of its buildings, and ends that work early.
class VillageUp : public ArcPopupBaseView {
public:
    /// Null where the village on the tile has no building at the place.
    static VillageUp* create(int position, int tile) { return engine::makeInitialised<VillageUp>(position, tile); }
    bool init(int position, int tile);

    /// What the tutorial points at: "build". Null for other names.
    engine::Node* getGuideNode(std::string_view name) const;

    void update(float seconds) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void wireButtons();
    void showValues(const FunBuildInfo& building);
    void showWork(const Village::Work& work, const FunBuildInfo& building);
    void showOffer(const Village& village);
    void lookUpStep();
    void addUpNeedCell();
    /// Begins the upgrade.
    void onLastUp(const Village& village);
    /// Upgrades at once, for gold.
    void onInstantClick(const Village& village);
    void closeView();

    int m_tile = 0, m_type = 0;
    BuildingStep m_step;
    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(5)};
    CCSafeObject<ListView> m_needs;
    CCSafeObject<engine::Label> m_name, m_purpose, m_value, m_nextValue, m_time, m_instantPrice, m_price;
    CCSafeObject<engine::Node> m_icon, m_offer, m_needsPlace, m_running;
    CCSafeObject<engine::ProgressBar> m_bar;
    CCSafeObject<engine::ControlButton> m_upgrade, m_instant, m_free, m_paid, m_withItems;
};
