/*
 * Sends the player's orders about soldiers and forts to the server and works the replies into the
 * shared model: the counts of each type, gold, resources, items, queues and power. The
 * constructors fill in the parameters, and most handlers then look up the type by the id that was
 * sent. Soldiers who are there at once pass through `takeFree`, `gainPower` and `settleOrder`; a
 * queue's batch starts in `beginBatch` and ends in `endBatch`. The power of a batch is shown
 * before it is collected, so `powerAdded` has to be cleared on success and taken back on failure.
 */
#include "game/troops/TrainingCommands.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/channel/Analytics.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/army/Soldiers.h"
#include "game/troops/ArmyController.h"
#include "game/troops/MilitiaCall.h"
#include "game/troops/News.h"
#include "game/troops/TroopReplies.h"
#include "game/world/News.h"

#include <utility>

using namespace engine;

namespace {

/// Takes the soldiers at home that a reply names under a key, and returns how many more they are.
int64_t takeFree(ArmyInfo& type, const Dictionary* params, const char* key) {
    // The reply names the new total, not the gain: with 100 at home, a reply of 130 returns 30. If
    // the count stood at 130 already, the result is 0.
    int64_t before = type.free;
    readFilled(params, {{key, type.free}});
    return type.free - before;
}

/// Adds power that the server has granted, and shows it. `powerAdded` holds it only for the news: a collection that fails later
/// would take it back.
void gainPower(double power) {
    // Power counts in whole steps and never falls here: 12.7 adds 12, and -3 adds 0.
    player().powerAdded = std::max(std::trunc(power), 0.0);
    // A total that has been counted already contains this gain, and adding it again would count it
    // twice.
    if (!transport().isCounted("armyPower")) {
        player().armyPower += player().powerAdded;
        // Soldiers whom a push has told already are not new in the reply: only the server knows their power.
        if (transport().isCounted("soldiers")) transport().doubtState();
    }
    post(News::powerGained);
    player().powerAdded = 0;
}

/// Takes over the items that an order has left, and tells everybody of its soldiers, who are there at once.
void settleOrder(const Dictionary* params) {
    // A reply without "dec" leaves the items as they are. The callers have already changed counts
    // and power, so whoever hears the news below finds the new state.
    if (auto* used = params->as<Dictionary>("dec")) tools().pushAddTool(used);
    post(News::resourcesChanged);
    post(News::militiaChanged);
    ArmyController::postChange();
    post(News::trainingChanged);
    post(News::recruitsTaken);
}

// The type may be null when the id is unknown. Gold, resources and the queue are taken over even
// then, because they do not depend on it.
void beginBatch(ArmyInfo* type, const Dictionary* params) {
    ResultParser::parseResult(params);
    if (type) type->setFinishiTime(params);
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
}

/// Takes back what was shown ahead of a collection that has failed. A push that has told the power since knows nothing of it.
void takeBackPower(double& power, const char* total) {
    // The exchange empties `powerAdded` in either case, so a second failure has nothing left to
    // subtract. With 500 shown and 20 of it ahead of time, the power goes back to 480.
    double added = std::exchange(player().powerAdded, 0);
    if (!transport().isCounted(total)) power -= added;
}

// The gain that `takeFree` returns is dropped, because the power of a batch was shown before its
// collection. Nobody is in training afterwards.
void endBatch(ArmyInfo& type, const Dictionary* params) {
    takeFree(type, params, "free");
    type.train = 0;
}

}  // namespace

// The id is kept as well as sent, since the handlers find the type to change by it.
UnitCommand::UnitCommand(std::string_view name, const std::string& id) : BannerCommand(name), m_id(id) { putParam("id", id); }

UnitCommand::UnitCommand(std::string_view name, const std::string& id, int count) : UnitCommand(name, id) {
    putParam("num", count);
}

TrainSoldierWithCommand::TrainSoldierWithCommand(const std::string& id, int count, bool buysMissing)
    : UnitCommand("army.cd", id, count) {
    // The parameter is left out altogether when gold may not pay, rather than sent as 0.
    if (buysMissing) putParam("max", 1);
}

void TrainSoldierWithCommand::handleSuccess(Dictionary* params) {
    reportGoldSpent(params, "gold", m_id, getCommand());
    ResultParser::parseResult(params);
    // Without "free" in the reply neither soldiers nor power change, but militia, items and news
    // are still dealt with below.
    if (auto* type = ArmyController::findSoldiers(m_id); type && !params->text("free").empty()) {
        int64_t trained = takeFree(*type, params, "free");
        ArmyController::tellReady(*type);
        // Only the soldiers who are new count: 30 more of a type with power 2.5 give 75.
        gainPower(float(trained) * type->power);
    }
    MilitiaCall::read(params);
    settleOrder(params);
}

void TrainSoldierWithCommand::handleFailure() { post(News::recruitsTaken); }

void TrainSoldierCommand::handleSuccess(Dictionary* params) { beginBatch(ArmyController::findSoldiers(m_id), params); }

TrainSoldiertimeCommand::TrainSoldiertimeCommand(const std::string& id, const std::string& queueUuid)
    : UnitCommand("army.complete", id) {
    putParam("uuid", queueUuid);
}

