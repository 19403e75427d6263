#pragma once

#include "game/hud/HudNodes.h"

/// What warns the player at the HUD's right edge: fire, marches on their way to him, rallies. And what reminds a king of his
/// gifts.
class HudAlerts : public engine::Object {
public:
    explicit HudAlerts(const HudNodes& nodes) : m_nodes(nodes) {}

    /// Shows what is so at this second.
    void check();

private:
    void checkPlayerRally();
    void checkCityFire();
    void checkWatchInfo();
    void checkKingsGift();

    const HudNodes& m_nodes;
};
