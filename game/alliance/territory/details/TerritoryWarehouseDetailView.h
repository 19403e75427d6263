/*
 * Shows an alliance warehouse's stores by member, with rows that unfold on a tap and keep that
 * state when a new reply comes.
 */
#pragma once

#include "game/alliance/territory/details/TerritoryDetailView.h"
#include "game/alliance/territory/details/Warehouse.h"

/// What the members keep in the alliance's warehouse.
class TerritoryWarehouseDetailView : public TerritoryDetailView {
public:
    static TerritoryWarehouseDetailView* create(const WorldCityInfo& tile) {
        return createFor<TerritoryWarehouseDetailView>(tile);
    }
    using TerritoryDetailView::TerritoryDetailView;
    bool init();

private:
    void readDetail(const engine::Dictionary& detail) override;
    std::optional<Summary> summary() const override;
    void showRows() override;

    void onCellClick(const std::string& uid);

    std::vector<PlayerResInfo> m_stores;
    // True only after a reply whose list names nobody; before that, no row invites the player to
    // store.
    bool m_isKnownEmpty = false;
};
