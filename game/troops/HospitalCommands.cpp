/*
 * Sends the requests to the hospital and carries their answers into the army's counts, its finish
 * time and the queues. The wounded travel as one parameter for each soldier type, with the id as
 * its name.
 */
#include "game/troops/HospitalCommands.h"

#include "game/base/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/channel/Analytics.h"
#include "game/models/city/ArmyInfo.h"
#include "game/troops/News.h"
#include "game/troops/TroopReplies.h"

using namespace engine;

TreatCommand::TreatCommand(std::string_view name, const SoldierCounts& wounded) : BannerCommand(name) {
    for (auto& [id, count] : wounded)
        if (count > 0) putParam(id, int(count));
}

TreatStartCommand::TreatStartCommand(const SoldierCounts& wounded, bool isBuyRes)
    : TreatCommand("hospital.cure", wounded), m_wounded(wounded) {
    putParam("isBuyRes", int(isBuyRes));
}

void TreatStartCommand::handleSuccess(Dictionary* params) {
    // Must be set before healingAnswered is posted: the hospital's window closes on that news only
    // if a finish time is there.
    army().setTreatFinishTime(params->integer64("finish") / 1000);
    ResultParser::parseResult(params);
    for (auto& [id, count] : m_wounded) {
        auto* wounded = ArmyController::findWounded(id);
        if (!wounded) continue;
        wounded->heal = count;
        // Never falls below 0: with 10 waiting and 12 ordered, 0 remain.
        wounded->dead = std::max<int64_t>(wounded->dead - count, 0);
    }
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
    ArmyController::postChange();
    post(News::healingAnswered);
}

void TreatStartUseGoldCommand::handleSuccess(Dictionary* params) {
    reportGoldSpent(params, "gold", "", getCommand());
    TreatResultParser::parseResult(params);
}

void TreatEndCommand::handleSuccess(Dictionary* params) {
    army().setTreatEndTime(0);
    TreatResultParser::parseResult(params);
}

void TreatCancelCommand::handleSuccess(Dictionary* params) {
    army().cancelTreate();
    TreatResultParser::parseResult(params);
}
