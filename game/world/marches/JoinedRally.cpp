#include "game/world/marches/JoinedRally.h"

#include "game/models/State.h"
#include "game/world/WorldController.h"

namespace {

/// Who joins a rally marches to its leader's city first, and home again when that is in vain.
bool isWithoutLeader(const MarchInfo& march) {
    constexpr double punctual = 5000;  // in milliseconds
    if (march.marchType != MethodRallyJoin || march.targetType != WorldCityType::PlayerCity) return false;
    bool isOnItsWay = march.stateType == MarchState::Outbound && march.endTime - mapTime() > punctual;
    return isOnItsWay || march.stateType == MarchState::Returning;
}

}  // namespace

MarchInfo* findOwnInRally(const std::string& leader) {
    if (leader.empty()) return nullptr;
    for (auto& [uuid, march] : world().marches) {
        bool isInRally = march.marchType == MethodRallyStart || march.marchType == MethodRallyJoin;
        if (isInRally && march.isOwn() && march.team == leader && uuid != leader && !isWithoutLeader(march)) return &march;
    }
    return nullptr;
}
