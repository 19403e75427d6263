#pragma once

#include "game/alliance/territory/details/TerritoryCrewView.h"

/// A super mine, and those who build it or gather there.
class TerritoryResourceDetailView : public TerritoryCrewView {
public:
    static TerritoryResourceDetailView* create(const WorldCityInfo& tile) { return createFor<TerritoryResourceDetailView>(tile); }
    using TerritoryCrewView::TerritoryCrewView;
    bool init();

private:
    void readDetail(const engine::Dictionary& detail) override;
    std::optional<Summary> summary() const override;
    void showRows() override;

    Summary summaryOfGathering() const;

    float m_bonusPercent = 0;  // as the screen opened: later, another tile may have been chosen
};
