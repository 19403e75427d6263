/*
 * Compares what the game holds about quests, achievements, daily chests and the medal with what
 * the server keeps, and supplies random actions that change these. An Agreement writes both sides
 * into two ledgers under the same keys, so that a difference shows as unequal notes. A Whim draws
 * its choice from the dice and leaves out what has no fitting entry.
 */
#include "game/models/State.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/QuestController.h"
#include "host/answers/quests/Progress.h"
#include "host/answers/quests/Quests.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

const Agreement sameQuests([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto [list, held] : {std::pair{"task", &quests().currentQuests}, {"sdTask", &quests().sevenDayTasks}}) {
        // Both sides write the state as text, so that a number here and a text there compare as
        // equal: a state of 1 is "state 1" in either ledger.
        for (auto& [id, quest] : *held) inGame.note("quest", id, fmt::format("state {}", quest->state));
        for (auto* quest : entriesOf(questsOf(server, list)))
            onServer.note("quest", quest->text("id"), "state " + quest->text("state"));
    }
    inGame.note("quests claimed", quests().taskCompleteNum);
    onServer.note("quests claimed", server.player()->integer("taskCompleteNum"));
    inGame.note("stage chest", quests().taskCompleteId);
    onServer.note("stage chest", server.player()->dictionary("mixedInfo")->text("taskCompleteId"));
});

const Agreement sameAchievements([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!achievements().isDataLoaded) return;  // the list was refused
    for (auto& id : achievements().completedAchievements) inGame.note("achievement", id, true);
    for (auto& id : server.kept("achievements").dictionary("claimed")->keys()) onServer.note("achievement", id, true);
});

const Agreement dailyChests([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // Until the daily tasks are initialised neither ledger gets a note, so there is nothing to
    // differ.
    if (!dailyTasks().getHasInit()) return;
    inGame.note("daily chest", dailyTasks().curReward);
    auto& last = server.kept("dailyChests");
    // The server's record carries its day, and its points count only if that is today.
    if (last.integer64("day") == beginningOf(Span::Today)) onServer.note("daily chest", last.integer("point"));
});

const Whim claim("claims a quest", [](Dice& dice) {
    auto isFinished = [](auto& entry) { return entry.second->isFinished(); };
    auto& list = dice.percent(70) ? quests().currentQuests : quests().sevenDayTasks;
    // The filter leaves the finished quests alone; with none left the dice give null and no claim
    // is made.
    if (auto* entry = dice.oneOf(list | std::views::filter(isFinished))) quests().getReward(entry->first);
    if (quests().getStageProgress() >= 1) quests().startGetStageRd();
});

const Whim collect("claims an achievement or a daily chest", [](Dice& dice) {
    if (auto* series = dice.oneOf(achievements().achievements)) achievements().getReward(series->second->id);
    if (auto* chest = dice.oneOf(dailyTasks().boxInfoMap)) dailyTasks().getBoxReward(chest->first);
});

const Agreement medal([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("medal", state().medalId);
    onServer.note("medal", server.player()->dictionary("lord")->text("medal"));
});

const Whim wear("wears another medal", [](Dice& dice) {
    auto* medal = dice.oneOf(achievements().myMedals);
    if (!medal) return;
    // changePlayerMedalId takes no argument, so the choice must stand in the state before the
    // call.
    state().medalId = medal->first;
    achievements().changePlayerMedalId();
});

}  // namespace
