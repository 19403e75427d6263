/*
 * Alliance commands, help calls and donations run against a test server, and the client's models
 * are then compared with the server's own records. Requests go out through send or the alliance
 * manager, pass and skip move the clock so that answers and timed work arrive, and a change made
 * on the server's records reaches the client with a later answer. Values are copied before the
 * step under test, because the models are held by references that change in place.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/commands/HelpCommands.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/kingdom/News.h"
#include "game/kingdom/RankCommands.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/research/ScienceController.h"
#include "host/java/Class.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/AllianceGame.h"

using namespace engine;

namespace {

using AllianceEconomyTest = AllianceGame;
constexpr int builders = 1101;

TEST_F(AllianceEconomyTest, AlliesShortenTheWorkThatThePlayerAsksHelpFor) {
    logInWithoutScene();
    auto& queue = state().allQueuesInfo.at(builders);
    double end = queue.updateTime, noticeAt = 0;
    java::Class device("org/jor/Qo/Jni");
    // The device is told a delay and not a time, so it is added to the clock at that moment; a
    // later notice for the same queue replaces the earlier one.
    device.method("pushNotification", [&](int id, int seconds, std::string, std::string, std::string) {
        if (id == builders) noticeAt = gameTime() + seconds;
    });
    alliances().callHelp(builders);
    pass(0.2f);
    skip(10);
    EXPECT_FALSE(queue.canHelp);
    // 120 seconds are two steps of the 60 that the later check counts; with an Embassy of level 3
    // the work would end 60 * (4 + 3) = 420 seconds sooner in total.
    EXPECT_EQ(queue.updateTime, end - 120);
    EXPECT_EQ(state().imperialInfo.at(intOf(queue.key)).workEndTime, queue.updateTime);
    EXPECT_EQ(noticeAt, queue.updateTime) << "the device tells him in time";

    skip(300);
    ServerCity city(server);
    EXPECT_EQ(queue.updateTime, end - 60 * (4 + city.levelOf(BuildingType::Embassy)));
    // The server keeps milliseconds, hence the division, and the client's time goes through
    // resetTime before the two are compared.
    EXPECT_EQ(state().resetTime(int64_t(queue.updateTime)), city.queue(queue.uuid)->integer64("updateTime") / 1000);
    EXPECT_EQ(send(new AllianceCallHelpCommand(queue.uuid, queue.type, "")), Refusal::AlreadyDone);
}

// Two calls are open at the start: answering help_1 leaves one, ten minutes bring another, and
// helping with both makes three answers in total for 30 points.
TEST_F(AllianceEconomyTest, ThePlayerHelpsEachCallOnceAndNewOnesCome) {
    logInWithoutScene();
    int64_t honour = ownAlliance().accPoint;
    EXPECT_EQ(send(new AllianceRenderHelpCommand("help_1")), "");
    EXPECT_EQ(send(new AllianceRenderHelpCommand("help_1")), Refusal::NotFound);
    EXPECT_EQ(ownAlliance().helpcount, 1);
    skip(601);
    EXPECT_EQ(ownAlliance().helpcount, 2);
    alliances().sendHelpAllToServer();
    pass(0.2f);
    EXPECT_EQ(ownAlliance().accPoint, honour + 30);
    send(new AllianceShowHelpCommand);
    // The cast to a reference throws if the answer holds no array, so a wrong kind of answer can't
    // pass for an empty list.
    EXPECT_TRUE(dynamic_cast<Array&>(*result->getData()).empty());
    skip(8 * 3600);
    EXPECT_EQ(ownAlliance().helpcount, 8) << "calls have gathered overnight";
}

// The count goes from 0 to 1 with the new call, stays there when help_1 and help_2 are reported
// full, and falls to 0 when the new call is. Posting freshState in between shows that the memory
// of answered calls outlives it.
TEST_F(AllianceEconomyTest, ACallThatThePlayerHasAnsweredIsNotCountedOffAgain) {
    logInWithoutScene();
    auto end = [this](const char* call) {
        deliverPush("push.al.help.update",
                    fmt::format(R"({{"helpId": "{}", "senderId": "7", "nowCount": 9, "maxCount": 9}})", call));
        return ownAlliance().helpcount;
    };
    alliances().sendHelpAllToServer();
    pass(0.2f);
    post(News::freshState);  // as at midnight
    deliverPush("push.al.help.new", R"({"helpId": "new", "senderId": "7"})");
    EXPECT_EQ(end("help_1"), 1);
    post(News::freshState);
    EXPECT_EQ(end("help_2"), 1);
    EXPECT_EQ(end("new"), 0);
    deliverPush("push.al.help.new", R"({"helpId": "another", "senderId": "7"})");
    EXPECT_EQ(end(""), 0) << "a server that doesn't say which is believed";
}

TEST_F(AllianceEconomyTest, HelpThatWasRefusedCanBeTriedAgain) {
    logInWithoutScene();
    refuse("al.helpall", Refusal::NotYet);
    refuse("al.callhelp", Refusal::NotYet);
    alliances().sendHelpAllToServer();
    alliances().callHelp(builders);
    // Read before the answers can arrive: the client counts the help as given at once, and takes
    // it back when the refusals come in pass.
    EXPECT_EQ(ownAlliance().helpcount, 0);
    pass(0.2f);
    EXPECT_EQ(ownAlliance().helpcount, 2);
    EXPECT_TRUE(state().allQueuesInfo.at(builders).canHelp);
}

TEST_F(AllianceEconomyTest, DonationsFillTheStarsOfAResearchWhichThenRaisesABonus) {
    constexpr int commonFields = 750001;
    logInWithoutScene();
    takeRank(server, AllianceRank::Officer);
    auto& research = academy().allianceScienceMap.at(commonFields);
    float bonus = CCCommonUtils::getEffectValueByNum(Effect::FoodOutput);
    double bonusOnServer = bonusOf(server, Effect::FoodOutput);
    EXPECT_EQ(send(new AllScienceResearchCommand(commonFields)), Refusal::NotYet);
    EXPECT_EQ(send(new AllScienceDonateCommand(750007, 1)), Refusal::NotYet) << "its floor is not open";

    // 390 and a gift of 20 make 410, which fits a star that takes 400 and leaves 10 over.
    update(*ownAlliance(server)->dictionary("science")->dictionary(commonFields), *recordOf({{"star", 4}, {"currentPro", 390}}));
    int64_t funds = ownAlliance().alliancepoint;
    EXPECT_EQ(send(new AllScienceDonateCommand(commonFields, 1)), "");
    EXPECT_EQ(ownAlliance().alliancepoint, funds + 20);
    EXPECT_EQ(std::pair(research.star, research.currentPro), std::pair(5, int64_t(10)));
    EXPECT_EQ(research.lowNum, 1000);
    // The bound of 20 keeps a broken limit from looping for ever. The gifts stop when
    // donateAvailable turns false, and AllScienceDonateCDCommand is needed before the next loop
    // can fill the bar.
    for (int given = 0; given < 20 && ownAlliance().donateAvailable; ++given) send(new AllScienceDonateCommand(commonFields, 1));
    EXPECT_EQ(send(new AllScienceDonateCommand(commonFields, 1)), Refusal::NotYet);
    EXPECT_EQ(send(new AllScienceDonateCDCommand), "");
    for (int given = 0; given < 20 && research.currentPro < research.needPro; ++given)
        send(new AllScienceDonateCommand(commonFields, 1));

    EXPECT_EQ(send(new AllScienceResearchCommand(commonFields)), "");
    EXPECT_EQ(academy().findResearchingAlSc(), commonFields);
    skip(50 * 60);
    EXPECT_EQ(research.level, 5);
    EXPECT_EQ(CCCommonUtils::getEffectValueByNum(Effect::FoodOutput), bonus + 2);
    EXPECT_EQ(bonusOf(server, Effect::FoodOutput), bonusOnServer + 2);
}

TEST_F(AllianceEconomyTest, DonationsAreLimitedAndRanked) {
    logInWithoutScene();
    EXPECT_EQ(send(new AllianceDonateCommand(3, AllianceDonateCommand::Gold)), Refusal::NotAllowed);
    for (int left = player().remainNum; left > 0; --left)
        ASSERT_EQ(send(new AllianceDonateCommand(1, AllianceDonateCommand::Gold)), "");
    EXPECT_EQ(send(new AllianceDonateCommand(1, AllianceDonateCommand::Gold)), Refusal::LimitReached);
    EXPECT_EQ(ownAlliance().alliancepoint, 42300 + 1500);

    send(new AllianceDonateTodayCommand);
    EXPECT_EQ(posted.count(News::todaysDonorsRanked), 1);
    auto& first = *state().donateRankToday.at(0);
    EXPECT_EQ(std::pair(first.name, first.donation), std::pair(std::string("Rowena"), int64_t(1500)));
}

}  // namespace
