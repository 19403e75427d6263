/*
 * Checks what troop commands and server pushes do to the player's figures, without a scene. Every
 * test starts from a fresh login; most then set known figures, arrange how the server will answer
 * a command by its name, deliver the command or push and compare the figures afterwards. Commands
 * run through expectExchanges, once refused and once answered, and pushes through a table of their
 * own. Replies mostly carry new totals, not differences, which is why the expected numbers often
 * repeat them.
 */
#include "game/models/lord/GeneralStatus.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/troops/TroopsController.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

/// What the messages change, as it is before each of them.
struct Figures {
    int64_t levies = 100, footmen = 10, rocks = 100;  // at home: "107001", "107002" and "107411"
    int64_t wounded = 20, healing = 5;                // of the levies
    int64_t gold = 500, food = 500;
    int64_t armyPower = 1000;

    // Compares every member, so a figure that changes unexpectedly fails a test just as a missing
    // change does.
    bool operator==(const Figures&) const = default;
};

// GoogleTest finds this by argument-dependent lookup, so it must stay in the namespace of Figures.
// Without it a failed comparison would not print the figures by name.
void PrintTo(const Figures& now, std::ostream* out) {
    *out << fmt::format("{} levies, {} footmen, {} rocks, {} wounded, {} healing, {} gold, {} food, power {}", now.levies,
                        now.footmen, now.rocks, now.wounded, now.healing, now.gold, now.food, now.armyPower);
}

/// A command and what comes of it. `after` names only the figures that change.
struct Exchange {
    // A function and not a finished command, because each exchange needs two of them: one to be
    // refused and one to be answered.
    std::function<CommandBase*()> make;
    const char *name, *request = "{}";
    // `news` is the notification expected after the answer. It has no default text, so an exchange
    // that leaves it out would hold a null pointer.
    const char *reply = "{}", *news;
    Figures after = {};
};

struct TroopMessages : RunningGame {
    TroopMessages() { logInWithoutScene(); }

    // Called without arguments it restores the starting figures, which keeps one exchange or push
    // from building on the last.
    static void setFigures(const Figures& figures = {}) {
        state().armyList["107001"].free = figures.levies;
        state().armyList["107002"].free = figures.footmen;
        state().fortList["107411"].free = figures.rocks;
        // Figures has no member for soldiers in training, so a leftover count would not show in a
        // comparison; it is cleared here instead.
        state().armyList["107001"].train = state().fortList["107411"].train = 0;
        state().treatList["107001"].dead = figures.wounded;
        state().treatList["107001"].heal = figures.healing;
        player().gold = figures.gold;
        state().resourceInfo.food = figures.food;
        player().armyPower = double(figures.armyPower);
    }
    // Reads back the same places that setFigures writes. A figure added to one has to be added to
    // the other, or comparisons would use a stale or default value. The power is cut to a whole
    // number, so 1004.5 would read as 1004.
    static Figures figures() {
        auto& wounded = state().treatList["107001"];
        return {.levies = state().armyList["107001"].free,
                .footmen = state().armyList["107002"].free,
                .rocks = state().fortList["107411"].free,
                .wounded = wounded.dead,
                .healing = wounded.heal,
                .gold = player().gold,
                .food = state().resourceInfo.food,
                .armyPower = int64_t(player().armyPower)};
    }

    /// A refusal changes nothing, the reply what it says.
    void expectExchanges(const std::vector<Exchange>& exchanges) {
        for (auto& exchange : exchanges) {
            SCOPED_TRACE(fmt::format("{} {}", exchange.name, exchange.reply));
            // Once per exchange is enough: the refused command must leave these figures as they
            // are, so the second one starts from them too.
            setFigures();
            // The refusal has to be in place before the first command is delivered, and answerWith
            // then replaces it under the same name for the second.
            refuse(exchange.name, Text::notEnoughGold);
            deliver(exchange.make());
            EXPECT_EQ(figures(), Figures());
            answerWith(exchange.name, exchange.reply);
            deliver(exchange.make());
            EXPECT_TRUE(sent.has(exchange.name, exchange.request));
            // Above zero and not exactly one, so a notification that is posted more than once
            // passes too.
            EXPECT_GT(posted.count(exchange.news), 0);
            EXPECT_EQ(figures(), exchange.after);
        }
    }
};

