#pragma once

#include "game/world/popups/TileMarchDialog.h"

class NetResult;

/// What it takes to scout a tile.
class ScoutInfo : public TileMarchDialog {
public:
    static ScoutInfo* create(const WorldCityInfo& tile);
    explicit ScoutInfo(const WorldCityInfo& tile) : TileMarchDialog(tile) {}
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForDetail();
    void onDetailCallback(NetResult* result);
    void onClickButtonScout();
    void sendScouts();
    AdvancePayment* pay() const override;

    int64_t m_scoutCost = 1000;  // wood; a guess until the server has answered
    CCSafeObject<engine::Label> m_tilePoint, m_name, m_scoutTime, m_time, m_cost;
    CCSafeObject<engine::Node> m_picContainer, m_hideNode;  // the latter comes into view with the answer
};
