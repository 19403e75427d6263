#pragma once

#include "game/world/marches/MarchTarget.h"
#include "game/world/model/MarchInfo.h"

#include <optional>
#include <string>

struct WorldCityInfo;

/// How the player means to take ground that may have changed hands since the map has shown it. The numbers are the server's.
enum class MarchMode : int { Unsaid = -1, ExpectsNobody = 0, FollowsOwn = 1, WantsToFight = 2 };

/// A march that is to set out. `world().openMarchDeploy({.point = tile})` lets the player choose its soldiers; one without any is
/// sent at once: `new WorldMarchCommand({.point = tile, .type = MethodScout})`.
struct MarchOrder {
    enum ResourceMode : int { Bring = -1, Retrieve = 0 };

    /// Whether the soldiers go to others, who have room for `maxSoldiers`.
    bool joinsOthers() const { return type == MethodRallyJoin || type == MethodReinforce; }
    /// What stands there now. Null while the map has not fetched it.
    const WorldCityInfo* target() const;
    WorldCityType targetType() const;
    bool isAgainstBoss() const;

    // What the server is told
    MarchTarget point;
    MarchMethodType type = MethodNormal;
    int ownerFlag = 1;                       // 0 when nobody holds the target
    engine::Dictionary* soldiers = nullptr;  // how many, by type
    engine::Array* resources = nullptr;      // "v" of type "t" each; they travel without soldiers
    std::optional<int> ept;                  // how deep to explore, 1 to 4
    engine::Array* generals = nullptr;
    std::optional<int> wtIndex;  // how long a rally waits, 1 to 4
    std::string team;            // the rally to join
    int resourceMode = Bring;
    int staminaCost = 0;  // has been taken ahead, and is given back if the march does not set out

    // What the choice of the soldiers depends on
    int maxSoldiers = 0;
    WorldCityType rallyTargetType = WorldCityType::Ground;  // of the rally to join
    float timeFactor = 1;                                   // of the way: a skill of the victim's may slow it
    MarchMode mode = MarchMode::Unsaid;
};
