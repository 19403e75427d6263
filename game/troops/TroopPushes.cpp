/*
 * Applies what the server reports unasked to the same model that the replies change. Each handler
 * reads the message's "params", finds the type, general or resource concerned and overwrites its
 * values. News goes out only after a whole list has been worked through, so that listeners do not
 * see half of it.
 */
#include "game/troops/TroopPushes.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/lord/GeneralManager.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"

using namespace engine;

namespace {

std::vector<const Dictionary*> entriesOf(const Dictionary* message, const char* list) {
    return recordsOf(message->dictionary("params")->array(list));
}

void openType(std::map<std::string, ArmyInfo>& types, const Dictionary* message, bool isArmy) {
    ArmyInfo type(message->dictionary("params"));
    type.isArmy = isArmy;
    // A type that is already known is replaced as a whole. One without an id is dropped, since it
    // could not be looked up.
    if (!type.armyId.empty()) types[type.armyId] = type;
}

}  // namespace

void ArmyInfoPush::handleResponse(Dictionary* message) {
    for (auto* soldiers : entriesOf(message, "soldiers")) army().refreshArmyFreeNum(soldiers, false);
    for (auto* forts : entriesOf(message, "fort")) army().refreshFortFreeNum(forts);
    ArmyController::postChange();
    // `gainPower` asks for the same name, because soldiers told here no longer show up as a gain
    // in a later reply.
    transport().noteTotal("soldiers");
}

void ArmyOpenPush::handleResponse(Dictionary* message) { openType(state().armyList, message, true); }

void FortOpenPush::handleResponse(Dictionary* message) { openType(state().fortList, message, false); }

void GeneralUpdateDataPush::handleResponse(Dictionary* message) {
    // Only known types are changed here; new ones come in through `openType`.
    for (auto* entry : entriesOf(message, "army"))
        if (auto* type = ArmyController::findSoldiers(entry->text("id"))) type->setArmyInfo(entry);
    for (auto* entry : entriesOf(message, "fort"))
        if (auto* type = ArmyController::findForts(entry->text("id"))) type->setArmyInfo(entry);
}

void GeneralPush::handleResponse(Dictionary* message) {
    for (auto* entry : entriesOf(message, "general"))
        if (auto* general = GeneralManager::findGeneral(entry->text("uuid")))
            readPresent(entry, {{"level", general->level}, {"exp", general->exp}});
}

void HospitalReceivePush::handleResponse(Dictionary* message) {
    for (auto* wounded : entriesOf(message, "hospital")) army().refreshTreatDeadNum(wounded);
    ArmyController::postChange();
}

void DefencePush::handleResponse(Dictionary* message) { troops().pushDefenceData(message->dictionary("params")); }

void ArmyFoodPush::handleResponse(Dictionary* message) {
    message->dictionary("params")->readIfPresent("food", state().resourceInfo.food);
    // The news goes out even if the message names no food.
    post(News::resourcesChanged);
}
