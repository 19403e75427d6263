/*
 * Checks VIP levels, benefits and pages against the "vip" table, the practice server and the drawn
 * screen. The VipTest cases call VipUtil and the controllers directly, while the VipStory cases
 * open VipDetailView and read the texts on it. Two tests change rows of the table and put them
 * back at their end, so those last lines must be reached whatever the checks find.
 */
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/Bonuses.h"
#include "game/common/VipUtil.h"
#include "game/items/ToolController.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/store/vip/VipDetailView.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/popups/PopupViewController.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Story.h"

using namespace engine;
using testing::Contains;

namespace {

struct VipTest : RunningGame {};

TEST_F(VipTest, LevelsFollowTheRowsThatExist) {
    auto& rows = *groupFor("vip");
    // The Ref keeps the row alive while it is out of the table, so that the same object can go
    // back in.
    Ref<Object> fifth = rows.object(7004);
    rows.remove(7004);
    // Without row 7004 the levels keep their own numbers: 2,000 points stay at 4, and 5,000 give 6
    // rather than 5. Fewer than 0 points give level 0.
    for (auto [points, level] : {std::pair{-1, 0}, {0, 1}, {99, 1}, {100, 2}, {2000, 4}, {5000, 6}, {999'999, 10}})
        EXPECT_EQ(VipUtil::getVipLevel(points), level) << points;
    // EXPECT lets the test run on after a mismatch, so this line still restores the table; an
    // ASSERT above it could leave the row missing for other tests.
    rows.set(7004, fifth.get());
}

TEST_F(VipTest, BenefitsReadAsPlayersExpect) {
    EXPECT_EQ(VipUtil::getTypeValStr("speedup", 30), "30 min");
    EXPECT_EQ(VipUtil::getTypeValStr("attack", 5), "+5%");
    EXPECT_EQ(VipUtil::getTypeValStr("troop", 5000), "+5,000");
    EXPECT_EQ(VipUtil::getPic("march"), "skill2_650000.png");
    EXPECT_EQ(textFor(VipUtil::getTypeName("march")), "March speed");
    EXPECT_EQ(VipUtil::getVipItemValueByKey("400000", "time"), 0);
}

TEST_F(VipTest, PointsRaiseTheLevelAndTimeKeepsItsBenefits) {
    constexpr int thousandPoints = 200363, oneHour = 200370, giftOfLevel4 = 200502, foodOutput = 53;
    // The server must own the item before the log-in, whose data bring it to the game.
    ServerCity(server).addItem(thousandPoints, 1);
    logInWithoutScene();
    float bonus = CCCommonUtils::getEffectValueByNum(foodOutput);
    double bonusThere = bonusOf(server, foodOutput);
    auto end = player().vipEndTime;
    tools().useTool(thousandPoints);
    tools().useTool(oneHour, 2);
    pass(0.1f);
    EXPECT_EQ(player().vipLevel, 4);
    // Two items of an hour each add 2 × 3600 = 7200 seconds to the end that stood before.
    EXPECT_EQ(player().vipEndTime, end + 7200);
    EXPECT_EQ(CCCommonUtils::getEffectValueByNum(foodOutput), bonus + 5);
    EXPECT_EQ(bonusOf(server, foodOutput), bonusThere + 5);
    EXPECT_EQ(countOf(giftOfLevel4), 1);
    EXPECT_EQ(VipUtil::getCurVipValueByKey("speedup"), 9);
    EXPECT_FALSE(VipUtil::showVIPActiveView());

    // One day passes and adds 30 points for the unbroken row of days; the five days skipped next
    // break it, so only 10 follow, from 1450 to 1460. By then the VIP time is over and its
    // benefits read 0.
    skip(86400);
    EXPECT_EQ(player().score, 1420 + 30) << "for another day in a row";
    skip(5 * 86400);
    EXPECT_EQ(player().score, 1450 + 10);
    EXPECT_EQ(VipUtil::getCurVipValueByKey("speedup"), 0);
    // The order of these two calls matters: once the time has run out the first answers true, and
    // asking again gives false.
    EXPECT_TRUE(VipUtil::showVIPActiveView());
    EXPECT_FALSE(VipUtil::showVIPActiveView());
}

struct VipStory : Story {};

TEST_F(VipStory, AChestTellsWhatItsLevelBrings) {
    constexpr int speedUp = 200204, chest = 200502;
    open(VipDetailView::create());
    tapAndWait(textFor(Text::lookAtVipGift));
    EXPECT_THAT(screen(), testing::IsSupersetOf({toolOf(speedUp).getName(), std::string("×2"), toolOf(chest).getName()}));
}

TEST_F(VipStory, ALevelThatANewDayBringsIsSeenAndTold) {
    auto& vip = *server.player()->dictionary("vip");
    // Ten points short of the bound at 800: the 30 points of a new day lead to 820, which is level
    // 4 with 2,000 as its next bound.
    vip.set("score", 790);
    fetchState();
    open(VipDetailView::create());
    EXPECT_THAT(screen(), Contains("790/800"));
    skip(86400);
    pass(1);
    EXPECT_THAT(screen(), Contains("820/2,000"));
    EXPECT_EQ(player().vipLevel, 4);
    EXPECT_TRUE(MailStore::firstMail([](auto& mail) { return mail.title == textFor("mail_vip_title"); }));
    popups().removeAllPopupView();
    pass(1);
    EXPECT_THAT(screen(), Contains(VipUtil::getVipName(4)));
}

TEST_F(VipStory, ItsPageTellsTheMinutesThatAreFreeAtWork) {
    open(VipDetailView::create());
    EXPECT_THAT(screen(), Contains(fmt::format("{} min", state().freeSpdT / 60)));
}

TEST_F(VipTest, ADamagedTableMakesNoEndlessBenefit) {
    logInWithoutScene();
    auto* row = groupFor("vip")->dictionary(7002);
    // The benefit is told in minutes but freeSpdT counts seconds, and INT_MAX minutes in seconds
    // do not fit into a 32-bit int. The free time must still come out positive, and the page must
    // open and draw with this row.
    row->set("speedup", INT_MAX);
    city().checkFreeTime(true);
    EXPECT_GT(state().freeSpdT, 0);
    enterScene(SceneController::City);
    openFullView(VipDetailView::create());
    pass(0.1f);
    row->set("speedup", 8);
}

}  // namespace