// Training 10 levies at once lifts the power from 1000 to 1008, or 0.8 each, while promoting 15
// adds 4. "free" is the new total: 146 replaces 100 and is not added to it. Empty strings in a
// reply leave the figures alone, though the news still goes out. Collecting trained soldiers
// changes their number but not the power, and neither does a promotion whose reply leaves fewer
// footmen than before, 1 instead of 10.
TEST_F(TroopMessages, TrainingAndPromotionBringSoldiersAndTheirPower) {
    expectExchanges({
        {.make = [] { return new TrainSoldierWithCommand("107001", 10, true); },
         .name = "army.cd",
         .request = R"({"id": "107001", "num": 10, "max": 1})",
         .reply = R"({"free": 110, "gold": 470, "food": 100})",
         .news = "msg_collect_soldier_add_power",
         .after = {.levies = 110, .gold = 470, .food = 100, .armyPower = 1008}},
        {.make = [] { return new TrainSoldierWithCommand("107001", 10, false); },
         .name = "army.cd",
         .reply = R"({"free": "", "gold": ""})",
         .news = "msg_quick_troops_harvest"},
        {.make = [] { return new TrainSoldiertimeCommand("107001", "q"); },
         .name = "army.complete",
         .request = R"({"id": "107001", "uuid": "q"})",
         .reply = R"({"free": 146})",
         .news = "msg_update_army_data",
         .after = {.levies = 146}},
        {.make = [] { return new TrainSoldierAdvanceCommand(true, "107001", "107002", 15); },
         .name = "army.promote",
         .request = R"({"useGold": true, "oldArmyId": "107001", "newArmyId": "107002", "num": 15})",
         .reply = R"({"oldSoldierfree": 85, "newSoldierfree": 25})",
         .news = "msg_update_solider",
         .after = {.levies = 85, .footmen = 25, .armyPower = 1004}},
        {.make = [] { return new TrainSoldierAdvanceCommand(false, "107001", "107002", 1); },
         .name = "army.promote",
         .reply = R"({"newSoldierfree": 1})",  // he has lost others meanwhile
         .news = "armyNumChange",
         .after = {.footmen = 1}},
        {.make = [] { return new TrainSoldierCommand("107001", 3); },
         .name = "army.add",
         .reply = R"({"gold": 9, "queue": {"type": 8, "qid": 1, "itemObj": {"itemId": 107001}}})",
         .news = "msg_queue_add",
         .after = {.gold = 9}},
        {.make = [] { return new ArmyCancelCommand("107001"); },
         .name = "army.cancel",
         .reply = R"({"food": 700})",
         .news = "city_resources_update",
         .after = {.food = 700}},
    });
}

// Paying for forts changes the gold alone, as that reply carries no "free"; the rocks change when
// the finished build is collected, from 100 to the 104 of the reply. The power stays at 1000
// throughout.
TEST_F(TroopMessages, FortsAreBuiltAndCancelled) {
    expectExchanges({
        {.make = [] { return new FortStartUseGoldCommand("107411", 4, true); },
         .name = "fort.cd",
         .request = R"({"num": 4, "max": 1})",
         .reply = R"({"gold": 3})",
         .news = "city_resources_update",
         .after = {.gold = 3}},
        {.make = [] { return new FortEndCommand("107411", "q"); },
         .name = "fort.build.done",
         .request = R"({"uuid": "q"})",
         .reply = R"({"free": 104})",
         .news = "msg_quick_troops_harvest",
         .after = {.rocks = 104}},
        {.make = [] { return new FortCancelCommand("107411"); },
         .name = "fort.cancel",
         .reply = R"({"food": 1})",
         .news = "city_resources_update",
         .after = {.food = 1}},
    });
}

// One command class serves all three, with the request's name as its first argument. Dismissing 4
// leaves 96 of 100 at home, or 16 of 20 wounded, each taken from the reply. The power stays at
// 1000 although soldiers are gone.
TEST_F(TroopMessages, SoldiersWoundedAndFortsAreDismissed) {
    expectExchanges({
        {.make = [] { return new fireandcomman("army.fire", "107001", 4); },
         .name = "army.fire",
         .request = R"({"num": 4})",
         .reply = R"({"id": "107001", "free": 96})",
         .news = "msg_troops_change",
         .after = {.levies = 96}},
        {.make = [] { return new fireandcomman("fort.destory", "107411", 4); },
         .name = "fort.destory",
         .reply = R"({"id": "107411", "free": 96})",
         .news = "armyNumChange",
         .after = {.rocks = 96}},
        {.make = [] { return new fireandcomman("hospital.fire", "107001", 4); },
         .name = "hospital.fire",
         .reply = R"({"hospital": [{"id": "107001", "dead": 16}]})",
         .news = "armyNumChange",
         .after = {.wounded = 16}},
    });
}

// Much of this is worked out by the game, not read from the reply. Ordering 8 of 20 wounded leaves
// 12 and sets healing to 8, replacing the earlier 5 rather than adding to it. Healing for gold
// empties the healing count though the reply does not mention it. When healing ends, the 5 join
// the levies, 100 + 5 = 105, on an empty reply; when it is cancelled, they go back to the wounded,
// 20 + 5 = 25.
TEST_F(TroopMessages, WoundedAreHealed) {
    const SoldierCounts eight{{"107001", 8}};
    expectExchanges({
        {.make = [=] { return new TreatStartCommand(eight, true); },
         .name = "hospital.cure",
         .request = R"({"107001": 8, "isBuyRes": 1})",
         .reply = R"({"gold": 490, "food": 0})",
         .news = "go.to.healthing",
         .after = {.wounded = 12, .healing = 8, .gold = 490, .food = 0}},
        {.make = [=] { return new TreatStartUseGoldCommand(eight); },
         .name = "hospital.cd",
         .request = R"({"107001": 8})",
         .reply = R"({"army": [{"id": "107001", "free": 108}], "hospital": [{"id": "107001", "dead": 12}], "gold": 499,
                      "resource": {"food": 2}})",
         .news = "msg_troops_change",
         .after = {.levies = 108, .wounded = 12, .healing = 0, .gold = 499, .food = 2}},
        {.make = [] { return new TreatEndCommand("q"); },
         .name = "hospital.cure.done",
         .request = R"({"uuid": "q"})",
         .news = "go.to.healthing",
         .after = {.levies = 105, .healing = 0}},
        {.make = [] { return new TreatCancelCommand; },
         .name = "hospital.cancel",
         .reply = R"({"resource": {"food": 600}})",
         .news = "city_resources_update",
         .after = {.wounded = 25, .healing = 0, .food = 600}},
    });
}

