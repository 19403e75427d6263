/*
 * Checks the rules of research beneath the screens by calling the controller and sending commands
 * directly. The ResearchStory tests let the practice server work out the results, with settle
 * called after a request before its effects are read. The ResearchMessages tests log in and then
 * feed in prepared answers, either through a command or straight into the handler, to pin down how
 * single fields are taken over. Bonuses are mostly compared with a value noted beforehand, and the
 * research queue is shared, so one work must end or be cancelled before the next begins.
 */
#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/LocalController.h"
#include "game/battle/RoleConfig.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/Research.h"
#include "game/texts/Dialogs.h"
#include "game/troops/ArmyController.h"
#include "game/troops/HospitalCommands.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/buildings/Queues.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using CCCommonUtils::getEffectValueByNum;

namespace {

constexpr int farming = 700100, storage = 700400, masonry = 703100, steelWeapons = 702500;

// Needs an id that the controller knows. Tests that expect an unknown one call findScience
// themselves and check the pointer.
ScienceItemInfo& research(int id) { return *academy().findScience(id); }

using ResearchStory = Agreeing<RunningGame>;

TEST_F(ResearchStory, ALevelComesByTimeByItemsOrByGold) {
    constexpr auto hourItem = "200204";
    logInWithoutScene();
    // At log-in storage is already being researched, and its record and its queue must name the
    // same end.
    EXPECT_EQ(research(storage).cd, queueOf(QueueType::Research).updateTime);
    int work = intOf(queueOf(QueueType::Research).key);
    // Both bonuses are noted before anything finishes, so the checks below measure the gain of a
    // level and not a total that depends on the player.
    float capacity = getEffectValueByNum(Effect::StoreCapacity), harvest = getEffectValueByNum(Effect::FoodOutput);
    for (int hour = 0; hour < 2; ++hour) {
        EXPECT_TRUE(academy().costCD(work, hourItem));
        settle();
    }
    EXPECT_EQ(academy().getScienceLevel(storage), 2);
    EXPECT_EQ(getEffectValueByNum(Effect::StoreCapacity), capacity + 3);
    // The two items have used up the remaining time, so a third must be turned down and not spent
    // on finished work.
    EXPECT_FALSE(academy().costCD(work, hourItem)) << "it is done";

    // The second argument is the gold offered for missing resources. With 0 the research starts
    // only if the stock suffices.
    academy().startResearchScience(farming, 0);
    settle();
    EXPECT_NEAR(secondsLeft(QueueType::Research), academy().getResearchTime(research(farming)), 1);
    auto power = player().sciencePower;
    skip(secondsLeft(QueueType::Research));
    settle();
    EXPECT_TRUE(posted.has(News::researchEnded, "700100"));
    EXPECT_EQ(getEffectValueByNum(Effect::FoodOutput), harvest + 2);
    EXPECT_GT(player().sciencePower, power);
    academy().startDirResearchScience(farming);
    settle();
    EXPECT_EQ(academy().getScienceLevel(farming), 7) << "the academy is too small for more";
}

TEST_F(ResearchStory, WhatHasEndedMeanwhileIsToldAtLogIn) {
    logInWithoutScene();
    restartApp(*this, 8 * 3600);
    logIn();
    auto& studied = research(storage);
    std::set<std::string> read;
    // Messages come and go, so the texts are gathered over 20 looks 0.4 seconds apart, about 8
    // seconds in all. The set absorbs those seen more than once.
    for (int i = 0; i < 20; ++i) {
        pass(0.4f);
        for (auto& text : textsOn(Director::shared().getRunningScene())) read.insert(text);
    }
    // Other texts of the scene are gathered too, hence a superset and not an exact match.
    EXPECT_THAT(read,
                testing::IsSupersetOf({textFor(Text::researchReachedLevel, studied.getName(), std::to_string(studied.level)),
                                       textFor(Text::woundedAreWell)}));
}

TEST_F(ResearchStory, WorkWhoseEndIsRefusedEndsLater) {
    logInWithoutScene();
    constexpr auto refusal = "refusal_not_yet";
    // Both commands that report finished work are refused, so neither research nor healing can be
    // completed by the server.
    for (auto* command : {"science.upgrade", "hospital.cure.done"}) refuse(command, refusal);
    int level = academy().getScienceLevel(storage);
    // The longer of the two times is skipped, so that both works have run out before their refused
    // ends are looked at.
    skip(std::max(secondsLeft(QueueType::Research), secondsLeft(QueueType::Healing)));
    pass(1.2f);
    EXPECT_GE(sent.count("login.init"), 1) << "the game asks how things are";
    EXPECT_EQ(academy().getScienceLevel(storage), level);
}

TEST_F(ResearchStory, TheNextWorkIsOfferedWhenTheServerTakesIt) {
    auto& work = *server.player()->array("queue");
    for (auto& queue : recordsIn(work)) {
        // Idle queues have no end and stay untouched. For the others the milliseconds become 900:
        // 5000123 is cut to 5000000 and set to 5000900. A game counting in whole seconds could
        // then take the work for finished 0.9 seconds before the server does.
        int64_t end = queue->integer64("updateTime");
        if (end > 0) queue->set("updateTime", end / 1000 * 1000 + 900);
    }
    logInWithoutScene();
    for (int type : {QueueType::Research, QueueType::Healing}) {
        SCOPED_TRACE(type);
        // Stops two seconds early, so that the moment at which the queue becomes free is reached
        // in small steps and not jumped over.
        skip(secondsLeft(type) - 2);
        ASSERT_TRUE(passUntil([=] { return queues().findFree(type, 1); }));
        if (type == QueueType::Research) academy().startResearchScience(farming, 0);
        else deliver(new TreatStartCommand({{"107001", 1}}, true));
        // The new work is requested as soon as the game offers the queue. Time left afterwards
        // proves that the server accepted it.
        settle();
        EXPECT_GT(secondsLeft(type), 0);
    }
}

TEST_F(ResearchStory, GoldPaysForTimeAndForWhatIsMissing) {
    stock(server, 100);
    logInWithoutScene();
    // The price is read first, because it covers the missing wood and food only as long as the
    // level has not been bought.
    auto gold = player().gold - academy().getInstantGold(research(masonry));
    EXPECT_EQ(academy().getMissingResources(research(masonry)),
              (std::map<int, int64_t>{{Resource::Wood, 200}, {Resource::Food, 200}}));
    academy().startDirResearchScience(masonry);
    settle();
    EXPECT_EQ(player().gold, gold);
    EXPECT_EQ(state().cityDefValue, 2200);
    // The wall's value is worked out on both sides, so the server's copy has to match the game's.
    EXPECT_EQ(server.player()->dictionary("world")->integer("cityDefValue"), 2200);

    // Storage still occupies the research queue. Cancelling it frees the queue, and a cd of 0
    // marks a research that is not running.
    queues().startCancelQueue(queueOf(QueueType::Research).qid);
    settle();
    EXPECT_EQ(research(storage).cd, 0);
    academy().startResearchScience(farming, 0);
    settle();
    EXPECT_EQ(research(farming).cd, 0) << "without the resources";
    // The same request as before passes once the gold offered equals the worth of what is missing.
    academy().startResearchScience(farming, academy().getGoldForMissing(research(farming)));
    settle();
    EXPECT_GT(research(farming).cd, 0);
}

TEST_F(ResearchStory, ResearchOpensSoldiersOnceItsOwnWayIsOpen) {
    own(server, BuildingType::Research, 10, 13);
    logInWithoutScene();
    // The research that leads here, 702400, is still too low, so paying must not bring the
    // soldiers.
    academy().startDirResearchScience(steelWeapons);
    settle();
    EXPECT_FALSE(ArmyController::findSoldiers("107015"));
    // The inner assignment sets the game's level and hands the 3 on to the server's record, so
    // both sides see the condition met.
    findRecord(*server.player()->array("science"), "itemId", 702400)->set("level", research(702400).level = 3);
    academy().startDirResearchScience(steelWeapons);
    settle();
    ASSERT_TRUE(ArmyController::findSoldiers("107015"));
    EXPECT_EQ(ArmyController::findSoldiers("107015")->getName(), "Steel Guard");
    EXPECT_TRUE(RoleConfig::shareConfig()->getDesigner(107015)) << "a replay shows them";
}

struct ResearchMessages : RunningGame {
    ResearchMessages() { logInWithoutScene(); }
};

TEST_F(ResearchMessages, ALevelRaisesEachEffectByTheFirstValue) {
    research(masonry).para2 = "3|4";
    // The first value rises from 3 to 5, so both effects gain 2. Pairing the second effect with
    // the second value, 4 to 7, would give 3.
    academy().retFinishScience(json(R"({"itemId": 703100, "level": 2, "para1": "30|31", "para2": "5|7"})"));
    EXPECT_EQ(state().scienceEffect[30], 2);
    EXPECT_EQ(state().scienceEffect[31], 2);

    state().cityDefValue = 2050;
    // The value goes from 5 to 105. Added in full, that rise of 100 would lift 2050 to 2150, so
    // the result shows the limit at work.
    academy().retFinishScience(json(R"({"itemId": 703100, "para1": "125", "para2": "105"})"));
    EXPECT_EQ(state().cityDefValue, 2100) << "the most that the wall can have";

    auto wood = state().resourceInfo.wood;
    // An answer about an unknown id must not create a record, and wood, which it does not mention,
    // must keep its amount.
    academy().retDirResearchScience(json(R"({"itemId": 4, "resource": {"food": 1}})"));
    EXPECT_EQ(state().resourceInfo.wood, wood);
    EXPECT_FALSE(academy().findScience(4));
}

TEST_F(ResearchMessages, TheTreeIsFetchedAndTheRestOfATimeBought) {
    // The alliance's list is empty but present, and its news must be posted all the same, which
    // makes the sum 2.
    answerWith("science.data.init", R"({"science": [{"itemId": 700100, "level": 9}], "allianceScience": []})");
    deliver(new ScienceDataInitCommand);
    EXPECT_EQ(academy().getScienceLevel(farming), 9);
    EXPECT_EQ(posted.count(News::researchRead) + posted.count(News::allianceResearchRead), 2);

    // GOLD is the new balance and not a difference, so the player ends with 12. The answer names
    // no end time, yet the research must stop running.
    answerWith("science.cd.clear", R"({"itemId": 700400, "GOLD": 12, "effect": "53", "value": 40})");
    deliver(new ScienceInstantFinishCommand(storage));
    EXPECT_EQ(player().gold, 12);
    EXPECT_EQ(state().scienceEffect[53], 40);
    EXPECT_EQ(research(storage).cd, 0);
}

TEST_F(ResearchMessages, TheAlliancesBonusesCountOnce) {
    academy().onQuitAlliance();
    EXPECT_EQ(academy().getTotalAllScPoints(), 0);
    // The entry with scienceId 1 is there to be ignored: its level 9 must not show up in the
    // points.
    auto* levels =
        json(R"({"all": [{"scienceId": 750001, "level": 1, "para1": "53;50", "para2": 2}, {"scienceId": 1, "level": 9}]})")
            ->array("all");
    academy().initAllianceScienceData(levels);
    // Reading the same list again must not add its bonuses a second time. The update to level 2
    // likewise replaces 2 by 5 instead of making 7.
    academy().initAllianceScienceData(levels);
    academy().pushUpdateAllInfo(json(R"({"scienceId": 750001, "level": 2, "para1": "53;50", "para2": 5})"));
    academy().pushUpdateAllInfo(json(R"({"scienceId": 750003, "level": 1, "para1": "68", "para2": 1})"));
    EXPECT_EQ(academy().allianceEffectMap, (std::map<int, float>{{50, 5}, {53, 5}, {68, 1}}));
    // Level 2 of 750001 and level 1 of 750003 make 3 points.
    EXPECT_EQ(academy().getTotalAllScPoints(), 3);

    // One alliance research with an end still ahead blocks the start of another.
    academy().allianceScienceMap[750003].finishTime = gameTime() + 60;
    EXPECT_FALSE(academy().startResearchAllSc(750001));
}

TEST_F(ResearchMessages, ADonationRenewsTheOptionsAndOnlyGoldEndsThePause) {
    auto& alliance = ownAlliance();
    // Gives a second research an option, so that the later check for -1 can show that donating to
    // 750001 withdraws it.
    academy().endDonateRefresh(json(R"({"scienceId": 750002, "lowRes": 3, "lowNum": 50})"));
    answerWith("al.science.donate", R"({"scienceId": 750001, "currentPro": 130, "accPoint": 77, "donateAvailable": 0,
        "donateCDTime": 5000000000000, "options": {"lowRes": 0, "lowNum": 200}})");
    academy().startDonate(750001, 1);
    pass(0.1f);
    EXPECT_EQ(academy().allianceScienceMap[750001].lowNum, 200);
    EXPECT_EQ(academy().allianceScienceMap[750001].currentPro, 130);
    EXPECT_EQ(academy().allianceScienceMap[750002].lowRes, -1);
    EXPECT_EQ(alliance.accPoint, 77);

