#pragma once

#include "game/hud/HudNodes.h"

class QueueInfo;

/// The player's queues: what is built in the city, and the marches on the world map, of which two are shown until the player
/// unfolds the list.
class HudQueues : public engine::Object {
public:
    explicit HudQueues(const HudNodes& nodes) : m_nodes(nodes) {}

    void updateBuildState(bool refill);
    void onCreateCropSceneUI();
    void onCDExpansion();
    /// The title of a tile's menu stands right below the first row, and in a low window in its place.
    void makeWayForTileMenu();

private:
    void listMarches();
    void addMarch(const QueueInfo& queue, int row);
    /// Lays the ground below the rows, and offers to unfold or fold them.
    void frameMarches(int shown);
    /// Lets the arrow on the map that points home, and the rolling notices, keep clear of the list.
    void keepMarchesClear() const;

    const HudNodes& m_nodes;
    int m_marchCount = 0;
    bool m_isFolded = true;
};
