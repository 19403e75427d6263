#pragma once

#include "game/troops/campaign/Campaign.h"
#include "game/world/MarchInfo.h"

#include <string>

struct WorldCityInfo;

/// All that is settled about a march before its soldiers are chosen.
struct MarchPlan {
    static constexpr int asTargetHasIt = -1;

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
    int haveOwner = 0;
    float timeFactor = 1;
    int maxSoldiers = 0;
    int marchType = asTargetHasIt;
    int waitIndex = -1;    // of a rally that is started
    std::string teamUuid;  // of one that is joined
    int rallyTargetType = 0;
};
