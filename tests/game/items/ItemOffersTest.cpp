/*
 * Plays the screens that offer items, from speed-ups and resources to stamina and shields, in a
 * running story. A typical test sets what the player holds, opens a screen, taps what it finds by
 * text or picture, and then looks at the screen, the commands sent and the state left behind.
 * Client and practice server keep their own copies of the player, so some tests set a value on
 * both. Time is moved by hand, and `server.delay` holds answers back to show what happens in
 * between.
 */
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/items/ItemId.h"
#include "game/items/News.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/items/use/UseCKFSkillView.h"
#include "game/items/use/UseResToolView.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Items.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::Not;

namespace {

struct ItemOffersTest : Story {
    // A building must be under way, because the search result is used directly. The reference lets
    // a test move the end of the work.
    static QueueInfo& construction() {
        auto isAtWork = [](auto& entry) { return entry.second.isBuilding() && !entry.second.key.empty(); };
        return std::ranges::find_if(state().allQueuesInfo, isAtWork)->second;
    }
    // Finds the new march by its type, so former scouts should be home before the next are sent;
    // the loops that call this skip a minute at the end of a round. The reference lets a test
    // watch the state and end time change as the story goes on.
    static MarchInfo& sendScouts() {
        constexpr int strangersCamp = 775211;
        (new WorldMarchCommand({.point = strangersCamp, .type = MethodScout}))->sendAndRelease();
        settle();
        return std::ranges::find(world().marches, MethodScout, [](auto& entry) { return entry.second.marchType; })->second;
    }
};

TEST_F(ItemOffersTest, OnlyTheFirstItemThatEndsAWaitIsForSale) {
    // With none in stock, the screen has to pick what to sell. 200 seconds are left: 200202 lasts
    // 300 and ends the wait, so the longer 200203 isn't shown.
    for (int id = 200201; id <= 200207; ++id) toolOf(id).setCNT(0);
    construction().updateTime = double(gameTime() + 200);
    open(UseCDToolView::create(construction().key, construction().qid));

    EXPECT_THAT(screen(), Contains(textFor(Text::freeSpeedUp)));
    EXPECT_THAT(screen(), Contains(toolOf(200202).getName())) << "five minutes";
    EXPECT_THAT(screen(), Not(Contains(toolOf(200203).getName())));

    // `updateTime` is when the work ends, so the wait is over now and the screen has to close by
    // itself.
    construction().updateTime = double(gameTime());
    pass(1.5f);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(ItemOffersTest, WhatHastensAllWorkIsNoHelpToMarchesAndTheVipTime) {
    constexpr int forAll = 200201, forMarches = 200211, forResearch = 200241, forVip = 200370;
    // The first pair is spelled out to give the list its type, and the plus turns its kind into a
    // plain integer, so that the other rows can be bare braces.
    for (auto [kind, fitting] : {std::pair(+SpeedUp::Research, std::vector{forAll, forResearch}),
                                 {SpeedUp::Training, {forAll}},
                                 {SpeedUp::Marches, {forMarches}},
                                 {SpeedUp::VipTime, {forVip}}}) {
        for (int item : {forAll, forMarches, forResearch, forVip})
            EXPECT_EQ(SpeedUp::fits(toolOf(item), kind), std::ranges::count(fitting, item) == 1) << item << " for " << kind;
    }
}

TEST_F(ItemOffersTest, SpeedUpsForTheSameStandInTheOrderOfTheirLength) {
    std::map<int, int64_t> longest;  // so far, by what they are for
    for (int id : tools().m_typeTools[ToolType::SpeedUp]) {
        auto& item = toolOf(id);
        // A kind not met before starts at 0 in the map, so its first item must last longer than
        // nothing. Two items of equal length fail too.
        EXPECT_GT(item.getSpeedUpSeconds(), longest[item.type2]) << item.getName();
        longest[item.type2] = item.getSpeedUpSeconds();
    }
}

TEST_F(ItemOffersTest, ARefusedSpeedUpGivesTheItemBackAndBuysNothing) {
    toolOf(200211).setCNT(2);
    toolOf(200212).setCNT(0);
    auto now = double(gameTime());
    // No march is called "gone", so the server refuses. The times are passed in because there is
    // no march to take them from either.
    open(UseCDToolView::create("gone", UseCDToolView::March, UseCDToolView::Times{now, now + 600}));
    tapAndWait(textFor(Text::useItem));

    EXPECT_TRUE(sent.has("world.march.spd", R"({"uuid": "gone"})"));
    EXPECT_EQ(countOf(200211), 2);
    EXPECT_EQ(sent.count("item.buy"), 0);
}

TEST_F(ItemOffersTest, OnlyTheArrivalOfTheMarchItselfEndsItsWait) {
    auto now = double(gameTime());
    open(UseCDToolView::create("ours", UseCDToolView::March, UseCDToolView::Times{now, now + 600}));
    auto arrivalOf = [](const char* march) {
        auto justNow = int64_t(mapTime());
        post(News::rallyHastened, recordOf({{"uuid", march}, {"et", justNow}}));
        pass(1.5f);
    };
    // The foreign march goes first, since the screen is gone once its own march has arrived.
    arrivalOf("theirs");
    EXPECT_TRUE(isAnyViewOpen());
    arrivalOf("ours");
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(ItemOffersTest, WhatIsMissingIsBoughtAndUsed) {
    constexpr int smallBox = ItemId::MaterialBox, material = 201010;
    auto gold = player().gold;
    int had = countOf(material);
    open(UseToolView::create("use.mate.box"));
    tapAndWait(textFor(Text::buyAndUse));

    EXPECT_EQ(player().gold, gold - int(toolOf(smallBox).price));
    EXPECT_EQ(countOf(smallBox), 0);
    EXPECT_EQ(countOf(material), had + 3);
}

TEST_F(ItemOffersTest, NoMoreDraughtsAreDrunkThanThereIsRoomForAndWhatIsLostIsSaidBefore) {
    ServerCity city(server);
    // The client takes over the server's total, so that both count from the same number when the
    // draughts are used.
    toolOf(ItemId::Stamina).setCNT(city.addItem(ItemId::Stamina, 3).integer("count"));
    auto& stamina = world().stamina;
    server.player()->dictionary("world")->set("stamina", stamina = 20);
    open(UseResToolView::create(ResourceItem::Stamina));
    tapAndWait(textFor(Text::useItem));
    tapAndWait(textFor(Text::useItem));
    // A draught gives 50: two on top of 20 make 120, and 20 of that would be lost above the limit
    // of 100. No use is sent before the player confirms.
    EXPECT_THAT(screen(), Contains(textFor(Text::askToLoseStamina, "100", "20")));
    EXPECT_EQ(sent.count("item.use"), 0);

    tapAndWait("Confirm");
    EXPECT_EQ(countOf(ItemId::Stamina), 3) << "two of five fill her up";
    EXPECT_EQ(stamina, state().worldConfig.monsterCount);
    EXPECT_THAT(screen(), Contains("Received 80 Stamina"));
}

TEST_F(ItemOffersTest, WhatADraughtWouldWasteIsSaidWithItsPrice) {
    toolOf(ItemId::Stamina).setCNT(0);
    // One draught on top of 60 makes 110, so 10 would be lost.
    server.player()->dictionary("world")->set("stamina", world().stamina = 60);
    auto gold = player().gold;
    open(UseResToolView::create(ResourceItem::Stamina));
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_THAT(screen(), Contains(textFor(Text::askToLoseStamina, "100", "10")));
    EXPECT_EQ(player().gold, gold);

    // The same words now stand on the question itself; accepting it buys at once, with no further
    // question.
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_FALSE(front<YesNoDialog>());
    EXPECT_LT(player().gold, gold);
    EXPECT_EQ(world().stamina, 100);
}

TEST_F(ItemOffersTest, WhatHeHasPaidForIsUsedWhereverHeIsByThen) {
    constexpr int wood = 200401;
    constexpr float underTheWheel = 1, afterIt = WaitInterface::longestOverScreen + 1;
    for (float patience : {underTheWheel, afterIt}) {
        toolOf(wood).setCNT(0);
        sent.clear();
        open(UseResToolView::create(Resource::Wood));
        tapAndWait(textFor(Text::buyAndUse));
        // The answer is due a second after Back is pressed. After 1 second the wait still covers
        // the screen and Back leaves the view open; past `longestOverScreen` Back closes it. The
        // item must be used once in both cases.
        server.delay = patience + 1;
        tapText(textFor(Text::buyAndUse));
        hurry(patience);
        press(engine::Key::Back);
        hurry(1);
        EXPECT_EQ(isAnyViewOpen(), patience == underTheWheel);
        server.delay = 0;
        hurry(2);
        EXPECT_EQ(sent.count("item.use"), 1) << "after " << patience << " s";
        popups().removeAllPopupView();
    }
}

TEST_F(ItemOffersTest, ASpeedUpForTheWayOutIsNotSpentOnTheWayHome) {
    constexpr int spurs = 200211;
    giveItem(server, spurs, 9);
    for (float momentOfSecond : {0.2f, 0.5f, 0.8f}) {  // the list looks at the time once a second
        auto& scouts = sendScouts();
        int had = countOf(spurs);
        auto* view = open(UseCDToolView::create(scouts.uuid, UseCDToolView::March));
        // Keeps the place rather than the button, because the second tap must land there even if
        // the list has changed meanwhile.
        auto useButton = middleOf(firstOf<engine::ControlButton>(view));
        pass(momentOfSecond);
        tap(useButton);
        ASSERT_TRUE(passUntil([&] { return scouts.stateType == MarchState::Returning; }));
        // So soon after the turn the screen may not have looked at the time yet; a tap in that gap
        // must not spend a second item.
        pass(0.2f);
        tap(useButton);
        pass(1);
        EXPECT_FALSE(isAnyViewOpen());
        EXPECT_EQ(countOf(spurs), had - 1);
        popups().removeAllPopupView();
        skip(60);
    }
}

TEST_F(ItemOffersTest, NoSpeedUpIsSoldForAMarchThatHasArrived) {
    auto gold = player().gold;
    for (int id : {200211, 200212}) toolOf(id).setCNT(0);
    for (bool isInWarRoom : {false, true}) {
        auto& scouts = sendScouts();
        auto now = double(gameTime());
        std::optional<UseCDToolView::Times> times;
        if (isInWarRoom) times = {now, now + 600};  // to a rally that is called off
        // Without times the screen goes by the march. With them it is told of 600 seconds, yet it
        // has to close when the scouts turn back.
        open(UseCDToolView::create(scouts.uuid, UseCDToolView::March, times));
        tapAndWait(textFor(Text::buyAndUse));
        ASSERT_TRUE(front<YesNoDialog>());
        // The question about the price is still open when the march arrives, and must go together
        // with the screen beneath it.
        skip(secondsUntil(scouts.endTime));
        pass(1);
        EXPECT_EQ(scouts.stateType, MarchState::Returning);
        EXPECT_FALSE(isAnyViewOpen());
        EXPECT_EQ(player().gold, gold);
        skip(60);
    }
}

TEST_F(ItemOffersTest, ARestedLordBuysNoStamina) {
    toolOf(ItemId::Stamina).setCNT(0);
    world().stamina = state().worldConfig.monsterCount;
    open(UseResToolView::create(ResourceItem::Stamina));
    tapAndWait(textFor(Text::buyAndUse));

    EXPECT_FALSE(front<YesNoDialog>()) << "the price is asked for nothing";
    EXPECT_THAT(screen(), Contains(textFor(Text::staminaIsFull)));
}

TEST_F(ItemOffersTest, AScreenOfStaminaThatShowsAResourceIsCalledSo) {
    auto* view = UseResToolView::create(ResourceItem::Stamina);
    open(view);
    EXPECT_THAT(screen(), Contains(textFor(Text::resourceItemStamina)));
    tapPicture("ui_stone.png");
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::resourcesTitle)));
}

