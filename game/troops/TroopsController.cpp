#include "game/troops/TroopsController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/models/GlobalData.h"

TroopsController* TroopsController::getInstance() { return PlayerObjects::get<TroopsController>(); }

void TroopsController::initDefenceData(const engine::Dictionary*) { notBuilt("know who stands on the wall"); }

int TroopsController::getMaxSoilder() const {
    auto* city = FunBuildController::getInstance();
    int key = city->getMaxLvBuildByType(BuildingType::Stone), fromBuilding = key == 0 ? 0 : city->getFunbuildById(key).para1;
    int soldiers = city->settings.marchSizePerLordLevel * GlobalData::shared()->playerInfo.level + city->settings.marchSize +
                   fromBuilding;
    return int(float(soldiers) * (1 + CCCommonUtils::getEffectValueByNum(Effect::MarchSizePercent) / 100) +
               CCCommonUtils::getEffectValueByNum(Effect::MarchSize));
}
void TroopsController::retSaveBattle() { notBuilt("take the soldiers of a march out of the city"); }
