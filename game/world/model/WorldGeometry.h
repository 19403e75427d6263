#pragma once

#include "engine/base/Geometry.h"
#include "game/models/world/WorldCityType.h"
#include "game/world/Kingdoms.h"

#include <vector>

namespace MapType {
enum : int { Default = 0, Kingdom = 1, KingdomFight = 2 };

/// Where the troops of a report were, by what it says under "ckf". All but the fight was at home.
constexpr int ofReport(int ckf) { return ckf == 1 ? KingdomFight : Kingdom; }
}  // namespace MapType

/// Where things lie. A tile has a point (column, row) and an index, counted from 1 with 0 for none; a view point is a place in
/// the map's view, which holds three by three kingdoms around the one that the player looks at.
class WorldGeometry {
public:
    static constexpr int kingdomSide = 1201;   // tiles
    static constexpr int kingdomPitch = 1204;  // from one kingdom to the next
    static constexpr float tileWidth = 384, tileHeight = 192;
    static constexpr engine::Vec2 halfTile{tileWidth / 2, tileHeight / 2};
    /// From the middle of a large object's main tile to the middle of its four tiles.
    static constexpr engine::Vec2 toMiddleOfFour{0, tileHeight / 2};
    static constexpr engine::Vec2 blockSize{3 * kingdomPitch * tileWidth, 3 * kingdomPitch* tileHeight};
    static constexpr engine::Vec2 blockCentre{blockSize.x / 2, blockSize.y / 2};
    static constexpr engine::Vec2 thronePoint{600, 600};
    static constexpr int relicGroundReach = 26;  // tiles from the throne to the edge of the ground around it

    // Kinds of map and their sizes in tiles
    static int getMapTypeByDefault();
    /// The kind on which a kingdom lies: the ground of a fight between kingdoms has a map of its own.
    static int getMapTypeOf(int kingdom);
    static int getMapXByType(int type);
    static int getMapYByType(int type) { return getMapXByType(type); }
    void enterMap(int type);
    void enterMap(int type, int width, int height);
    bool isNormalMap() const { return mapType == MapType::Kingdom; }

    // Tiles of the map that is entered or, with a width, of another
    /// (1, 1) for none.
    engine::Vec2 getPointByIndex(int index, int width = -1, int height = -1) const;
    /// 0 outside the map.
    int getIndexByPoint(engine::Vec2 point, int width = -1, int height = -1) const;
    bool isInMap(int x, int y, int width = -1, int height = -1) const;
    bool isInMap(engine::Vec2 point, int width = -1, int height = -1) const {
        return isInMap(int(point.x), int(point.y), width, height);
    }
    // Tiles of another kind of map than the one that is entered, perhaps
    engine::Vec2 getPointByMapTypeAndIndex(int index, int type) const;
    engine::Vec2 getPointIn(int kingdom, int index) const { return getPointByMapTypeAndIndex(index, getMapTypeOf(kingdom)); }
    int getIndexIn(int kingdom, engine::Vec2 point) const;

    bool isTileIndex(int index) const { return index > 0 && index <= int64_t(mapWidth) * mapHeight; }
    int getOwnCityIndex() const { return getIndexIn(ownKingdom(), ownCityPoint); }

    /// Whether marches take a thing for two by two tiles.
    static bool isFourGrid(WorldCityType type);
    /// The tiles that something covers besides its main one.
    std::vector<int> furtherTilesOf(WorldCityType type, int index) const;
    /// The tiles of an area as the screen shows it, so many wide and high, in rising order.
    std::vector<int> getCurrentTile(engine::Vec2 centre, int columns = 26, int rows = 11) const;
    /// Tiles from the throne, along the axis where they are more.
    static float ringOf(engine::Vec2 point);
    static bool isOnRelicGround(engine::Vec2 point) { return ringOf(point) <= relicGroundReach; }
    /// Whether a city on a tile would touch the middle of the kingdom, where newcomers may not settle.
    bool isInFresherForbidenArea(int index, bool skip = false) const;

    // The grid of kingdoms; id 0 is none
    static bool isInSelfServer(int kingdom);
    static engine::Vec2 getServerPosById(int kingdom);
    static int getServerIdByServerPoint(engine::Vec2 place);
    /// One step on the grid in a direction from 1 to 8; none for other numbers.
    static engine::Vec2 getChangePointByTypeNum(int direction);

    // The map's view
    /// How far so many steps on the grid lead; `wide` counts the gaps between kingdoms.
    engine::Vec2 getChangeViewPosByServerPos(engine::Vec2 steps, bool wide) const;
    /// The lower left corner of the kingdom at a place of the grid.
    engine::Vec2 getServerViewPosByPos(engine::Vec2 place) const;
    /// The middle of a tile. For kingdom 0 the tiles of the one that is shown are counted on beyond its edge.
    engine::Vec2 getViewPoint(engine::Vec2 tile, int kingdom = ownKingdom()) const;
    engine::Vec2 getViewPointOfTile(int index, int kingdom = ownKingdom()) const {
        return getViewPoint(getPointByIndex(index), kingdom);
    }

    // Nothing in the game calls these.
    /// One of a kingdom's neighbours, 0 to 7.
    static int getRoundServer(int kingdom, int neighbour);

    int mapType = MapType::Default;
    int mapWidth = kingdomSide, mapHeight = kingdomSide;
    engine::Vec2 ownCityPoint;  // (-1, -1) when the server has told that the player's city stands nowhere
};
