/*
 * Takes gold, resources, soldiers and wounded from replies into the shared player and army state.
 */
#include "game/troops/TroopReplies.h"

#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"

using namespace engine;

void ResultParser::parseResult(const Dictionary* params) {
    // An empty text means that the reply names no gold, and the player's stays as it is.
    if (!params->text("gold").empty()) player().readGold(params, "gold");
    state().resourceInfo.setResourceData(params);
}

void TreatResultParser::parseResult(const Dictionary* params) {
    for (auto* soldiers : recordsOf(params->array("army"))) army().refreshArmyFreeNum(soldiers, false);
    for (auto* wounded : recordsOf(params->array("hospital"))) army().refreshTreat(wounded);
    // Comes after both lists, so the counts are already new when the healing is told.
    if (player().readGold(params, "gold")) ArmyController::tellOfHealed();
    if (auto* resources = params->as<Dictionary>("resource")) ResultParser::parseResult(resources);
}
