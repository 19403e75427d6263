#include "game/troops/ArmyController.h"

#include "game/models/GlobalData.h"

ArmyController* ArmyController::getInstance() {
    static ArmyController controller;
    return &controller;
}

int64_t ArmyController::getTotalTreat() const {
    int64_t total = 0;
    for (auto& [type, wounded] : GlobalData::shared()->treatList) total += wounded.heal;
    return total;
}

void ArmyController::setTreatFinishTime(int64_t serverSeconds) { m_treatFinishTime = GlobalData::shared()->changeTime(serverSeconds); }
