/*
 * Runs the messages about a lord through two tables, one for commands that the game sends and one
 * for pushes that the server sends unasked. Each row names a message, its content, one figure to
 * read from the game's state and the value it must have afterwards; a row may also name news that
 * has to be posted. The loops below the tables do the same steps for every row. A new message is
 * covered by a new row, placed with care, since rows share one game and build on each other.
 */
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

using Figure = double (*)();

// What messages change
double level() { return player().level; }
double lastGiftTaken() { return state().lordInfo.levelUp; }
double energy() { return state().lordInfo.energy; }
double stamina() { return world().stamina; }
// Figures of all kinds become doubles, so that one table can compare them; gold and counts are
// cast for that.
double gold() { return double(player().gold); }
double levies() { return state().armyList["107001"].free; }
double generalsKnown() { return double(state().generals.size()); }
double portrait() { return player().picVer; }
double openDialogs() { return popups().getCurrViewCount(); }

// gtest makes a new fixture for each test, so both tables start from a fresh login. No scene is
// entered, as the messages change the state without one.
struct LordMessages : RunningGame {
    LordMessages() { logInWithoutScene(); }
};

TEST_F(LordMessages, CommandsApplyTheirRepliesAndNoRefusal) {
    struct Exchange {
        // A function and not a command, because each row is delivered twice and each delivery gets
        // a command of its own.
        std::function<CommandBase*()> make;
        const char *name, *request = "{}";
        // Rows leave out what is plain: request and reply are then empty objects, and without news
        // the posting is not checked.
        const char *reply = "{}", *news = nullptr;
        Figure figure;
        double after;
    };
    // A new portrait raises picVer by a million once: the first ChangePicCommand turns 12 into
    // 1,000,012, and the second finds that number and leaves it. The far fallUpdateTime gives the
    // reset to 0 something to change.
    player().picVer = 12;
    player().fallInfo.fallUpdateTime = 9e15;
    // Some rows hold an edge case. A lastAcceptEnergyTime of 7999 is kept as 7, with the
    // thousandths cut off. The bare 7 in the army list is no record and must be passed over.
    // "50000|50002" is split into 2 ids. The reply to the level gift is empty, so the 14 that is
    // noted comes from the level that the game itself sent.
    const Exchange exchanges[] = {
        {.make = [] { return new BuyEnergyCommand; },
         .name = "lord.buy.energy",
         .reply = R"({"gold": 5, "energy": 90})",
         .news = "city_energy_update",
         .figure = energy,
         .after = 90},
        {.make = [] { return new BuyEnergyCommand; },
         .name = "lord.buy.energy",
         .reply = R"({"gold": 5, "energy": 90})",
         .figure = gold,
         .after = 5},
        {.make = [] { return new GetStableEnergyCommand; },
         .name = "lord.accept.energy",
         .reply = R"({"lastAcceptEnergyTime": 7999})",
         .figure = [] { return double(state().lordInfo.lastAcceptEnergyTime); },
         .after = 7},
        {.make = [] { return new GetPowerInfoCommand; },
         .name = "get.power.info",
         .reply = R"({"armyKill": 3})",
         .figure = [] { return double(player().armyKill); },
         .after = 3},
        {.make = [] { return new UserLevelRewardCommand; },
         .name = "levelUp.reward",
         .request = R"({"level": 14})",
         .news = "update_leve_view",
         .figure = lastGiftTaken,
         .after = 14},
        {.make = [] { return new UserLevelCommand; },
         .name = "user.lv",
         .reply = R"({"army": [{"id": "107001", "free": 4}, 7]})",
         .figure = levies,
         .after = 4},
        {.make = [] { return new UserLevelCommand; },
         .name = "user.lv",
         .reply = R"({"userGenerals": [{}]})",
         .figure = generalsKnown,
         .after = 1},
        {.make = [] { return new UserFallUpdate(rowena); },
         .name = "user.fall.timeout",
         .request = R"({"uid": "100000417"})",
         .figure = [] { return double(player().fallInfo.fallUpdateTime); },
         .after = 0},
        {.make = [] { return new GeneralAbilityResetCommand("general_417", 0, "1"); },
         .name = "ability.random",
         .request = R"({"index": 0, "reset": "1"})",
         .reply = R"({"ids": "50000|50002"})",
         .news = "generalAbilityReset",
         .figure = [] { return double(GeneralManager::getLord()->ids.size()); },
         .after = 2},
        {.make = [] { return new UseSkillCommand("612000", "general_417"); },
         .name = "skill.use",
         .request = R"({"skillId": "612000"})",
         .reply = R"({"effectState": {"501051": 8000}})",
         .figure = [] { return double(player().skillStateEndTime); },
         .after = 8000},
        {.make = [] { return new ChangePicCommand("g007"); },
         .name = "pic.change",
         .request = R"({"pic": "g007"})",
         .news = "msg_change_player_pic",
         .figure = portrait,
         .after = 1'000'012},
        {.make = [] { return new ChangePicCommand("g008"); },
         .name = "pic.change",
         .request = R"({"pic": "g008"})",
         .news = "msg_change_player_pic",
         .figure = portrait,
         .after = 1'000'012},
        {.make = [] { return new daltoncmd(1); },
         .name = "colorblind.set",
         .request = R"({"set": 1})",
         .reply = R"({"show": 1})",
         .figure = [] { return double(player().colorblind); },
         .after = 1},
    };
    for (auto& exchange : exchanges) {
        SCOPED_TRACE(fmt::format("{} {}", exchange.name, exchange.reply));
        double before = exchange.figure();
        // The refusal comes first, while the figure still has its old value; a command that
        // changed the state before its answer, or in spite of a refusal, would show here. The
        // answer set afterwards replaces the refusal, and the same command must then bring the
        // figure to its new value.
        refuse(exchange.name, Refusal::NotYet);
        deliver(exchange.make());
        EXPECT_EQ(exchange.figure(), before);
        answerWith(exchange.name, exchange.reply);
        deliver(exchange.make());
        EXPECT_TRUE(sent.has(exchange.name, exchange.request));
        EXPECT_EQ(exchange.figure(), exchange.after);
        if (exchange.news) EXPECT_EQ(posted.count(exchange.news), 1);
    }
}

