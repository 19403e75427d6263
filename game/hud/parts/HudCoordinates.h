#pragma once

#include "game/hud/HudNodes.h"

/// Tells where on the world map the player looks: the place, and the kingdom when it is not his own.
class HudCoordinates : public engine::Object {
public:
    explicit HudCoordinates(const HudNodes& nodes) : m_nodes(nodes) {}

    void setSerchCoordState();
    void setServerText(int serverId);
    /// Changes the pictures of the buttons for overview and bookmarks, which lead elsewhere during a fight between kingdoms.
    void changeMiniMapIcon();

private:
    const HudNodes& m_nodes;
};
