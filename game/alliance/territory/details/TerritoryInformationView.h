/*
 * Declares the screen of a tower's victims, which fills the hooks of TerritoryDetailView and keeps
 * the lords from the last reply.
 */
#pragma once

#include "game/alliance/territory/details/TerritoryDetailView.h"
#include "game/models/alliance/AllianceMemberInfo.h"

/// An arrow tower that stands, and the lords who have lost troops to it.
class TerritoryInformationView : public TerritoryDetailView {
public:
    // Null if init fails.
    static TerritoryInformationView* create(const WorldCityInfo& tile) { return createFor<TerritoryInformationView>(tile); }
    using TerritoryDetailView::TerritoryDetailView;
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void readDetail(const engine::Dictionary& detail) override;
    std::optional<Summary> summary() const override;
    void showRows() override;

    void onCellClick(const std::string& uid);

    // Rebuilt by each successful reply; an entry's open flag decides whether its row is unfolded.
    AllianceTeamInfo::Troops m_victims;
    CCSafeObject<engine::Node> m_noDeadLabel;
};
