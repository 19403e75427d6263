#pragma once

#include "game/hud/HudNodes.h"

/// The marks on the HUD's buttons that tell of something waiting behind them: mail, allies, new goods, full villages.
class HudBadges : public engine::Object {
public:
    explicit HudBadges(const HudNodes& nodes) : m_nodes(nodes) {}

    void updateMailNum();
    void updateHelpData();
    void refreshGoodsStatus();
    /// Whether something waits in the villages.
    void checkVillages();
    /// Soon recommends an alliance, above its button.
    void showAllianceTip();

private:
    void addAllianceTip(float);

    const HudNodes& m_nodes;
};
