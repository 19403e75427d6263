#include "engine/system/Json.h"
#include "game/buildings/DragonController.h"
#include "game/buildings/status/CityFireCommands.h"
#include "game/castle/CityCommands.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/troops/HospitalCommands.h"
#include "game/troops/TrainingCommands.h"
#include "game/troops/TroopsController.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

ArmyInfo& levies() { return state().armyList["107001"]; }
ArmyInfo& rocks() { return state().fortList["107411"]; }
TreatInfo& wounded() { return state().treatList["107001"]; }

using Numbers = std::vector<int64_t>;

/// Rowena with round numbers.
struct TroopMessages : RunningGame {
    TroopMessages() { logInWithoutScene(); }

    static void reset() {
        levies().free = rocks().free = 100;
        levies().train = rocks().train = 0;
        state().armyList["107002"].free = 10;
        wounded().dead = 20;
        wounded().heal = 5;
        player().gold = state().resourceInfo.food = 500;
        player().armyPower = 1000;
    }
    /// Levies, rocks, waiting and healing levies, gold, food, the army's power.
    static Numbers numbers() {
        return {levies().free,
                rocks().free,
                wounded().dead,
                wounded().heal,
                player().gold,
                state().resourceInfo.food,
                int64_t(player().armyPower)};
    }
    const Numbers untouched{100, 100, 20, 5, 500, 500, 1000};
};

TEST_F(TroopMessages, CommandsApplyTheirRepliesAndNoRefusal) {
    struct Row {
        std::function<CommandBase*()> make;
        const char *name, *request, *reply, *news;
        Numbers after;
    };
    const Row rows[] = {
        {[] { return new TrainSoldierWithCommand("107001", 10, true); },
         "army.cd",
         R"({"id": "107001", "num": 10, "max": 1})",
         R"({"free": 110, "gold": 470, "food": 100})",
         "msg_collect_soldier_add_power",
         {110, 100, 20, 5, 470, 100, 1008}},
        {[] { return new TrainSoldierWithCommand("107001", 10, false); }, "army.cd", "{}", R"({"free": "", "gold": ""})",
         "msg_quick_troops_harvest", untouched},
        {[] { return new TrainSoldiertimeCommand("107001", "q"); },
         "army.complete",
         R"({"id": "107001", "uuid": "q"})",
         R"({"free": 146})",
         "msg_update_army_data",
         {146, 100, 20, 5, 500, 500, 1000}},
        {[] { return new TrainSoldierAdvanceCommand(true, "107001", "107002", 15); },
         "army.promote",
         R"({"useGold": true, "oldArmyId": "107001", "newArmyId": "107002", "num": 15})",
         R"({"oldSoldierfree": 85, "newSoldierfree": 25})",
         "msg_update_solider",
         {85, 100, 20, 5, 500, 500, 1004}},
        {[] { return new TrainSoldierAdvanceCommand(false, "107001", "107002", 1); }, "army.promote", "{}",
         R"({"newSoldierfree": 1})", "armyNumChange", untouched},
        {[] { return new TrainSoldierCommand("107001", 3); },
         "army.add",
         "{}",
         R"({"gold": 9, "queue": {"type": 8, "qid": 1, "itemObj": {"itemId": 107001}}})",
         "msg_queue_add",
         {100, 100, 20, 5, 9, 500, 1000}},
        {[] { return new ArmyCancelCommand("107001"); },
         "army.cancel",
         "{}",
         R"({"food": 700})",
         "city_resources_update",
         {100, 100, 20, 5, 500, 700, 1000}},
        {[] { return new fireandcomman("army.fire", "107001", 4); },
         "army.fire",
         R"({"num": 4})",
         R"({"id": "107001", "free": 96})",
         "msg_troops_change",
         {96, 100, 20, 5, 500, 500, 1000}},
        {[] { return new fireandcomman("fort.destory", "107411", 4); },
         "fort.destory",
         "{}",
         R"({"id": "107411", "free": 96})",
         "armyNumChange",
         {100, 96, 20, 5, 500, 500, 1000}},
        {[] { return new fireandcomman("hospital.fire", "107001", 4); },
         "hospital.fire",
         "{}",
         R"({"hospital": [{"id": "107001", "dead": 16}]})",
         "armyNumChange",
         {100, 100, 16, 5, 500, 500, 1000}},
        {[] { return new FortStartUseGoldCommand("107411", 4, true); },
         "fort.cd",
         R"({"num": 4, "max": 1})",
         R"({"gold": 3})",
         "city_resources_update",
         {100, 100, 20, 5, 3, 500, 1000}},
        {[] { return new FortEndCommand("107411", "q"); },
         "fort.build.done",
         R"({"uuid": "q"})",
         R"({"free": 104})",
         "msg_quick_troops_harvest",
         {100, 104, 20, 5, 500, 500, 1000}},
        {[] { return new FortCancelCommand("107411"); },
         "fort.cancel",
         "{}",
         R"({"food": 1})",
         "city_resources_update",
         {100, 100, 20, 5, 500, 1, 1000}},
        {[] {
             return new TreatStartCommand({{"107001", 8}}, true);
         },
         "hospital.cure",
         R"({"107001": 8, "isBuyRes": 1})",
         R"({"gold": 490, "food": 0})",
         "go.to.healthing",
         {100, 100, 12, 8, 490, 0, 1000}},
        {[] {
             return new TreatStartUseGoldCommand({{"107001", 8}});
         },
         "hospital.cd",
         R"({"107001": 8})",
         R"({"army": [{"id": "107001", "free": 108}], "hospital": [{"id": "107001", "dead": 12}], "gold": 499, "resource": {"food": 2}})",
         "msg_troops_change",
         {108, 100, 12, 0, 499, 2, 1000}},
        {[] { return new TreatEndCommand("q"); },
         "hospital.cure.done",
         R"({"uuid": "q"})",
         "{}",
         "go.to.healthing",
         {105, 100, 20, 0, 500, 500, 1000}},
        {[] { return new TreatCancelCommand; },
         "hospital.cancel",
         "{}",
         R"({"resource": {"food": 600}})",
         "city_resources_update",
         {100, 100, 25, 0, 500, 600, 1000}},
        {[] { return new BuyCityDefCommand; },
         "buy.citydef",
         "{}",
         R"({"remainGold": 450})",
         "city_resources_update",
         {100, 100, 20, 5, 450, 500, 1000}},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(fmt::format("{} {}", row.name, row.reply));
        reset();
        refuse(row.name, Text::notEnoughGold);
        deliver(row.make());
        EXPECT_EQ(numbers(), untouched);
        answerWith(row.name, row.reply);
        deliver(row.make());
        EXPECT_TRUE(sent.has(row.name, row.request));
        EXPECT_GT(posted.count(row.news), 0);
        EXPECT_EQ(numbers(), row.after);
    }
}

