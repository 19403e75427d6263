#include "game/models/GlobalData.h"
#include "game/quests/AchievementController.h"
#include "game/quests/daily/DailyActiveController.h"
#include "game/quests/QuestController.h"
#include "host/answers/quests/Progress.h"
#include "host/answers/quests/Quests.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

QuestController& keeper() { return *QuestController::getInstance(); }

const Agreement quests([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto [list, held] : {std::pair{"task", &keeper().currentQuests}, {"sdTask", &keeper().sevenDayTasks}}) {
        for (auto& [id, quest] : *held) inGame.note("quest", id, fmt::format("state {}", quest->state));
        for (auto* quest : entriesOf(questsOf(server, list)))
            onServer.note("quest", quest->text("id"), "state " + quest->text("state"));
    }
    inGame.note("quests claimed", keeper().taskCompleteNum);
    onServer.note("quests claimed", server.player()->integer("taskCompleteNum"));
    inGame.note("stage chest", keeper().taskCompleteId);
    onServer.note("stage chest", server.player()->dictionary("mixedInfo")->text("taskCompleteId"));
});

const Agreement achievements([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!AchievementController::getInstance()->isDataLoaded) return;  // the list was refused
    for (auto& id : AchievementController::getInstance()->completedAchievements) inGame.note("achievement", id, true);
    for (auto& id : server.kept("achievements").dictionary("claimed")->keys()) onServer.note("achievement", id, true);
});

const Agreement dailyChests([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!DailyActiveController::shared()->getHasInit()) return;
    inGame.note("daily chest", DailyActiveController::shared()->curReward);
    auto& last = server.kept("dailyChests");
    if (last.integer64("day") == beginningOf(Span::Today)) onServer.note("daily chest", last.integer("point"));
});

const Whim claim("claims a quest", [](Dice& dice) {
    auto isFinished = [](auto& entry) { return entry.second->isFinished(); };
    auto& quests = dice.percent(70) ? keeper().currentQuests : keeper().sevenDayTasks;
    if (auto* entry = dice.oneOf(quests | std::views::filter(isFinished))) keeper().getReward(entry->first);
    if (keeper().getStageProgress() >= 1) keeper().startGetStageRd();
});

const Whim collect("claims an achievement or a daily chest", [](Dice& dice) {
    auto* achievements = AchievementController::getInstance();
    if (auto* series = dice.oneOf(achievements->achievements)) achievements->getReward(series->second->id);
    auto* daily = DailyActiveController::shared();
    if (auto* chest = dice.oneOf(daily->boxInfoMap)) daily->getBoxReward(std::to_string(chest->first));
});

const Agreement medal([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    inGame.note("medal", GlobalData::shared()->medalId);
    onServer.note("medal", server.player()->dictionary("lord")->text("medal"));
});

const Whim wear("wears another medal", [](Dice& dice) {
    auto* achievements = AchievementController::getInstance();
    auto* medal = dice.oneOf(achievements->myMedals);
    if (!medal) return;
    GlobalData::shared()->medalId = medal->first;
    achievements->changePlayerMedalId();
});

}  // namespace
