/*
 * Adds the EmbassyRoom effect to the highest embassy's para3 and drops the fraction; without an
 * embassy the effect counts for nothing.
 */
#include "game/buildings/EmbassyRoom.h"

#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"

int embassyRoom() {
    auto* embassy = city().findHighest(BuildingType::Embassy);
    return embassy ? int(float(embassy->para3) + CCCommonUtils::getEffectValueByNum(Effect::EmbassyRoom)) : 0;
}