    // Cleared so that the count below covers the refused attempt alone. Even a refusal must be
    // announced, while the pause stays as it was.
    posted.clear();
    refuse("al.science.donate.cd", Text::notEnoughGold);
    academy().costCDDonate();
    pass(0.1f);
    EXPECT_EQ(posted.count(News::researchDonationAnswered), 1);
    // The server sends milliseconds and the game keeps seconds, so 5000000000000 becomes
    // 5000000000.
    EXPECT_EQ(alliance.donateCDTime, 5'000'000'000);
    answerWith("al.science.donate.cd", R"({"gold": 5})");
    academy().costCDDonate();
    pass(0.1f);
    EXPECT_EQ(alliance.donateCDTime, 0);
    EXPECT_EQ(alliance.donateAvailable, 1);
}

TEST_F(ResearchMessages, ADonationAfterAPauseBringsNoNewOneByItself) {
    ownAlliance().donateAvailable = 0;
    // The pause ended a second ago, so donating is possible again although donateAvailable is
    // still 0.
    ownAlliance().donateCDTime = gameTime() - 1;
    EXPECT_FALSE(AllianceSciences::mustPause());
    // The answer has an end far ahead but no donateAvailable. That time by itself must not start a
    // new pause.
    answerWith("al.science.donate", R"({"scienceId": 750001, "donateCDTime": 5000000000000})");
    academy().startDonate(750001, 1);
    pass(0.1f);
    EXPECT_FALSE(AllianceSciences::mustPause());
}

}  // namespace
