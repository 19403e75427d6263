// What the server's list of points says of a tile.

#include "game/base/LocalController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/world/model/Palaces.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldCityType;

namespace {

constexpr int64_t villageItems = 9600;  // in the data table, by level

/// The list of points counts time in seconds.
double timeOf(const Dictionary* point, const char* key) { return point->number(key) * 1000; }

// Leaves the other fields as they are; `cityType` is what says that nothing stands here any more.
void turnToGround(WorldCityInfo& tile) {
    tile.cityType = Ground;
    tile.kindCode = TileKindCode::None;
}

// Needs `cityType` to be set already, and must run before the contents are read, which look the
// holder up by `playerName`.
void readHolder(WorldCityInfo& tile, const Dictionary* point) {
    readAll(
        point,
        {{"o", tile.playerName}, {"asn", tile.allianceShortName}, {"afn", tile.allianceFullName}, {"autograph", tile.autograph}});
    readPresent(point, {{"mc_state", tile.mcState},
                        {"pic", tile.pic},
                        {"cross", tile.crossState},
                        {"srcServer", tile.srcServer},
                        {"winNum", tile.winNum}});
    if (tile.playerName.empty()) return;

    auto& holder = world().playerTiles[tile.playerName];
    // Only for these types does "ai" go into the record that all of the holder's tiles share. For
    // war buildings and alliance buildings it is stored with the building.
    if (tile.cityType != PlayerCity && tile.cityType != OccupiedTile && tile.cityType != ResourcePoint &&
        tile.cityType != Village)
        return;
    holder.allianceId = point->text("ai");
    holder.relation = relationTo(tile.playerName, holder.allianceId);
    // `readCity` takes a short name only when there is one, so without this the name of an
    // alliance that he has left would stay.
    if (holder.allianceId.empty()) holder.allianceShortName.clear();
}

void readTerritory(WorldCityInfo& tile, const Dictionary* point, bool secondaryTile) {
    readPresent(point, {{"tactive", tile.territoryActive},
                        {"tname", tile.territoryName},
                        {"tabbr", tile.territoryAbbr},
                        {"ticon", tile.territoryIcon},
                        {"tlv", tile.territoryLevel},
                        {"tnickname", tile.territoryNickname}});
    // For a secondary tile these three keep their values here, though `readAllianceBuilding` takes
    // "taid" for either sort of tile.
    if (!secondaryTile)
        readPresent(point,
                    {{"taid", tile.territoryAllianceId}, {"tdirection", tile.territoryDirection}, {"tid", tile.territoryId}});
}

void readCity(WorldCityInfo& tile, const Dictionary* point) {
    tile.kindCode = TileKindCode::City;
    auto& holder = world().playerTiles[tile.playerName];
    // The city's tile is noted twice: for the player, whose other tiles can find it there, and on
    // the tile itself.
    holder.cityIndex = tile.mainCityIndex = point->integer("i");
    holder.protectEndTime = timeOf(point, "pt");
    holder.fireEndTime = timeOf(point, "ft");
    readAll(point, {{"l", holder.level}, {"aic", holder.allianceIcon}});
    readPresent(point, {{"asn", holder.allianceShortName},
                        {"officer", holder.officer},
                        {"guardian", holder.guardian},
                        {"userType", holder.userType},
                        {"sid", holder.sid}});
    // The raw value is stored first and replaced by its converted form only if it is positive, so
    // 0 stays 0.
    if (point->readIfPresent("set", holder.set) && holder.set > 0) holder.set = double(state().changeTime(point->integer("set")));
}

/// Reads what resource points and villages have alike. They outlast their time while somebody holds them.
void readStock(WorldCityInfo& tile, const Dictionary* point) {
    // Both must hold: a point past its time that still has a holder is read on as usual.
    if (mapTime() > timeOf(point, "rt") && tile.playerName.empty()) return turnToGround(tile);
    // `resourceText` must be set by the caller before this, as the type and the kind code are both
    // made from it.
    tile.resourceType = tile.kindCode = intOf(tile.resourceText);
    tile.refreshTime = timeOf(point, "rt");
    readAll(point, {{"l", tile.resourceLevel}, {"v", tile.resourceAmount}});
}

void readResourcePoint(WorldCityInfo& tile, const Dictionary* point) {
    tile.resourceText = point->text("t1");
    // An empty stock makes it ground even while somebody holds it, unlike a time that has run out.
    if (point->integer("v") == 0 || tile.resourceText.empty()) turnToGround(tile);
    else readStock(tile, point);
}

void readVillage(WorldCityInfo& tile, const Dictionary* point) {
    auto& holder = world().playerTiles[tile.playerName];
    holder.villageProtectEndTime = timeOf(point, "pt_resource");
    if (!tile.allianceShortName.empty()) holder.allianceShortName = tile.allianceShortName;  // his city may never be seen
    // The "0" gives `readStock` a number to read when the point names no resource.
    tile.resourceText = point->text("t1").empty() ? "0" : point->text("t1");
    // Fire is kept by tile and not by player, since his villages can burn separately. A point
    // without a fire time leaves the earlier entry alone.
    if (timeOf(point, "ft") > 0) world().villageFireTimes[point->integer("i")] = timeOf(point, "ft");
    readStock(tile, point);
    // A village of level 3 has its defenders in row 9603. The player's own village gets none.
    tile.defenceArmy = tile.isOwn() ? "" : rowFor(villageItems + tile.resourceLevel)->text("arm");
    // Comes after the lookup, which goes by the level as it was sent.
    tile.resourceLevel = std::max(tile.resourceLevel, 1);
}

/// Takes from when to when something is there. Outside that time, and when nothing is left of it, the tile is ground.
void readLifetime(WorldCityInfo& tile, const Dictionary* point, bool isUsedUp) {
    double start = timeOf(point, "st"), end = timeOf(point, "rt"), now = mapTime();
    // Both ends of the time still belong to it. When the tile turns to ground, the earlier
    // `startTime` and `endTime` are left standing.
    if (isUsedUp || now < start || now > end) return turnToGround(tile);
    tile.startTime = start;
    tile.endTime = end;
}

void readWelfareTown(WorldCityInfo& tile, const Dictionary* point) {
    readAll(point, {{"l", tile.welfareLevel}, {"v", tile.welfareAmount}, {"resInitValue", tile.resInitValue}});
    // The amount has to be read before this call, which decides by it whether the town is used up.
    readLifetime(tile, point, tile.welfareAmount == 0);
}

void readMonster(WorldCityInfo& tile, const Dictionary* point) {
    // Replaces the whole record, so `needRedraw` goes back to false. A monster that is listed with
    // no points left becomes ground at once and is not shown as a beaten one.
    tile.monster = {point->text("t1"), point->integer("mmhp"), point->integer("mchp")};
    readLifetime(tile, point, tile.monster.currentHp == 0);
}

void readWar(WarBuildingInfo& building, const WorldCityInfo& tile, const Dictionary* point, WorldActivityType war) {
    // The inner braces fill the war's times, with `appointEnd` left at 0. For a palace or a
    // trebuchet only this base part is replaced, so the level and the texts from `readLevel`
    // survive.
    building = {{timeOf(point, "opt"), timeOf(point, "st"), timeOf(point, "et")}, point->text("ai"), point->text("oid")};
    auto& holder = world().playerTiles[tile.playerName];
    readAll(point, {{"asn", holder.allianceShortName}, {"aic", holder.allianceIcon}});
    // The wars that the world keeps are those of the player's own kingdom, so a look at another
    // one must not overwrite their times. The point is passed on with its times in seconds, as the
    // conversion is done there.
    if (player().isInSelfServer()) world().updateWorldActivityTime(point, war);
}

void readLevel(ZodiacActivityBuildInfo& building, const Dictionary* point) {
    // Without a level the name, description and picture stay as they are.
    if (!point->readIfPresent("l", building.level)) return;
    readAll(palaceRow(building.level), {{"name", building.name}, {"dec", building.dec}, {"pic", building.pic}});
}

void readTrebuchet(WorldCityInfo& tile, const Dictionary* point) {
    readWar(tile.trebuchet, tile, point, WorldActivityType::ThroneWar);
    bool isLowInX = int(tile.cityPos.x) < world().mapWidth / 2, isLowInY = int(tile.cityPos.y) < world().mapHeight / 2;
    // Each quarter of the map has its number, and the middle line counts as the high side. On a
    // map of 1000 by 1000, (499, 500) gives 2, (499, 499) gives 3, (500, 499) gives 4 and (500,
    // 500) gives 1.
    tile.trebuchet.direction = isLowInX ? (isLowInY ? 3 : 2) : (isLowInY ? 4 : 1);
    // The level is 1 unless the point names another.
    tile.trebuchet.level = 1;
    readLevel(tile.trebuchet, point);
}

/// Reads what all buildings of an alliance have. Their keys differ by a prefix; what is not named stays.
void readAllianceBuilding(WorldCityInfo& tile, const Dictionary* point, const std::string& prefix) {
    // Unwrapped without a check, so this may be called only for the five types that
    // `getAllianceBuilding` knows. With the prefix "tr" the keys are "truid", "trstat" and so on.
    auto building = *tile.getAllianceBuilding(tile.cityType);
    point->readIfPresent(prefix + "uid", building.uid);
    point->readIfPresent(prefix + "stat", building.state);
    point->readIfPresent(prefix + "def", building.durability);
    point->readIfPresent(prefix + "defmax", building.maxDurability);
    // Converts only what has just been read. A time that stayed from before is in milliseconds
    // already and would be multiplied a second time.
    if (point->readIfPresent(prefix + "stime", building.startTime)) building.startTime *= 1000;
    if (point->readIfPresent(prefix + "utime", building.updateTime)) building.updateTime *= 1000;
    readPresent(point, {{"ai", tile.areaOwner.allianceId}, {"oid", tile.areaOwner.uid}, {"taid", tile.territoryAllianceId}});
}

/// Reads the ground that a fortress or a banner claims.
void readRange(FortressInfo& fortress, const Dictionary* point, const char* key) {
    readPresent(point, {{key, fortress.trange}, {"tcount", fortress.tcount}});
    // Set anew by each point, while the range and the count stay when they are not named.
    fortress.tfrt = point->integer("tfrt") > 0;
}

void readContents(WorldCityInfo& tile, const Dictionary* point) {
    switch (tile.cityType) {
        case Ground:
            // Multiplies in 64 bits, as a large number times ten could overflow an int. A "t1" of
            // 12 gives 120.
            if (!point->text("t1").empty()) tile.kindCode = int(int64_t(point->integer("t1")) * 10);
            return;
        case PlayerCity: return readCity(tile, point);
        case OccupiedTile: tile.kindCode = TileKindCode::Camp; return;
        case ResourcePoint: return readResourcePoint(tile, point);
        case Village: return readVillage(tile, point);
        case WelfareTown: return readWelfareTown(tile, point);
        // The kind code is set first, so that `readLifetime` can take it back when the relic's
        // time is over.
        case Relic: tile.kindCode = TileKindCode::Relic; return readLifetime(tile, point, false);
        case WildMonster:
        case ActivityBoss: return readMonster(tile, point);
        case Throne: return readWar(tile.throne, tile, point, WorldActivityType::ThroneWar);
        case ZodiacBuilding:
            readLevel(tile.zodiac, point);
            return readWar(tile.zodiac, tile, point, WorldActivityType::ZodiacWar);
        case Trebuchet: return readTrebuchet(tile, point);
        case AllianceFortress: readRange(tile.fortress, point, "trange"); return readAllianceBuilding(tile, point, "t");
        case AllianceSuperMine:
            tile.superMine.tres = WorldResourceTypeLord(point->integer("tres"));
            return readAllianceBuilding(tile, point, "tr");
        case AllianceTower: tile.tower.ttcount = point->integer("ttcount"); return readAllianceBuilding(tile, point, "tt");
        case AllianceBanner:
            point->readIfPresent("tflag", tile.banner.tflag);
            // A banner's range goes into the fortress record, which serves both kinds, but comes
            // under a key of its own.
            readRange(tile.fortress, point, "frange");
            return readAllianceBuilding(tile, point, "tf");
        case AllianceWarehouse: return readAllianceBuilding(tile, point, "tw");
        default: return;
    }
}

}  // namespace

// The type comes first, then the holder, then the contents, because each later step relies on what
// the earlier ones have stored. A point whose index is not on the map leaves the record as it was.
void WorldCityInfo::setInfo(const Dictionary* point, bool secondaryTile, int kingdom) {
    int index = point->integer("i");
    if (!world().isTileIndex(index)) return;
    serverId = kingdom;
    // Position and terrain are worked out once, for a record that holds no tile yet. A record in
    // use must therefore be given points of its own tile only.
    if (cityIndex == 0) {
        setCityIndex(index);
        setOriginInfo();
    }
    // The terrain overrules the server's type here. `readContents` has no case for a fishing
    // ground, so it then reads nothing more.
    cityType = terrainName == Text::tileFishingGround ? FishingGround : WorldCityType(point->integer("t"));
    readHolder(*this, point);
    readTerritory(*this, point, secondaryTile);
    readContents(*this, point);
}