TEST_F(TroopMessages, AFailedCollectionTakesBackOnlyPowerThatWasNotGranted) {
    reset();
    refuse("army.complete", "queue_idle");
    answerWith("army.cd", R"({"free": 200})");
    deliver(new TrainSoldierWithCommand("107001", 100, false));
    deliver(new TrainSoldiertimeCommand("107001", "q"));
    EXPECT_EQ(player().armyPower, 1080);
    player().powerAdded = 30;
    deliver(new TrainSoldiertimeCommand("107001", "q"));
    EXPECT_EQ(player().armyPower, 1050);
}

TEST_F(TroopMessages, SendersHearOfRefusalsByTheirCodes) {
    const std::pair<CommandBase*, int> rows[] = {{new SoldierStrengthenCommand("107001"), 2},
                                                 {new BuyCityDefCommand, 4},
                                                 {new AddDefenseCommand, 4},
                                                 {new UnlockHiddenCityCommand(7), 24}};
    for (auto [command, code] : rows) {
        answerWith(command->getCommand(), R"({"errorCode": "E100001", "cityId": 7})");
        EXPECT_EQ(ask(command)->getErrorCode(), code);
    }
}

TEST_F(TroopMessages, PushesChangeWhatTheyName) {
    const std::tuple<const char*, const char*, Numbers> rows[] = {
        {"army.info",
         R"({"soldiers": ["noise", {"id": "107001", "free": 7}], "fort": [{"id": "107411", "free": 8}]})",
         {7, 8, 20, 5, 500, 500, 1000}},
        {"army.up",
         R"({"army": [{"id": "1", "free": 7}], "fort": [{"id": "107411", "free": 9}]})",
         {100, 9, 20, 5, 500, 500, 1000}},
        {"hospital.receive",
         R"({"hospital": [{"id": "107001", "dead": 60}, {"id": "107301", "dead": 3}]})",
         {100, 100, 60, 5, 500, 500, 1000}},
        {"army.food", R"({"food": 450})", {100, 100, 20, 5, 500, 450, 1000}},
        {"army.food", "{}", untouched},
        {"genInfo.push", R"({"general": ["noise", {"uuid": "general_417", "level": 15, "exp": 2}, {"uuid": "nobody"}]})",
         untouched},
        {"defence.push", R"({"defense": {"general_417": 4}})", untouched},
        {"army.open", R"({"id": "107001", "attack": 3})", {0, 100, 20, 5, 500, 500, 1000}},
        {"fort.open", R"({"id": "107411", "free": 2})", {100, 2, 20, 5, 500, 500, 1000}},
    };
    for (auto& [name, params, after] : rows) {
        reset();
        deliverPush(name, params);
        EXPECT_EQ(numbers(), after) << name << params;
    }
    EXPECT_FALSE(state().armyList.contains("1") || state().generals.contains("nobody") || rocks().isArmy);
    EXPECT_EQ(state().treatList["107301"].dead, 3);
    EXPECT_EQ(state().generals["general_417"].level, 15);
    EXPECT_EQ(state().generals["general_417"].status, 1);
    EXPECT_EQ(troops().m_defenceInfos["general_417"], 4);
    deliverPush("defence.push");
    EXPECT_TRUE(troops().m_autoDefenceInfos.empty());
}

TEST_F(TroopMessages, OnlyThePlayersDragonsAreFedAndSold) {
    dragons().setDragonDataFromServer(
        parseJsonDictionary(R"({"dragon": [{"id": 7, "uuid": "old"}, {"id": 7, "uuid": "new", "level": 3}]})"));
    EXPECT_EQ(state().dragonList[7].level, 3);
    answerWith("dragon.feed", "{}");
    EXPECT_TRUE(dragons().startFeedDragon(7));
    EXPECT_FALSE(dragons().startSellDragon(8));
    pass(0.1f);
    EXPECT_TRUE(sent.has("dragon.feed", R"({"uuid": "new"})"));
    EXPECT_EQ(sent.count("dragon.sell"), 0);
}

}  // namespace
