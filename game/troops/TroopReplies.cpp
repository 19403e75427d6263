#include "game/troops/TroopReplies.h"

#include "game/base/text/Strings.h"
#include "game/channel/Analytics.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"

using namespace engine;
using CCCommonUtils::castDict;

static bool namesGold(const Dictionary* params) { return !params->text("gold").empty(); }

void ResultParser::parseResult(const Dictionary* params) {
    if (namesGold(params)) player().readGold(params, "gold");
    state().resourceInfo.setResourceData(params);
}

void TreatResultParser::parseResult(const Dictionary* params) {
    for (auto& soldiers : *params->array("army")) army().refreshArmyFreeNum(castDict(soldiers), false);
    for (auto& wounded : *params->array("hospital")) army().refreshTreat(castDict(wounded));
    if (player().readGold(params, "gold")) ArmyController::tellOfHealed();
    if (auto* resources = params->as<Dictionary>("resource")) ResultParser::parseResult(resources);
}

void reportGoldSpent(const Dictionary* params, const std::string& item, const std::string& kind) {
    int64_t spent = namesGold(params) ? player().gold - params->integer64("gold") : 0;
    if (spent > 0) Analytics::getInstance()->onPurchase(item, "1", spent, kind);
}
