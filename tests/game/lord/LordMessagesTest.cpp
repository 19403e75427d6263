#include "game/lord/GeneralCommands.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/LordCommands.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/world/WorldController.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

/// A number of the game, and what it is to become.
struct Change {
    std::function<double()> read;
    double after;
};

struct LordMessages : RunningGame {
    LordMessages() { logInWithoutScene(); }
};

TEST_F(LordMessages, CommandsApplyTheirRepliesAndNoRefusal) {
    struct Row {
        std::function<CommandBase*()> make;
        const char *name, *request, *reply, *news;
        Change change;
    };
    player().picVer = 12;
    player().fallInfo.fallUpdateTime = 9e15;
    const Row rows[] = {
        {[] { return new BuyEnergyCommand; },
         "lord.buy.energy",
         "{}",
         R"({"gold": 5, "energy": 90})",
         "city_energy_update",
         {[] { return state().lordInfo.energy + player().gold; }, 95}},
        {[] { return new GetStableEnergyCommand; },
         "lord.accept.energy",
         "{}",
         R"({"lastAcceptEnergyTime": 7999})",
         nullptr,
         {[] { return state().lordInfo.lastAcceptEnergyTime; }, 7}},
        {[] { return new GetPowerInfoCommand; },
         "get.power.info",
         "{}",
         R"({"armyKill": 3})",
         nullptr,
         {[] { return player().armyKill; }, 3}},
        {[] { return new UserLevelRewardCommand; },
         "levelUp.reward",
         R"({"level": 14})",
         "{}",
         "update_leve_view",
         {[] { return state().lordInfo.levelUp; }, 14}},
        {[] { return new UserLevelCommand; },
         "user.lv",
         "{}",
         R"({"army": [{"id": "107001", "free": 4}, 7], "userGenerals": [{}]})",
         nullptr,
         {[] { return state().armyList["107001"].free * int(state().generals.size()); }, 4}},
        {[] { return new UserFallUpdate(rowena); },
         "user.fall.timeout",
         R"({"uid": "100000417"})",
         "{}",
         nullptr,
         {[] { return player().fallInfo.fallUpdateTime; }, 0}},
        {[] { return new GeneralAbilityResetCommand("general_417", 0, "1"); },
         "ability.random",
         R"({"index": 0, "reset": "1"})",
         R"({"ids": "50000|50002"})",
         "generalAbilityReset",
         {[] { return GeneralManager::getLord()->ids.size(); }, 2}},
        {[] { return new UseSkillCommand("612000", "general_417"); },
         "skill.use",
         R"({"skillId": "612000"})",
         R"({"effectState": {"501051": 8000}})",
         nullptr,
         {[] { return player().skillStateEndTime; }, 8000}},
        {[] { return new ChangePicCommand("g007"); },
         "pic.change",
         R"({"pic": "g007"})",
         "{}",
         "msg_change_player_pic",
         {[] { return player().picVer; }, 1000012}},
        {[] { return new ChangePicCommand("g008"); },
         "pic.change",
         R"({"pic": "g008"})",
         "{}",
         "msg_change_player_pic",
         {[] { return player().picVer; }, 1000012}},
        {[] { return new daltoncmd(1); },
         "colorblind.set",
         R"({"set": 1})",
         R"({"show": 1})",
         nullptr,
         {[] { return player().colorblind; }, 1}},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(row.name);
        double before = row.change.read();
        refuse(row.name, Refusal::NotYet);
        deliver(row.make());
        EXPECT_EQ(row.change.read(), before);
        answerWith(row.name, row.reply);
        deliver(row.make());
        EXPECT_TRUE(sent.has(row.name, row.request));
        EXPECT_EQ(row.change.read(), row.change.after);
        if (row.news) EXPECT_EQ(posted.count(row.news), 1);
    }
}

TEST_F(LordMessages, PushesChangeWhatTheyName) {
    struct Row {
        const char *name, *params, *news;
        int times;
        Change change;
    };
    auto level = [] { return player().level; };
    auto version = [] { return player().picVer; };
    auto dialogs = [] { return popups().getCurrViewCount(); };
    const Row rows[] = {
        {"push.user.update", R"({"exp": 9})", "PlayerLevelup", 0, {level, 14}},
        {"push.user.update",
         R"({"level": 15, "gift_AP": 70})",
         "PlayerLevelup",
         1,
         {[] { return state().lordInfo.energy; }, 100}},
        {"push.user.update", R"({"level": 99})", "PlayerLevelup", 0, {[] { return state().lordInfo.levelUp; }, 14}},
        {"push.user.update",
         R"({"userGenerals": [{"generalId": ""}, {"generalId": "general_417", "hp": 5}]})",
         "city_resources_update",
         1,
         {[] { return GeneralManager::getLord()->hp; }, 5}},
        {"lord.recover.energy", R"({"energy": 7})", "city_energy_update", 1, {[] { return state().lordInfo.energy; }, 7}},
        {"push.stamina.rollback", R"({"stamina": 100})", "msg_currentStamine", 1, {[] { return world().stamina; }, 100}},
        {"push.assets.update", R"({"winPoint": 12.9})", "", 0, {[] { return player().winPoint; }, 12}},
        {"push.picVer.update", R"({"uid": "other", "picVer": 3})", "msg_change_player_pic", 0, {version, 0}},
        {"push.picVer.update", R"({"uid": "100000417", "picVer": 3})", "MSG_UPLOADIMAGE_BACK", 1, {version, 3}},
        {"push.picVer.update", R"({"uid": "100000417", "picVer": 3000001})", "MSG_UPLOADIMAGE_BACK", 0, {version, 3000001}},
        {"push.world.res.spd", R"({"uuid": "none", "q": 5})", "msg_queue_add", 0, {[] { return !world().findMarch("none"); }, 1}},
        {"push.server.stop", R"({"t": 0})", "", 0, {dialogs, 0}},
        {"push.server.stop", R"({"t": 1})", "", 0, {dialogs, 1}},
        {"push.adreward", "{}", "", 0, {dialogs, 1}},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(std::string(row.name) + row.params);
        deliverPush(row.name, row.params);
        EXPECT_EQ(row.change.read(), row.change.after);
        EXPECT_EQ(posted.count(row.news), row.times);
        popups().removeAllPopupView();
    }
}

}  // namespace
