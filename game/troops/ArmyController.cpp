#include "game/troops/ArmyController.h"

#include "game/app/PlayerObjects.h"
#include "game/models/GlobalData.h"

ArmyController* ArmyController::getInstance() { return PlayerObjects::get<ArmyController>(); }

void ArmyController::setTreatFinishTime(int64_t serverSeconds) { m_treatFinishTime = GlobalData::shared()->changeTime(serverSeconds); }
