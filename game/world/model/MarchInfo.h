#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/models/world/WorldCityType.h"

#include <map>
#include <string>
#include <vector>

/// What a march sets out to do. The numbers are the server's.
enum MarchMethodType : int {
    MethodNormal = 0,  // attack, occupy or gather, as the target has it
    MethodScout = 1,
    MethodUnseen = 2,  // the map shows no army
    MethodResourceHelp = 3,
    MethodRallyStart = 4,
    MethodRallyJoin = 5,
    MethodMonster = 6,
    MethodReinforce = 7,
    MethodType8 = 8,  // black knights
    MethodWarehouse = 9,
    MethodVillageCollect = 10,
    MethodType11 = 11,  // to a village of the player's own
    MethodOfMonsters = 12,
    MethodFishing = 13,
};

namespace MarchState {
enum : int { Outbound = 0, Staying = 1, Returning = 2, BeyondHelp = 8 };  // the last can't be sped up
}

/// Whose a march or a tile is, as the player sees it.
namespace Relation {
enum : int { Own = 0, Ally = 1, Other = 2 };
}

/// What the map has to do next with a march. `Placed` is one whose fight is being shown.
namespace MarchDisplay {
enum : int { Moving = -1, Fighting = 0, Placed = 1, Removed = 2, Occupies = 3, Leaves = 4, Exhausts = 5 };
}

struct MarchSoldierInfo {
    int armyId = 0;
    int total = 0;
    int dead = 0;
};

/// What a march gathers from a resource point, a village or a mine.
struct GatheringInfo {
    void read(const engine::Dictionary* data);
    /// How much that is at a time, whatever its load allows.
    double gatheredBy(double time) const;

    int digQuantity = 0;  // its load
    double digSpeed = 0;  // per second
    double digStartTime = 0;
    int collected = 0;                // when the speed last changed
    double changeCollectSpdTime = 0;  // 0 when it never did
};

/// An army on its way over the world map, or standing where it was sent. Its times are milliseconds of the map's clock.
struct MarchInfo : GatheringInfo {
    /// A stretch of the way, in the map's view.
    struct Line {
        engine::Vec2 start, end;
    };
    struct Period {
        double start = 0, end = 0;
    };

    /// Takes all that the server says of a march.
    void read(const engine::Dictionary* data);
    /// Takes what the server says of its work at the target; what it does not name stays.
    void readStay(const engine::Dictionary* data);
    /// Takes the statuses that are named, and keeps the others.
    void readStatuses(const engine::Dictionary* data);
    void updateSoldiers(const engine::Dictionary* data);
    void parseMarchTime(const engine::Array* legs);
    /// Sends it back the way it came.
    void turnBack(double start, double duration);

    bool isOwn() const { return ownerType == Relation::Own && !uuid.empty(); }
    /// Whether the map shows its fight, or is about to.
    bool isInBattle() const { return displayState == MarchDisplay::Fighting || displayState == MarchDisplay::Placed; }
    /// The tiles between which it is drawn: one that stays looks back to where it came from.
    int getStartIndex() const { return stateType == MarchState::Staying ? targetIndex : startIndex; }
    int getEndIndex() const { return stateType == MarchState::Staying ? startIndex : targetIndex; }

    /// When it has gathered its load.
    double getDigEndTime() const;
    /// The end of a stay that never ends by itself.
    static double getDigResourceEndTime() { return 999'999'999'999'999; }

    // The leg that it is on now. `from` and `to` are the ends of the whole way, in the map's view.
    int getCurrentLineIndex() const;
    double getCurrentLineTimeLeft() const;
    double getCurrentLineTotalTime() const;
    Line calculateCurrentLine(engine::Vec2 from, engine::Vec2 to) const;
    engine::Vec2 getCurrentPos(engine::Vec2 from, engine::Vec2 to) const;

    // Nothing in the game calls these.
    engine::Color3 getMarchColor() const;
    bool isStatus(const std::string& id) const;
    bool isDelay() const { return isStatus("501010"); }
    bool isLightning() const { return isStatus("501000"); }
    engine::Vec2 calculateCurrentLineLeft(engine::Vec2 from, engine::Vec2 to, engine::Vec2 current) const;

    int serverId = 0;  // the kingdom that it is in
    std::string uuid;
    std::string ouid;  // black knights: their monster id
    int monsterLevel = 0;
    int monsterCount = 0;
    int startIndex = 0;   // on the way home: the tile that it has left
    int targetIndex = 0;  // on the way home: the city
    int ownerType = Relation::Other;
    WorldCityType targetType = WorldCityType::Ground;
    MarchMethodType marchType = MethodNormal;
    int stateType = MarchState::Outbound;
    int color = 0;      // in decimal digits, RRRGGGBBB; only `getMarchColor` reads it
    std::string owner;  // the sender's name
    std::string officer, guardian;
    std::string alliance;  // the target's
    std::string allianceShortName;
    std::string team;  // the uuid of the march that leads its rally

    double startTime = 0, endTime = 0;
    double marchTime = 0;           // of the whole way
    std::vector<int> timeSegments;  // of each leg
    double tct = -1;                // when its rally was called
    double updateTime = 0;          // game clock
    bool slowDown = false;
    bool isLost = false;                                       // beaten, and the server has named no time for its return
    std::map<std::string, Period> effectStatus;                // by id; only `isStatus` reads it
    std::map<int, MarchSoldierInfo> soldiers, leaderSoldiers;  // by `armyId`

    // Its work at the target, besides what it gathers
    int territoryStat = 0;
    double territoryStartTime = 0, territoryUpdateTime = 0;
    double treasureMapFinishTime = 0;
    int treasureMapTime = 0;
    double exploreStart = 0, exploreEnd = 0;
    double fishStart = 0, fishEnd = 0;

    // How the map shows it
    int marchTag = 0;  // of its nodes
    int displayState = MarchDisplay::Moving;
    bool needRedraw = false;
    float angle = 0;  // of its way, clockwise from the right
};
