#include "game/troops/ArmyController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/models/GlobalData.h"

ArmyController* ArmyController::getInstance() { return PlayerObjects::get<ArmyController>(); }

std::vector<const ArmyInfo*> ArmyController::getAllNextLVCanLockArmy(int level) const {
    std::map<int, std::vector<const ArmyInfo*>> soldiersByLevel;
    for (auto& [id, soldiers] : GlobalData::shared()->armyList) soldiersByLevel[soldiers.building].push_back(&soldiers);
    auto next = soldiersByLevel.upper_bound(level);
    return next == soldiersByLevel.end() ? std::vector<const ArmyInfo*>() : next->second;
}

int64_t ArmyController::getTotalTreat() const {
    int64_t total = 0;
    for (auto& [type, wounded] : GlobalData::shared()->treatList) total += wounded.heal;
    return total;
}

void ArmyController::setTreatFinishTime(int64_t serverSeconds) {
    m_treatFinishTime = GlobalData::shared()->changeTime(serverSeconds);
}

void ArmyController::setTreatEndTime(double) { notBuilt("end the healing at another time"); }
void ArmyController::cancelTreate() { notBuilt("call off the healing"); }
void ArmyController::startFinishHospital(const std::string&) { notBuilt("take the healed back into the army"); }
void ArmyController::startFinishForce(const std::string&, const std::string&, int) { notBuilt("collect trained soldiers"); }
void ArmyController::startFinishFort(const std::string&, const std::string&) { notBuilt("collect finished forts"); }

void ArmyController::refreshArmyFreeNum(const engine::Dictionary*, bool) { notBuilt("count the soldiers at home"); }