void TrainSoldiertimeCommand::handleSuccess(Dictionary* params) {
    auto* type = ArmyController::findSoldiers(m_id);
    if (!type) return;
    endBatch(*type, params);
    ArmyController::tellReady(*type);
    post(News::armyCounted);
    post(News::trainingChanged);
    post(News::recruitsTaken);
    // The power shown ahead is now earned. Clearing it keeps a later failure from taking it back.
    player().powerAdded = 0;
}

void TrainSoldiertimeCommand::handleFailure() { takeBackPower(player().armyPower, "armyPower"); }

void ArmyCancelCommand::handleSuccess(Dictionary* params) { state().resourceInfo.setResourceData(params); }

// Two types are involved, so this does not build on `UnitCommand`, which sends a single "id".
TrainSoldierAdvanceCommand::TrainSoldierAdvanceCommand(bool useGold, const std::string& oldId, const std::string& newId,
                                                       int count)
    : BannerCommand("army.promote"), m_oldId(oldId), m_newId(newId) {
    putParam("useGold", useGold);
    putParam("oldArmyId", oldId);
    putParam("newArmyId", newId);
    putParam("num", count);
}

void TrainSoldierAdvanceCommand::handleSuccess(Dictionary* params) {
    reportGoldSpent(params, "gold", m_newId, getCommand());
    ResultParser::parseResult(params);
    auto *before = ArmyController::findSoldiers(m_oldId), *after = ArmyController::findSoldiers(m_newId);
    float power = 0;
    if (before) takeFree(*before, params, "oldSoldierfree");
    if (after && !params->text("newSoldierfree").empty()) {
        // A promoted soldier adds only the difference between the ranks: 10 soldiers going from
        // power 2 to 3.5 give 15. If the old type is unknown, the full power of the new one
        // counts.
        power = float(takeFree(*after, params, "newSoldierfree")) * (after->power - (before ? before->power : 0));
        ArmyController::tellOf(*after, Text::promotionDone, Text::promotedTo);
    }
    gainPower(power);
    settleOrder(params);
    post(News::promotionBegan);
}

void SoldierStrengthenCommand::handleSuccess(Dictionary* params) {
    auto* stronger = params->dictionary("army");
    // The type is found by the id in the reply's "army", not by the one that was sent.
    if (auto* type = ArmyController::findSoldiers(stronger->text("id"))) type->setArmyInfo(stronger);
    if (params->readIfPresent("stone", state().resourceInfo.stone)) post(News::resourcesChanged);
}

// Passes a refusal on as a failed command, together with the parameters of the reply.
void SoldierStrengthenCommand::handleRefusal(Dictionary* params) {
    callFail(NetResult::create(NetResult::CommandFailed, params));
}

void fireandcomman::handleSuccess(Dictionary* params) {
    // One class serves three commands, and the name decides how the reply is read. Soldiers and
    // forts come as a single record, the wounded as a list under "hospital".
    if (getCommand() == soldiers) army().refreshArmyFreeNum(params, false);
    else if (getCommand() == forts) army().refreshFortFreeNum(params);
    else
        for (auto* entry : recordsOf(params->array("hospital"))) army().refreshTreatDeadNum(entry);
    ArmyController::postChange();
}

FortStartCommand::FortStartCommand(const std::string& id, int count, bool buysMissing) : UnitCommand("fort.build", id, count) {
    // Unlike "max" in `FortStartUseGoldCommand`, this flag is sent in both cases.
    putParam("gold", buysMissing);
}

void FortStartCommand::handleSuccess(Dictionary* params) {
    // This has to come before `beginBatch`, which hands the same parameters to the type. The
    // number is the one that the constructor put into the request.
    params->set("train", getData()->text("num"));  // the reply leaves it out
    beginBatch(ArmyController::findForts(m_id), params);
    ArmyController::postChange();
}

FortStartUseGoldCommand::FortStartUseGoldCommand(const std::string& id, int count, bool buysMissing)
    : UnitCommand("fort.cd", id, count) {
    if (buysMissing) putParam("max", 1);
}

void FortStartUseGoldCommand::handleSuccess(Dictionary* params) { beginBatch(ArmyController::findForts(m_id), params); }

FortEndCommand::FortEndCommand(const std::string& id, const std::string& queueUuid) : UnitCommand("fort.build.done", id) {
    putParam("uuid", queueUuid);
}

void FortEndCommand::handleSuccess(Dictionary* params) {
    // An unknown type skips only the batch itself. Resources, news and the clearing of
    // `powerAdded` follow regardless.
    if (auto* type = ArmyController::findForts(m_id)) {
        endBatch(*type, params);
        ArmyController::tellReady(*type);
    }
    ResultParser::parseResult(params);
    ArmyController::postChange();
    post(News::recruitsTaken);
    player().powerAdded = 0;
}

// Forts have a power total of their own, but share `powerAdded` with the soldiers.
void FortEndCommand::handleFailure() { takeBackPower(player().fortPower, "fortPower"); }

void FortDismissCommand::handleSuccess(Dictionary* params) { ResultParser::parseResult(params); }

void FortCancelCommand::handleSuccess(Dictionary* params) { ResultParser::parseResult(params); }
