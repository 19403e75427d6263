#pragma once

#include "game/hud/HudNodes.h"

/// Tells where on the world map the player looks: the place, and the kingdom when it is not his own.
class HudCoordinates : public engine::Object {
public:
    explicit HudCoordinates(const HudNodes& nodes) : m_nodes(nodes) {}

    void setSerchCoordState();
    void setServerText(int serverId);
    /// Shows where the buttons for overview and bookmarks lead: during a fight between kingdoms, elsewhere.
    void changeMiniMapIcon();

private:
    const HudNodes& m_nodes;
};
