/*
 * Answers questions about a planned march from its raw fields: who holds the target, what kind of
 * place it is and how long the way takes. The kind comes from the map's tile when that is loaded
 * and from the plan's own fields otherwise, and the travel time builds on it.
 */
#include "game/troops/march/MarchPlan.h"

#include "game/troops/TroopsController.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"

void MarchPlan::setOwnerFlag(int flag) {
    constexpr int lastOfOwners = 1;
    haveOwner = flag > lastOfOwners ? 0 : flag;
    // Flag 1 gives haveOwner 1 and no level; flag 3 gives haveOwner 0 and level 2.
    exploreLevel = flag > lastOfOwners ? std::optional(flag - lastOfOwners) : std::nullopt;
}

const WorldCityInfo* MarchPlan::target() const { return findTileAtHome(targetIndex); }

/// Who joins a rally marches to its leader's city, which the map may not have fetched.
WorldCityType MarchPlan::targetType() const {
    if (target()) return target()->cityType;
    return marchType == MethodRallyJoin ? WorldCityType::PlayerCity : WorldCityType(rallyTargetType);
}

bool MarchPlan::isAgainstBoss() const {
    return targetType() == WorldCityType::ActivityBoss || WorldCityType(rallyTargetType) == WorldCityType::ActivityBoss;
}

int64_t MarchPlan::seconds() const {
    if (isCopy() || troops().m_minSpeed == 0) return 0;
    double time = MarchRoutes::getMarchTime(ownIndex, targetIndex, targetType(), MarchMethodType(std::max(marchType, 0)));
    // The time is cut to whole seconds before the factor and again after it: 90500 at factor 0.5
    // gives 90, then 45.
    return int64_t(float(int64_t(time / 1000)) * timeFactor);
}