TEST_F(LordMessages, PushesChangeWhatTheyName) {
    struct Push {
        const char *name, *params = "{}";
        // news must be posted exactly once and noNews not at all; a null pointer leaves that check
        // out.
        const char *news = nullptr, *noNews = nullptr;
        Figure figure;
        double after;
    };
    // Order matters: the level goes from 14 to 15 in the second row, before the leap to 99 that
    // must not be announced. A winPoint of 12.9 is cut to 12. A picVer for another uid leaves the
    // lord's own at 0, while his own uid takes 3. The picVer 3,000,001 is stored too, but doesn't
    // count as a finished upload. Speed for an unknown march must not create it, and a server stop
    // opens a dialog for a "t" of 1 but not of 0.
    const Push pushes[] = {
        {.name = "push.user.update", .params = R"({"exp": 9})", .noNews = "PlayerLevelup", .figure = level, .after = 14},
        {.name = "push.user.update",
         .params = R"({"level": 15, "gift_AP": 70})",
         .news = "PlayerLevelup",
         .figure = energy,
         .after = 100},
        {.name = "push.user.update",
         .params = R"({"level": 99})",
         .noNews = "PlayerLevelup",
         .figure = lastGiftTaken,
         .after = 14},
        {.name = "push.user.update",
         .params = R"({"userGenerals": [{"generalId": ""}, {"generalId": "general_417", "hp": 5}]})",
         .news = "city_resources_update",
         .figure = [] { return double(GeneralManager::getLord()->hp); },
         .after = 5},
        {.name = "lord.recover.energy", .params = R"({"energy": 7})", .news = "city_energy_update", .figure = energy, .after = 7},
        {.name = "push.stamina.rollback",
         .params = R"({"stamina": 100})",
         .news = "msg_currentStamine",
         .figure = stamina,
         .after = 100},
        {.name = "push.assets.update",
         .params = R"({"winPoint": 12.9})",
         .figure = [] { return double(player().winPoint); },
         .after = 12},
        {.name = "push.picVer.update",
         .params = R"({"uid": "other", "picVer": 3})",
         .noNews = "msg_change_player_pic",
         .figure = portrait,
         .after = 0},
        {.name = "push.picVer.update",
         .params = R"({"uid": "100000417", "picVer": 3})",
         .news = "MSG_UPLOADIMAGE_BACK",
         .figure = portrait,
         .after = 3},
        {.name = "push.picVer.update",
         .params = R"({"uid": "100000417", "picVer": 3000001})",
         .noNews = "MSG_UPLOADIMAGE_BACK",
         .figure = portrait,
         .after = 3'000'001},
        {.name = "push.world.res.spd",
         .params = R"({"uuid": "none", "q": 5})",
         .noNews = "msg_queue_add",
         .figure = [] { return double(world().findMarch("none") != nullptr); },
         .after = 0},
        {.name = "push.server.stop", .params = R"({"t": 0})", .figure = openDialogs, .after = 0},
        {.name = "push.server.stop", .params = R"({"t": 1})", .figure = openDialogs, .after = 1},
        {.name = "push.adreward", .figure = openDialogs, .after = 1},
    };
    for (auto& push : pushes) {
        SCOPED_TRACE(fmt::format("{} {}", push.name, push.params));
        deliverPush(push.name, push.params);
        EXPECT_EQ(push.figure(), push.after);
        // Posted news doesn't add up over the rows: "PlayerLevelup" is expected once in the second
        // row and not at all in the third.
        if (push.news) EXPECT_EQ(posted.count(push.news), 1);
        if (push.noNews) EXPECT_EQ(posted.count(push.noNews), 0);
        // Closes what the push has opened, or the next row that counts dialogs would count this
        // one's too.
        popups().removeAllPopupView();
    }
}

}  // namespace
