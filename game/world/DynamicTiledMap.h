#pragma once

#include "engine/map/TileMap.h"
#include "game/world/Kingdoms.h"

enum class FetchType : int;

/// The ground of the world map, fetched as the player moves over it. All that stands on the map is below this node.
class DynamicTiledMap : public engine::TileMap {
public:
    /// Null when the file can't be read.
    static DynamicTiledMap* create(std::string_view file, engine::Vec2 startTile) {
        return engine::makeInitialised<DynamicTiledMap>(file, startTile);
    }
    bool init(std::string_view file, engine::Vec2 startTile);

    // Between tiles and places in the map's view
    engine::Vec2 getViewPointByTilePoint(engine::Vec2 tile, int kingdom = ownKingdom()) const;
    /// The tile at a place, in the kingdom that lies there. Where none does, the present kingdom's tiles are counted on beyond
    /// its edge.
    engine::Vec2 getTilePointByViewPoint(engine::Vec2 place) const;
    /// The tile at a place that is measured from a kingdom's lower left corner.
    engine::Vec2 getTileMapPointByViewPoint(engine::Vec2 place) const;
    /// The kingdom at a place; 0 where none lies.
    int getServerIdByViewPoint(engine::Vec2 place) const;

    /// Moves the map. Every move may fetch tiles, or cross into another kingdom.
    void setPosition(engine::Vec2 position) override;
    using TileMap::setPosition;
    /// Puts a tile of the kingdom that is shown in the middle of the window. True when that has fetched tiles.
    bool centreOn(engine::Vec2 tile);

    /// Fetches all that is shown anew, also of neighbouring kingdoms.
    void refetch();
    /// Fetches the area around a tile, or does as `refetch` for (-1, -1).
    void updateDynamicMap(engine::Vec2 tile);
    /// Fetches the edge of a neighbouring kingdom.
    void updataBoderMap(engine::Vec2 tile, int kingdom);
    /// Waits for a while after a fetch that has brought no tiles, then fetches all that is shown. The pause grows as long as that
    /// fails again.
    void refetchLater();
    /// Darkens the kingdoms that are not the player's.
    void onShowMapMask();

    engine::Vec2 getFetchCentre() const { return m_fetchCentre; }
    /// Whether the tiles around a place are those that the window is to show.
    bool fillsWindow(engine::Vec2 tile, int kingdom) const;

private:
    /// The tile in the middle of the window.
    engine::Vec2 getMiddleTile() const;
    /// Follows the window's middle with the coordinates. True when the tiles there have yet to be fetched.
    bool isNeedUpdate();
    void crossInto(int kingdom);
    void centreGround(engine::Vec2 tile);
    void fetchBorders();
    void endPause(float);
    void fetch(engine::Vec2 tile, FetchType type, int kingdom);

    engine::TileMap* m_neighbourMapNode = nullptr;  // the strips between kingdoms
    engine::Vec2 m_lastShownTile;                   // in the HUD's coordinates
    engine::Vec2 m_fetchCentre;
    bool m_fetchPending = false;  // the move that is being made has fetched
    float m_pause = 0;            // after the latest fetch that failed, in seconds
    double m_pauseEndedAt = 0;
};