TEST_F(ItemOffersTest, AnArmyThatHasComeHomeIsOfferedNoOrders) {
    openAsPopup(UseCKFSkillView::create());
    post(News::fightSkillTapped, engine::boxed(std::string("610003")));
    EXPECT_THAT(screen(), Contains(textFor(Text::tileRecall)));
    // After a day the army is home while the screen is still open; its orders must vanish without
    // another tap.
    skip(24 * 3600);
    hurry(2);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::tileRecall))));
}

TEST_F(ItemOffersTest, WinPointsBuyProtection) {
    // Set on both sides, as the server takes the points and the client shows what is left. The
    // protection uses up the whole 300.
    server.player()->dictionary("assets")->set("winPoint", player().winPoint = 300);
    server.player()->dictionary("world")->array("m")->clear();
    openAsPopup(UseCKFSkillView::create());
    tapPicture("item_200601.png");
    pass(0.5f);
    tapAndWait(textFor(Text::confirm));

    EXPECT_EQ(player().winPoint, 0);
    EXPECT_GT(player().protectEndTime, 0);
}

TEST_F(ItemOffersTest, NothingIsOfferedInPlaceOfMissingWinPointsThatIsMissingToo) {
    player().winPoint = 0;
    toolOf(200601).setCNT(0);
    openAsPopup(UseCKFSkillView::create());
    tapPicture("item_200601.png");
    pass(0.5f);
    EXPECT_FALSE(front<YesNoDialog>());
}

TEST_F(ItemOffersTest, OneShieldIsUsedUpHoweverSlowTheAnswer) {
    player().winPoint = 0;
    server.player()->dictionary("world")->array("m")->clear();
    openAsPopup(UseCKFSkillView::create());
    // Slow enough for a second round of taps to come before the first answer. The question may or
    // may not appear again, hence the `if` in the loop; what counts is that one use is sent.
    server.delay = 9;
    for (int tap = 0; tap < 2; ++tap) {
        tapPicture("item_200601.png");
        pass(0.5f);
        if (front<YesNoDialog>()) tapAndWait(textFor(Text::confirm));
    }
    EXPECT_EQ(sent.count("item.use"), 1);
}

}  // namespace
