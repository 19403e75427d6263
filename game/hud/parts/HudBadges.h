#pragma once

#include "game/hud/HudNodes.h"

/// The marks on the HUD's buttons that tell of something waiting behind them: mail, allies, new goods, full villages.
class HudBadges : public engine::Object {
public:
    explicit HudBadges(const HudNodes& nodes) : m_nodes(nodes) {}

    void updateMailNum();
    void updateHelpData();
    void refreshGoodsStatus();
    /// Shows on the way to the villages whether something waits there.
    void checkVillages();
    /// Recommends an alliance soon, above its button.
    void showAllianceTip();

private:
    void addAllianceTip(float);

    const HudNodes& m_nodes;
};
