/*
 * Holds the troops' share of a random play-through, in two kinds of static objects. An Agreement
 * writes the same figures into two ledgers, one from the game's own state and one from the
 * practice server's player, so that the two can be compared. A Whim rolls dice and sends a
 * command, or asks a controller for an action, that a player could choose at that moment. A figure
 * noted on one side needs its counterpart on the other, under the same label and id.
 */
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/prices/Prices.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/troops/campaign/Campaign.h"
#include "game/troops/campaign/SweepCommands.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/troops/TroopsController.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/WorldController.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

// Soldiers and forts go under the same labels on both sides, told apart by their ids alone. The
// server's "army" and "fort" arrays match armyList and fortList here.
const Agreement units([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto* types : {&state().armyList, &state().fortList})
        for (auto& [id, type] : *types) {
            inGame.note("at home", id, type.free);
            inGame.note("in training", id, type.train);
            inGame.note("strength of", id, type.level);
        }
    for (auto* list : {"army", "fort"})
        for (auto* type : entriesOf(server.player()->array(list))) {
            onServer.note("at home", type->text("id"), type->integer64("free"));
            onServer.note("in training", type->text("id"), type->integer64("train"));
            onServer.note("strength of", type->text("id"), type->integer("level"));
        }
    inGame.note("militia", world().militiaMan);
    onServer.note("militia", server.player()->dictionary("world")->integer("militia_man"));
});

const Agreement hospital([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& [id, wounded] : state().treatList) {
        inGame.note("wounded", id, wounded.dead);
        inGame.note("being healed", id, wounded.heal);
    }
    for (auto* wounded : entriesOf(server.player()->array("hospital"))) {
        onServer.note("wounded", wounded->text("id"), wounded->integer64("dead"));
        onServer.note("being healed", wounded->text("id"), wounded->integer64("heal"));
    }
});

// Rolls of 2 and 1 give "107202": the first roll picks the fourth digit, the second makes the last
// digit 1 or 2.
std::string anySoldiers(Dice& dice) { return fmt::format("107{}0{}", dice.below(4), 1 + dice.below(2)); }

const Whim order("trains, promotes or dismisses soldiers", [](Dice& dice) {
    auto id = anySoldiers(dice);
    // The added 1 keeps a roll of 0 from ordering nobody.
    int count = 1 + dice.below(20);
    switch (dice.below(4)) {
        case 0: return (new TrainSoldierWithCommand(id, count, dice.percent(30)))->sendAndRelease();
        // Promotion goes to the next id up, so "107001" becomes "107002". From "107002" it asks
        // for "107003", which anySoldiers never picks by itself.
        case 1: return (new TrainSoldierAdvanceCommand(false, id, std::to_string(integerOf(id) + 1), count))->sendAndRelease();
        case 2: return (new SoldierStrengthenCommand(id))->sendAndRelease();
        default: return (new fireandcomman(fireandcomman::soldiers, id, count))->sendAndRelease();
    }
});

const Whim fortify("builds or takes down forts", [](Dice& dice) {
    auto* forts = dice.oneOf(state().fortList);
    // With no fort types there is nothing to pick, and forts would be null below.
    if (!forts) return;
    if (dice.percent(50)) (new FortStartCommand(forts->first, 1 + dice.below(5), false))->sendAndRelease();
    else (new fireandcomman(fireandcomman::forts, forts->first, 1))->sendAndRelease();
});

const Whim heal("heals, or hastens the hospital", [](Dice& dice) {
    auto* wounded = dice.oneOf(state().treatList);
    // Treatment is ordered only while no healing queue is busy; a busy one is cancelled or
    // finished for gold instead, at a price worked out from the seconds it has left.
    if (auto* queue = queues().findBusy(QueueType::Healing)) {
        if (dice.percent(30)) queues().startCancelQueue(queue->qid);
        else queues().startCCDQueue(queue->qid, {.gold = CCCommonUtils::getGoldByTime(QueueProgress(queue).secondsLeft)});
    } else if (wounded) {
        SoldierCounts some{{wounded->first, 1 + dice.below(10)}};
        if (dice.percent(30)) (new TreatStartUseGoldCommand(some))->sendAndRelease();
        else (new TreatStartCommand(some, true))->sendAndRelease();
    }
});

const Whim campaign("fights a stage of the campaign, or sweeps it", [](Dice& dice) {
    auto stage = Campaign::currentStage().questId();
    auto* quest = quests().findQuest(std::to_string(stage));
    // The order matters: a finished sweep is collected first, then the reward of a finished stage,
    // and only when neither is waiting does a new sweep or battle start. sweepQueue() is read only
    // in the finished state.
    if (Campaign::sweepState() == Campaign::Sweep::Finished) equipment().startFinishCrtEquip(Campaign::sweepQueue()->uuid);
    else if (quest && quest->isFinished()) quests().getReward(quest->id);
    else if (dice.percent(40)) (new SweepStartCommand)->sendAndRelease();
    else (new CarbonCommand(stage, recordOf({{"107001", 1 + dice.below(100)}})))->sendAndRelease();
});

const Agreement guards([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* wall = server.player()->dictionary("wall");
    noteBoth(inGame, onServer, "wall's", wall, {{"autoType", troops().m_autoType}});
    for (auto& [who, count] : troops().m_defenceInfos) inGame.note("on the wall", who, count);
    // The server keeps the defenders as a dictionary from id to number, so its keys are walked to
    // give the same pairs as m_defenceInfos.
    for (auto& who : wall->dictionary("defense")->keys())
        onServer.note("on the wall", who, wall->dictionary("defense")->integer(who));
});

const Whim guard("has the wall manned by itself, or not", [](Dice& dice) { troops().saveAutoDefence(dice.below(2)); });

}  // namespace
