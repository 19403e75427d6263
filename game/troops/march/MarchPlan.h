#pragma once

#include "game/troops/campaign/Campaign.h"
#include "game/world/model/MarchInfo.h"

#include <optional>
#include <string>

struct WorldCityInfo;

/// How the player means to take ground that may have changed hands since the map has shown it. The numbers are the server's.
enum class MarchMode : int { Unsaid = -1, ExpectsNobody = 0, FollowsOwn = 1, WantsToFight = 2 };

/// All that is settled about a march before its soldiers are chosen.
struct MarchPlan {
    static constexpr int asTargetHasIt = -1;

    /// A flag from 2 on means that nobody holds the target, and says how deep to explore it.
    void setOwnerFlag(int flag);

    /// Whether it is no march, but a stage of the campaign: both indexes are its id then.
    bool isCopy() const { return ownIndex == targetIndex && CampaignStage::isOne(ownIndex); }
    /// Whether the soldiers go to others, who have room for `maxSoldiers`.
    bool joinsOthers() const { return marchType == MethodRallyJoin || marchType == MethodReinforce; }
    /// Null while the map has not fetched it.
    const WorldCityInfo* target() const;
    WorldCityType targetType() const;
    bool isAgainstBoss() const;
    /// At the speed of the soldiers who are chosen; 0 while there are none.
    int64_t seconds() const;

    int ownIndex = 0, targetIndex = 0;
    int haveOwner = 0;                // 1 when somebody holds the target
    std::optional<int> exploreLevel;  // of ruins
    float timeFactor = 1;
    int maxSoldiers = 0;
    int marchType = asTargetHasIt;
    std::optional<int> waitIndex;  // of a rally that is started
    std::string teamUuid;          // of one that is joined
    int rallyTargetType = 0;
    MarchMode mode = MarchMode::Unsaid;
};
