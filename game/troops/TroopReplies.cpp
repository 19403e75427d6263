#include "game/troops/TroopReplies.h"

#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"

using namespace engine;
using CCCommonUtils::castDict;

void ResultParser::parseResult(const Dictionary* params) {
    if (!params->text("gold").empty()) player().readGold(params, "gold");
    state().resourceInfo.setResourceData(params);
}

void TreatResultParser::parseResult(const Dictionary* params) {
    for (auto& soldiers : *params->array("army")) army().refreshArmyFreeNum(castDict(soldiers), false);
    for (auto& wounded : *params->array("hospital")) army().refreshTreat(castDict(wounded));
    if (player().readGold(params, "gold")) ArmyController::tellOfHealed();
    if (auto* resources = params->as<Dictionary>("resource")) ResultParser::parseResult(resources);
}
