#pragma once

#include "game/alliance/territory/details/TerritoryCrewView.h"
#include "game/base/DueNews.h"

/// A fortress or a banner with its garrison, or a tower or warehouse with those who build it.
class TerritoryInfoDetailView : public TerritoryCrewView {
public:
    static TerritoryInfoDetailView* create(const WorldCityInfo& tile) { return createFor<TerritoryInfoDetailView>(tile); }
    explicit TerritoryInfoDetailView(const WorldCityInfo& tile) : TerritoryCrewView(tile, "currency") {}
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void readDetail(const engine::Dictionary& detail) override;
    std::optional<Summary> summary() const override;
    void showRows() override;
    void tick() override;

    void giveWay();
    void readGarrison(const engine::Dictionary& detail);
    bool fliesFlag() const;
    void showFlag();

    DueNews m_raisedBanner;
    CCSafeObject<engine::Node> m_bannerNode, m_defBuffBtn;
    CCSafeObject<engine::Label> m_beilunxian;
};
