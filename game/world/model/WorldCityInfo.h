#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/models/world/WorldCityType.h"
#include "game/world/model/MarchInfo.h"
#include "game/world/model/TileKinds.h"
#include "game/world/model/WorldActivities.h"

#include <optional>
#include <string>

// All times in these records are milliseconds of the map's clock, and durabilities are plain points, whichever reply they came
// in.

/// What an alliance's super mine yields.
enum class WorldResourceTypeLord : int { Wood = 0, Stone = 1, Iron = 2, Food = 3, Silver = 4 };

/// What all tiles of one player share.
struct PlayerTileInfo {
    int cityIndex = 0;
    double protectEndTime = 0;         // "pt"
    double fireEndTime = 0;            // "ft"
    double villageProtectEndTime = 0;  // "pt_resource"
    int relation = Relation::Other;
    int level = 0;
    std::string allianceShortName, allianceId, allianceIcon;
    std::string officer, guardian;
    int userType = 0;
    // Nothing in the game reads these
    int sid = 0;     // the player's kingdom
    double set = 0;  // game clock
};

/// What a lord is to the player, as a `Relation`.
int relationTo(const std::string& name, const std::string& allianceId);

struct MonsterTileInfo {
    std::string id;
    int maxHp = 0, currentHp = 0;
    bool needRedraw = false;  // it is drawn although it is beaten
};

// An alliance's buildings. Their members bear the server's names; `AllianceBuildingRef` says what they mean.
struct FortressInfo {
    std::string tuid;
    int tstat = 0, tdef = 0, tdefmax = 0;
    double tstime = 0, tutime = 0, rate = 0;
    int trange = 0, tcount = 0;  // these three also of a banner
    bool tfrt = false;           // its range is the alliance's first
};
struct SuperMineInfo {
    std::string truid;
    int trstat = 0, trdef = 0, trdefmax = 0;
    double trstime = 0, trutime = 0, rate = 0;
    WorldResourceTypeLord tres = WorldResourceTypeLord::Wood;
    double gatherRate = 0, gatherStartTime = 0;
    int remaining = 0;  // "tq"
};
struct TowerInfo {
    std::string ttuid;
    int ttstat = 0, ttdef = 0, ttdefmax = 0;
    double ttstime = 0, ttutime = 0, rate = 0;
    int ttcount = 0;
};
struct BannerInfo {
    std::string tfuid;
    int tfstat = 0, tfdef = 0, tfdefmax = 0;
    double tfstime = 0, tfutime = 0, rate = 0;
    std::string tflag;
};
struct WarehouseInfo {
    std::string twuid;
    int twstat = 0, twdef = 0, twdefmax = 0;
    double twstime = 0, twutime = 0, rate = 0;
};

/// What all five have, to be read and written alike. Valid as long as the tile's record.
struct AllianceBuildingRef {
    /// The server's word on it. A tower or a warehouse that is finished stands empty, and a mine falls as it is emptied.
    enum State : int { Rising = 0, Unfinished = 1, Manned = 2, Empty = 3, Damaged = 4, Mending = 5, Falling = 6 };

    /// Takes what all the server's news of a building name alike; what they don't name stays.
    void read(const engine::Dictionary* news) const;

    std::string& uid;
    int& state;
    int& durability;
    int& maxDurability;
    double& startTime;
    double& updateTime;
    double& rate;  // points per second
};

/// Who stands in an alliance's building.
struct AllianceAreaOwnerInfo {
    /// Takes the "owner" of what the server says of a building; without one, nobody holds it.
    void read(const engine::Dictionary* news);

    std::string uid, name, allianceId, abbr, marchUuid, pic;
    bool team = false;
};

/// A building that is fought for at set times: who holds it, and when.
struct WarBuildingInfo : WarTimes {
    std::string allianceId, occupierUid;
};
struct ZodiacActivityBuildInfo : WarBuildingInfo {
    int level = 0;
    std::string name, dec, pic;
};
struct TrebuchetInfo : ZodiacActivityBuildInfo {
    int direction = 0;  // 1 to 4: on which side of the throne it stands
};