// Training 100 levies brings 80 power, so 1000 becomes 1080, and the refused collection after it
// must not take that away.
TEST_F(TroopMessages, AFailedCollectionTakesBackOnlyPowerThatWasNotGranted) {
    setFigures();
    refuse("army.complete", "queue_idle");
    answerWith("army.cd", R"({"free": 200})");
    deliver(new TrainSoldierWithCommand("107001", 100, false));
    deliver(new TrainSoldiertimeCommand("107001", "q"));
    EXPECT_EQ(player().armyPower, 1080);
    // Sets a pending amount by hand: the next refused collection takes off exactly this, 1080 - 30
    // = 1050.
    player().powerAdded = 30;
    deliver(new TrainSoldiertimeCommand("107001", "q"));
    EXPECT_EQ(player().armyPower, 1050);
}

// The result must carry CommandFailed whatever text the server refused with, here "E100001".
TEST_F(TroopMessages, ARefusedStrengtheningHasAReasonOfItsOwn) {
    refuse("army.add", "E100001");
    EXPECT_EQ(ask(new SoldierStrengthenCommand("107001"))->getErrorCode(), NetResult::CommandFailed);
}

// Covers entries that must be skipped: a plain string among the soldiers, and the unknown id
// "nobody". A push without "food" keeps the food as it was, but "army.open" without "free" sets
// the levies to 0. Note that "army.info" lists its soldiers under "soldiers" and "army.up" under
// "army".
TEST_F(TroopMessages, PushesChangeOnlyWhatTheyName) {
    struct Push {
        const char *name, *params;
        Figures after = {};
    };
    const Push pushes[] = {
        {.name = "army.info",
         .params = R"({"soldiers": ["noise", {"id": "107001", "free": 7}], "fort": [{"id": "107411", "free": 8}]})",
         .after = {.levies = 7, .rocks = 8}},
        {.name = "army.up",
         .params = R"({"army": [{"id": "nobody", "free": 7}], "fort": [{"id": "107411", "free": 9}]})",
         .after = {.rocks = 9}},
        {.name = "hospital.receive",
         .params = R"({"hospital": [{"id": "107001", "dead": 60}, {"id": "107301", "dead": 3}]})",
         .after = {.wounded = 60}},
        {.name = "army.food", .params = R"({"food": 450})", .after = {.food = 450}},
        {.name = "army.food", .params = "{}"},
        {.name = "army.open", .params = R"({"id": "107001", "attack": 3})", .after = {.levies = 0}},
        {.name = "fort.open", .params = R"({"id": "107411", "free": 2})", .after = {.rocks = 2}},
    };
    for (auto& push : pushes) {
        setFigures();
        deliverPush(push.name, push.params);
        EXPECT_EQ(figures(), push.after) << push.name << push.params;
    }
    // Asked with contains, as indexing a map would create the very entry that must be absent.
    EXPECT_FALSE(state().armyList.contains("nobody"));
    // The fort pushes update an entry of fortList, which must still count as a fort afterwards.
    EXPECT_FALSE(state().fortList["107411"].isArmy);
    // This id is not among the Figures, so the loop cannot see it. Unlike "nobody" in the army,
    // wounded of a further type are taken in.
    EXPECT_EQ(state().treatList["107301"].dead, 3);
}

// As with soldiers, the plain string and the unknown uuid are passed over and the known general is
// updated. A defence push does two things at once: it records the number under the general's id
// and marks the general as on the wall. The last push comes without parameters and has to leave
// m_autoDefenceInfos empty.
TEST_F(TroopMessages, PushesTellOfThePlayersGeneralAndWhomHeDefends) {
    deliverPush("genInfo.push", R"({"general": ["noise", {"uuid": "general_417", "level": 15}, {"uuid": "nobody"}]})");
    EXPECT_EQ(state().generals["general_417"].level, 15);
    EXPECT_FALSE(state().generals.contains("nobody"));

    deliverPush("defence.push", R"({"defense": {"general_417": 4}})");
    EXPECT_EQ(troops().m_defenceInfos["general_417"], 4);
    EXPECT_EQ(state().generals["general_417"].status, GeneralStatus::OnWall);
    deliverPush("defence.push");
    EXPECT_TRUE(troops().m_autoDefenceInfos.empty());
}

}  // namespace
