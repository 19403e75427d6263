#pragma once

#include "game/world/map/MapPart.h"

#include <deque>
#include <vector>

/// Draws the tiles that have been fetched, some in each frame.
class TileDrawing : public MapPart {
public:
    static constexpr size_t tilesPerFrame = 41;

    using MapPart::MapPart;

    /// Takes the tiles of a reply, in the order in which they are to be drawn.
    void addCityInMainThread(const std::vector<int>& indexes, int kingdom);
    /// Draws some of the tiles that wait, each frame. After the last one the next fetch may go out.
    void drawPending();
    bool isCreatingCities() const { return m_isCreatingCities; }
    /// Draws one tile anew.
    void createCity(const WorldCityInfo& tile);
    /// Wipes all tiles, and forgets those that wait.
    void clear();

    // Nothing in the game calls these.
    const std::deque<int>& getDrawnCities() const { return m_drawnCities; }

private:
    void wipe();
    void drawBorder(const WorldCityInfo& tile);
    void drawTerritoryName(const WorldCityInfo& tile, bool isOwn);
    bool drawGround(const WorldCityInfo& tile);
    void drawEdgeLights(const WorldCityInfo& tile);
    void noteDrawn(int index);
    void releaseTile(int index);

    std::vector<int> m_pendingCities;  // the next one last
    std::deque<int> m_drawnCities;     // the oldest first, without bare ground
    bool m_isCreatingCities = false;
    bool m_wipesFirst = false;
};