/// What stands on a tile, by numbers of their own. Resource points have that of their resource.
namespace TileKindCode {
enum : int {
    None = -1,
    City = 6,
    Camp = 7,
    Relic = 8,
    Fortress = 9,
    SuperMine = 10,
    Tower = 11,
    Warehouse = 12,
    Banner = 13,
};
}

/// One tile of the world map: what stands on it, and whose it is.
struct WorldCityInfo {
    /// Takes a point of the server's list. A `secondaryTile` is one of the further tiles that a large object covers.
    void setInfo(const engine::Dictionary* point, bool secondaryTile, int kingdom);
    /// Makes it plain ground.
    void setInfo(int index, int kingdom);
    // For ground that has been lost, or that the server is about to describe anew: nothing stays of the last owner
    void forgetHolder();
    void forgetTerritory();
    void setCityIndex(int index);
    /// Reads the terrain from the map that is shown.
    void setOriginInfo();

    /// Whether the player holds it.
    bool isOwn() const;
    /// Whether its lord has come from another kingdom.
    bool isForeigners() const { return crossState == 1; }
    /// The main tile of what stands on it.
    int getMainIndex() const { return parentCityIndex == -1 ? cityIndex : parentCityIndex; }
    /// The record for a kind of alliance building; nothing for other types.
    std::optional<AllianceBuildingRef> getAllianceBuilding(WorldCityType type);
    /// The record of the throne, the palace or the trebuchet that stands here.
    const WarBuildingInfo& warBuilding() const;
    /// A beaten monster is seen for some seconds more, until it has fallen.
    bool isBeatenMonster() const { return isMonster(cityType) && monster.currentHp == 0; }

    int cityIndex = 0;         // 0 while it holds no tile
    int parentCityIndex = -1;  // the main tile of a large object, also on that tile itself
    int mainCityIndex = -1;    // the main tile of a player's city, also on that tile itself. Nothing in the game reads it
    int serverId = 0;
    engine::Vec2 cityPos;
    WorldCityType cityType = WorldCityType::Ground;
    int kindCode = TileKindCode::None;  // nothing in the game reads it

    std::string terrainName;  // text key
    std::string terrainType;  // "space" for open land, "stop" where nothing can stand
    uint32_t groundGid = 0;   // the ground's picture; nothing in the game reads it

    // The holder
    std::string playerName, autograph, pic, allianceShortName, allianceFullName;
    int mcState = 0;  // nothing in the game reads it
    int crossState = -1;
    int srcServer = -1;  // the kingdom that the holder comes from
    int winNum = 0;

    // Resource points and villages
    std::string resourceText;  // of a camp: the uuid of its march
    int resourceType = 0, resourceLevel = 0, resourceAmount = 0;
    double refreshTime = 0;  // when it disappears
    GatheringInfo gathering;
    std::string defenceArmy;

    // What is there for a time only
    double startTime = 0, endTime = 0;
    int welfareLevel = 0, welfareAmount = 0, resInitValue = 0;
    MonsterTileInfo monster;

    WarBuildingInfo throne;
    ZodiacActivityBuildInfo zodiac;
    TrebuchetInfo trebuchet;

    FortressInfo fortress;
    SuperMineInfo superMine;
    TowerInfo tower;
    BannerInfo banner;
    WarehouseInfo warehouse;
    AllianceAreaOwnerInfo areaOwner;

    // The territory that it belongs to
    std::string territoryAllianceId, territoryName, territoryAbbr, territoryIcon, territoryNickname, territoryDirection;
    int territoryId = -1;
    int territoryLevel = -1, territoryActive = 0;  // nothing in the game reads these

    // What the map has worked out from the buildings around it
    bool inAreaRange = false, inOwnArea = false, areaActive = false;
    bool inTowerRange = false, inTowerAttack = false;
    std::string towerAlliance;
    int firstTower = -1, secondTower = -1;  // the tiles of the towers that shoot at it
};

/// The middle of a tile in the map's view, in the kingdom that it was fetched from.
engine::Vec2 viewPointOf(const WorldCityInfo& tile);
