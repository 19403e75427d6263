/*
 * Plays the event screens as a player would: a test opens a view, taps texts or pictures, lets
 * time run and compares the screen with the state held by the game and by the server object. The
 * fixture stands on a running story and adds a way to set gold on both sides and to open the
 * exchange with its tokens in hand. Server answers are steered by command name, through refusals,
 * canned replies, handlers or a held line, and this has to be arranged before the tap that sends
 * the command. Long spans are skipped and short ones run through, so that animations and the
 * views' own refreshing get their turn.
 */
#include "engine/draw/SpriteFrame.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/Strings.h"
#include "game/base/text/TimeTexts.h"
#include "game/channel/News.h"
#include "game/events/ActivityCommands.h"
#include "game/events/ActivityController.h"
#include "game/events/commands/MineCommands.h"
#include "game/events/exchange/ActivityExcNewCell.h"
#include "game/events/exchange/ActivityExcNewView.h"
#include "game/events/kingdoms/CrossServiceTargetView.h"
#include "game/events/kingdoms/CSAWorldBtn.h"
#include "game/events/lottery/LotteryAct2View.h"
#include "game/events/lottery/LotteryActView.h"
#include "game/events/lottery/LotteryDraws.h"
#include "game/events/LotteryController.h"
#include "game/events/PortActController.h"
#include "game/events/score/ActivityBeginView.h"
#include "game/events/score/ScoreStanding.h"
#include "game/events/SocialController.h"
#include "game/events/views/ActivityHistoryView.h"
#include "game/events/views/ActivityListView.h"
#include "game/events/views/ActivityRwdView.h"
#include "game/events/views/BaoZangView.h"
#include "game/events/views/MineFriendsView.h"
#include "game/hud/UIComponent.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/java/Device.h"
#include "host/java/SocialNetworks.h"
#include "host/server/Delivery.h"
#include "host/server/player/Deeds.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::AnyOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// Each target is worth 33 points of the bar, and the share of the way to the next one is added and
// cut to a whole number. A score of 150 gives 33 + 16.5, so 49, and 250 gives 66 + 16.5, so 82.
// Exactly 100 still counts as 30, while 101 has passed the first target and shows 33.
TEST(ScoreStanding, TheBarFillsByThirds) {
    for (auto [score, percent] : {std::pair(0, 0), {100, 30}, {101, 33}, {150, 49}, {250, 82}, {400, 100}})
        EXPECT_EQ(targetPercent(score, {100, 200, 300}), percent) << score;
    // Targets of zero leave nothing to divide by; a score above them all has to fill the bar.
    EXPECT_EQ(targetPercent(1, {0, 0, 0}), 100);
}

// Fixture for the tests below. Those that use the alias EventViewStory run the same fixture
// wrapped in Agreeing.
struct EventViews : Story {
    static constexpr double day = 86400;
    static constexpr auto exchangeId = "57005";  // the event at which tokens are exchanged

    // Returns a reference, so each call reads the live record, with whatever the views have
    // changed in it since.
    static LotteryActInfo& wheel() { return lottery().lotteryInfo; }

    // Empties the server's purse before filling it, so the result is exact whatever was there:
    // with 300 in it and 5000 wanted, 300 are taken and 5000 given. The push then tells the game
    // the same figure; without it the tests that read player().gold would start from an old one.
    void setGold(int64_t gold) {
        ServerCity city(server);
        city.takeGold(city.gold());
        city.giveGold(gold);
        deliverPush("push.sync.gold", fmt::format(R"({{"gold": {}}})", gold));
    }
    // Opens the exchange and gives the player one token for each entry in the costs of offer 1, so
    // a token listed twice is given twice. The offer is returned as a copy, which a test may alter
    // without touching the one on show.
    ActExc2Info openExchangeWithTokens() {
        tapAll({"Events", "Great Exchange"});
        auto offer = *events().findOffer(exchangeId, 1);
        // The token is added on the server first and its record is then pushed, so that both sides
        // own it. The short wait afterwards lets the pushes arrive.
        for (auto& id : offer.costIds) server.push("push.item.add", copyOf(ServerCity(server).addItem(intOf(id), 1)));
        hurry(0.2f);
        return offer;
    }
};

using EventViewStory = Agreeing<EventViews>;

TEST_F(EventViewStory, APlayerScoresAndTakesHerPrize) {
    skip(2 * day);
    dismissGreetings();
    // A soldier counts two points here, so half the gap is told: from a total of 980 it takes 2000
    // soldiers to reach 4,980. The gap has to be even, or the division would leave the score one
    // short.
    tellDeed(server, {Deed::SoldiersTrained, 0, (4980 - server.kept("score").integer64("total")) / 2});
    tapAll({"Events", "Builders' Days"});
    EXPECT_THAT(screen(), IsSupersetOf({"Stage 1/3 Builders' Days", "4,980", "First target"}));
    EXPECT_THAT(screen(), Contains("Time left: " + CC_SECTOA(events().currentEvent.nextTime - gameTime() - 1)))
        << "for the stage";
    popups().removeAllPopupView();

    // The points still lacking for the first target come from training by hand: an order is given,
    // its hour is skipped, and the room is tapped again before the score is looked at.
    tapRoom(2);
    tapAll({"Train", "Train"});
    popups().removeAllPopupView();
    skip(3600);
    tapRoom(2);
    tapAndWait("Train");
    popups().removeAllPopupView();
    hurry(1);

    tapAll({"Events", "Builders' Days"});
    EXPECT_THAT(screen(), Not(Contains("First target")));
    tapAll({"Total rank", "All prizes"});
    EXPECT_THAT(screen(), Contains("Rank 2 - 10"));
    popups().removeAllPopupView();

    // Noted before the mail is opened. The check at the end is a lower bound, so food that comes
    // in from elsewhere meanwhile does not upset it.
    auto food = state().resourceInfo.food;
    tapPicture("icon_op_mail.png");
    tapAll({"Builders' Days: your prize", "Collect"});
    hurry(4);
    EXPECT_GE(state().resourceInfo.food, food + 9900);
}

// A rank beyond 5000 and a rank of 0, which means none is known, read alike. No figure at all is
// given when the stage has not begun or when there are no prizes for the total rank, even if the
// rank itself is known, like the 7 here.
TEST_F(EventViews, RanksAreToldAsFarAsTheyAreKnownAndTheViewEndsWithTheEvent) {
    // Has to be a reference: the view opened further down shows this same event, so the emptied
    // prizes and the new end time reach it.
    auto& event = events().currentEvent;
    EXPECT_EQ(stageRankText(5001, event), "5000+");
    EXPECT_EQ(stageRankText(0, event), "5000+");
    event.beginTime = gameTime() + 100;
    EXPECT_EQ(stageRankText(0, event), noFigure);
    EXPECT_EQ(totalRankText(0, event), "5000+") << "in the second stage";
    event.totalRankReward->clear();
    EXPECT_EQ(totalRankText(7, event), noFigure);

    openAsPopup(ActivityBeginView::create());
    tapAndWait("Total rank");
    EXPECT_THAT(screen(), Contains(textFor(Text::noPrizesForTotalRank)));
    // The view has to notice the end by itself; nothing is posted, and the wait is just long
    // enough for a check made once a second.
    event.endTime = gameTime();
    hurry(1.5f);
    EXPECT_FALSE(isAnyViewOpen());
}

// The record is emptied first, so the stage on the screen can only have come from the server,
// although the answer sent while the view opened was lost.
TEST_F(EventViews, AnEventThatIsNotKnownYetIsToldThoughTheAnswerWasLost) {
    events().currentEvent = {};
    loseAnswerTo(server, [] { openPopup(ActivityBeginView::create()); });
    EXPECT_THAT(screen(), Contains("Stage 2/3 Harvest Days"));
}

TEST_F(EventViews, ARefusalLeavesNoOldScoreBesideTheNextStage) {
    auto& contest = server.kept("score");
    // Scores are kept by phase. Writing under the current one makes the view show 4,321 at first,
    // which the assertion makes sure of before its absence is tested.
    recordAt(contest, "scores").set(contest.integer("phase"), 4321);
    openAsPopup(ActivityBeginView::create());
    ASSERT_THAT(screen(), Contains("4,321"));
    // Set after the first answer has been shown and before the stage runs out, so it is the
    // request for the next stage that is turned down. The view must stay open and still drop the
    // old score.
    refuse("score.info", Refusal::NotFound);
    skip(double(events().currentEvent.nextTime - gameTime()) + 5);
    hurry(1);
    EXPECT_TRUE(front<ActivityBeginView>());
    EXPECT_THAT(screen(), Not(Contains("4,321")));
}

TEST_F(EventViews, EveryListedEventOpensSomething) {
    for (auto& event : events().activityList) {
        ActivityListView::openEvent(*event);
        EXPECT_TRUE(isAnyViewOpen()) << event->id;
        hurry(0.2f);
        popups().removeAllPopupView();
    }
    // There is no such view for this id, and the result is null, so a caller has to check it.
    EXPECT_FALSE(ActivityRwdView::createByActId("57001"));
}

// The list is emptied behind the open view, which learns of it through the posted news; settling
// lets it rebuild before the rows are counted.
TEST_F(EventViews, AnOpenListFollowsTheEvents) {
    open(ActivityListView::create());
    events().activityList.clear();
    post(News::freshState);
    settle();
    EXPECT_EQ(shown<ListView>()->count(), 0);
}

TEST_F(EventViews, ARoadWithRewardsIsMarkedUntilTheyAreClaimed) {
    skip(7 * day);  // its last chest opens
    dismissGreetings();
    open(ActivityListView::create());
    // The mark has no text to search for, so sprites are counted by the frame they show at this
    // moment. The count is taken anew on each call.
    auto marked = [] {
        auto dot = FrameCache::shared().getFrame("hud_dot.png");
        return std::ranges::count(allShown<Sprite>(), dot, &Sprite::getFrame);
    };
    EXPECT_EQ(marked(), 2);
    for (auto& [id, task] : quests().sevenDayTasks)
        if (task->type == QuestType::FirstRoad) task->state = QuestState::Claimed;
    // No news is posted about the claimed tasks. The mark has to vanish within a little over a
    // second, through the view's own refreshing.
    pass(1.1f);
    EXPECT_EQ(marked(), 1);
    EXPECT_EQ(std::ranges::count(screen(), textFor(Text::eventIsRunning)), 2);
}

// The answer mixes what must be left out with what must be shown: rounds 0 and 1 have no ranks,
// and 5 is no record at all. From round 2 comes a heading and a row in which abbr, not
// allianceAbbr, stands before the name.
TEST_F(EventViews, HistoriesAreFlattenedByTheirKind) {
    answerWith("score.history", R"({"list": [{"round": 0}, {"round": 1}, 5,
        {"round": 2, "rankList": [{"rank": 2, "num": 70, "name": "Kay", "allianceAbbr": "A", "abbr": "B", "serverId": 4}]}]})");
    openAsPopup(ActivityHistoryView::create(ActivityHistoryView::OwnScores));
    EXPECT_THAT(screen(), IsSupersetOf({"Stage 2", "(B)Kay#4", "70"}));
    EXPECT_THAT(screen(), Not(Contains(AnyOf("Stage 0", "Stage 1"))));
    tapAndWait("Past winners");
    EXPECT_THAT(screen(), Contains("Nobody has scored yet."));

    // This kind of history nests its winners under roundList and is asked for by another command,
    // yet ends up as the same flat rows.
    answerWith("ckf.get.top.info", R"({"list": [{"roundList": [{"rank": 1, "name": "Ashmoor", "serverId": 4}]}]})");
    openAsPopup(ActivityHistoryView::create(ActivityHistoryView::FightKingdoms));
    EXPECT_THAT(screen(), Contains("Ashmoor"));
}

TEST_F(EventViewStory, AnOfferIsExchangedForAllThatItShows) {
    auto offer = openExchangeWithTokens();
    auto reward = Reward::promised(offer.reward->dictionary(0));
    // A reference to the live tool, while its count is copied below. With an amount of 5 and a
    // multiple of 2, the count would have to rise by 10.
    auto& prize = toolOf(reward.id);
    int before = prize.getCNT();

    tapPicture(reward.picture());
    tapAll({"Exchange", "Exchange", "New goods"});
    EXPECT_EQ(prize.getCNT(), before + reward.amount * offer.multiple);
    EXPECT_EQ(sent.count("act.ex.flush"), 0) << "the icons still roll";
    // While the icons roll, a tap on "New goods" sends nothing. After this wait the same tap must
    // send exactly one order.
    hurry(6);
    tapAndWait("New goods");
    EXPECT_EQ(sent.count("act.ex.flush"), 1);
}

// Which token is found is left open, so the pattern accepts any name before the word "token".
TEST_F(EventViews, AFoundTokenIsTold) {
    tellDeed(server, {Deed::MonsterBeaten, 1});
    hurry(1);
    EXPECT_THAT(screen(), Contains(testing::MatchesRegex("You have found something for the Great Exchange: .+ token")));
}

TEST_F(EventViews, AnOfferShowsWhichOfItsTokensAreMissing) {
    auto offer = openExchangeWithTokens();
    // The view is closed while the offer and the counts are changed, and opened again afterwards
    // so that it is built from the new values.
    popups().removeAllPopupView();
    auto& tokens = events().exchangeRefresh[exchangeId].exchangeIds;
    // Three of the first token and one of the second are asked for, while the player has two and
    // none. One icon of the first and the one of the second are therefore missing, which makes two
    // grey ones.
    offer.costIds = {tokens[0], tokens[0], tokens[0], tokens[1]};
    events().exchangeEntries[exchangeId] = {{1, offer}};
    toolOf(intOf(tokens[0])).setCNT(2);
    toolOf(intOf(tokens[1])).setCNT(0);
    tapAll({"Events", "Great Exchange"});
    // An icon is told to be grey by its first sprite having a shader of its own.
    auto isGrey = [](auto* icon) { return firstOf<Sprite>(icon)->getShader() != nullptr; };
    EXPECT_EQ(std::ranges::count_if(allShown<RollingIcon>(), isGrey), 2);
}

TEST_F(EventViews, NewOffersArePaidForOnceAndNoAnswerBlocksTheExchange) {
    tapAll({"Events", "Great Exchange"});
    auto gold = player().gold;
    // Waits until the icons have rolled, since another order for new goods would not be sent
    // before that.
    auto refresh = [](std::initializer_list<std::string_view> taps) {
        tapAll(taps);
        hurry(4.5f);
    };
    // The first two orders of a day are free and bring up no question.
    for (int times = 0; times < 2; ++times) refresh({"New goods"});
    EXPECT_EQ(player().gold, gold);

    // From here on an order has its price. A refusal must leave the gold as it was, and the
    // exchange must be usable again once it is reopened.
    refuse("act.ex.flush", Refusal::LimitReached);
    tapAll({"New goods", "Confirm"});
    EXPECT_EQ(player().gold, gold);
    popups().removeAllPopupView();
    tapAll({"Events", "Great Exchange"});

    // An answer without any offers counts as a failure too: nothing is paid.
    answerWith("act.ex.flush", "{}");
    tapAll({"New goods", "Confirm"});
    EXPECT_EQ(player().gold, gold);
    popups().removeAllPopupView();
    tapAll({"Events", "Great Exchange"});

    // This answer is a valid one, though its single offer has an empty list of ids. The two orders
    // that follow take 40 gold together, the second without a tap on "Confirm".
    answerWith("act.ex.flush", R"({"flush": {"refresh": 3, "info": [{"type": 1, "id": []}]}})");
    refresh({"New goods", "Confirm"});
    refresh({"New goods"});
    EXPECT_EQ(player().gold, gold - 40);
}

// The free orders are used up first, so that the question about the price is open when midnight
// comes. It has to go away by itself.
TEST_F(EventViews, WhoIsAskedToPayForNewOffersOverMidnightHasThemFree) {
    for (int times = 0; times < 2; ++times) deliver(new Act6RefreshCommand(exchangeId));
    tapAll({"Events", "Great Exchange", "New goods"});
    skip(double(state().getTomorrowTime() - unixTime()));
    // Without any gold, an order that still goes out can only be a free one. The list of sent
    // commands is cleared so that the count starts after midnight.
    player().gold = 0;
    sent.clear();
    hurry(1);
    EXPECT_FALSE(front<YesNoDialog>()) << "nothing is left to ask";
    tapText("New goods");
    EXPECT_EQ(sent.count("act.ex.flush"), 1);
}

TEST_F(EventViews, TheGoldForNewOffersMayBeToldBeforeTheyCome) {
    for (int times = 0; times < 2; ++times) deliver(new Act6RefreshCommand(exchangeId));
    tapAll({"Events", "Great Exchange"});
    auto gold = player().gold;
    // Holds back the answer to this one command, so the gold is already 20 less while the new
    // offers are still on their way. When the answer arrives, the 20 must not be taken a second
    // time.
    auto line = PoorLine::holding(server, "act.ex.flush");
    tapAll({"New goods", "Confirm"});
    EXPECT_EQ(player().gold, gold - 20);
    line.heal();
    EXPECT_EQ(player().gold, gold - 20);
}

TEST_F(EventViews, RefusedOffersCostNothingThoughOtherGoldWasSpentMeanwhile) {
    for (int times = 0; times < 2; ++times) deliver(new Act6RefreshCommand(exchangeId));
    tapAll({"Events", "Great Exchange"});
    auto gold = player().gold;
    refuse("act.ex.flush", Refusal::LimitReached);
    // Takes the place of the usual carrier: as the order leaves, 5 gold are spent on both sides,
    // and every command is then passed on as before. From 1000 gold the player must end at 995;
    // putting back the sum remembered before the order would wrongly give 1000.
    server.carrier = [&](const std::string& name, Dictionary* params, bool) {
        if (name == "act.ex.flush") {
            ServerCity(server).takeGold(5);
            player().gold -= 5;
        }
        ::deliver(name, params);
    };
    tapAll({"New goods", "Confirm"});
    pass(1);
    EXPECT_EQ(player().gold, gold - 5);
}

TEST_F(EventViews, TheExchangeStaysOpenUntilItsOrdersAreAnswered) {
    auto offer = openExchangeWithTokens();
    tapPicture(Reward::promised(offer.reward->dictionary(0)).picture());
    tapAndWait("Exchange");
    // The tap beside the view comes half a second after the order and the check half a second
    // later, so the answer, due after three, is still out both times.
    server.delay = 3;
    for (auto* order : {"Exchange", "New goods"}) {
        tapText(order);
        hurry(0.5f);
        tap({5, 5});
        hurry(0.5f);
        EXPECT_TRUE(front<ActivityExcNewView>()) << order << ": opened again, it would order a second time";
        hurry(8);  // until the icons have rolled
    }
    // The same tap with nothing outstanding closes the view. This shows that the taps in the loop
    // failed because of the orders and not because they missed.
    tap({5, 5});
    hurry(0.5f);
    EXPECT_FALSE(front<ActivityExcNewView>());
}

TEST_F(EventViewStory, ARoadsTaskIsClaimedOnce) {
    tapAll({"Events", "The Lord's Road", "Claim"});
    EXPECT_THAT(screen(), Contains("Claimed"));
    hurry(4);
}

TEST_F(EventViewStory, TheWheelLeadsToTheCardsWhichAreGivenUp) {
    setGold(5000);
    open(LotteryActView::create());
    // What a turn brings is left to chance, so the wheel is turned until the cards come, with 30
    // turns as the limit. A free turn asks nothing, which is why the question is confirmed just
    // when there is one.
    for (int turns = 0; turns < 30 && front<LotteryActView>(); ++turns) {
        tapAndWait("Turn");
        if (auto* question = front<YesNoDialog>()) question->keypressedBtnOk();
        hurry(4);
    }
    ASSERT_TRUE(front<LotteryAct2View>());
    tapPicture("icon_question.png");
    hurry(3);
    // One tapped card must make one entry among those drawn, before the rest are given up and the
    // wheel returns.
    EXPECT_EQ(wheel().drawn.size(), 1);
    tapAll({"Give up", "Confirm"});
    EXPECT_TRUE(front<LotteryActView>());
}

TEST_F(EventViewStory, ChipsAndDiamondsAreBoughtWhereTheyAreSpent) {
    setGold(1000);
    auto& owned = state().resourceInfo;
    auto chips = owned.chip, diamonds = owned.diamond;
    open(LotteryActView::create());
    tapAll({lotteryMoneyText(LotteryActInfo::Wheel), textFor(Text::buyAndUse)});
    // Raises the number to two: 200 chips for 40 gold, so one pack is 100 chips for 20.
    tapPicture("icon_plus.png");
    tapAll({"Buy", "Confirm"});
    EXPECT_EQ(owned.chip, chips + 200);
    EXPECT_EQ(player().gold, 1000 - 2 * 20);

    popups().goBackPopupView();
    // Long enough for a refresh that comes once a second, so the wheel shows the chips just
    // bought.
    hurry(1.1f);
    EXPECT_TRUE(front<LotteryActView>());
    EXPECT_THAT(screen(), Contains(lotteryMoneyText(LotteryActInfo::Wheel)));

    open(LotteryAct2View::create());
    tapAll({lotteryMoneyText(LotteryActInfo::Cards), textFor(Text::buyAndUse), "Buy"});
    EXPECT_GT(owned.diamond, diamonds);
}

// The change is made on the server's record alone, behind the open wheel. After the state is
// fetched, a turn must lead to the cards instead of costing chips.
TEST_F(EventViews, CardsWhoseNewsWereLostAreOpenedForNothing) {
    open(LotteryActView::create());
    auto& lottery = *server.player()->dictionary("lottery");
    // A time of today means that the free turn is used, so without the cards the wheel would name
    // its price.
    lottery.set("updatetime", ServerTime::now());
    lottery.set("type", int(LotteryActInfo::Cards));
    fetchState();
    hurry(1.1f);
    EXPECT_THAT(screen(), Not(Contains("50 Chips")));
    tapAndWait("Turn");
    EXPECT_TRUE(front<LotteryAct2View>());
}

TEST_F(EventViews, ARefusedTurnOfTheWheelTellsThatTheFreeOneIsUsed) {
    server.on("lottery.start", [](auto&, Reply& reply) {
        reply.refuse(Refusal::NotAllowed);
        // The refusal carries the time of the last free turn. The game has to take it over even
        // though the order failed, or the wheel would go on offering a free one.
        reply.set("updatetime", ServerTime::now());
    });
    open(LotteryActView::create());
    ASSERT_THAT(screen(), Contains("Free"));
    tapAndWait("Turn");
    popups().removeLastPopupView();
    hurry(1.1f);
    EXPECT_THAT(screen(), Not(Contains("Free")));
}

TEST_F(EventViews, TheWheelGoesOnAfterAnotherScreen) {
    setGold(5000);
    open(LotteryActView::create());
    tapText("Turn");
    hurry(1);
    open(BaoZangView::create());
    popups().goBackPopupView();
    // Time enough for the interrupted turn to finish. The prize is random: if the wheel is still
    // in front, it is turned again and has to ask for its price, which a wheel stuck in its turn
    // would not do.
    hurry(8);
    if (front<LotteryActView>()) tapAndWait("Turn");
    EXPECT_TRUE(front<YesNoDialog>() || front<LotteryAct2View>()) << "another turn has its price, and a chest leads to the cards";
}

TEST_F(EventViews, WhoLeavesATurningWheelReadsWhatHeHasWon) {
    // One prize is a plain value and the other a chest, which has a text of its own. The view is
    // left a second into the turn, long before the wheel stands still.
    for (auto* prize : {R"({"rewards": {"type": 0, "value": 700}})", R"({"rewards": {"rewardId": 100}, "lottery": "0:5|1:5"})"}) {
        answerWith("lottery.start", prize);
        open(LotteryActView::create());
        tapText("Turn");
        hurry(1);
        hud().onPopupReturnClick();
        pass(0.5f);
        EXPECT_THAT(screen(), Contains(AnyOf(HasSubstr("700"), textFor(Text::lotteryChestWon)))) << prize;
        // Lets the message go before the next prize is tried, since the check accepts either text
        // and could match the old one.
        hurry(5);
    }
}

TEST_F(EventViews, AnExchangeThatIsOverIsOnlyDescribed) {
    auto& exchange = *events().getActObj(exchangeId);
    // One second in the past is enough for the event to count as over; a view must still open, but
    // not the exchange.
    exchange.endTime = gameTime() - 1;
    ActivityListView::openEvent(exchange);
    EXPECT_FALSE(front<ActivityExcNewView>());
    EXPECT_TRUE(isAnyViewOpen());
}

TEST_F(EventViewStory, TheMineIsMannedAndDug) {
    auto gold = player().gold;
    open(BaoZangView::create());
    tapAll({"Send worker", "Send worker", "Dig"});
    // The counts are added: the quick taps on sending and digging may lead to one order between
    // them. Digging pays its 30 gold after the hour has been skipped.
    EXPECT_EQ(sent.count("mine.self") + sent.count("mine.dig"), 1);
    skip(3600);
    hurry(1);
    tapAndWait("Dig");
    EXPECT_EQ(player().gold, gold + 30);
}

TEST_F(EventViewStory, FriendsDigInEachOthersMines) {
    SocialNetworks networks;
    auto& miners = treasureMine().miner;
    // Reads the first entry anew each time, because the list may be replaced when an answer comes.
    auto isToBeHelped = [] { return events().mineHelpList->dictionary(0)->flag("help"); };
    open(BaoZangView::create());
    tapAll({"Friends", "Connect"});
    ASSERT_TRUE(passUntil([] { return isFacebookConnected(); }));
    hurry(1);
    EXPECT_TRUE(isToBeHelped());
    EXPECT_THAT(screen(), Contains("Sam Neighbour"));
    tapAndWait("Help");
    hurry(1);
    EXPECT_FALSE(isToBeHelped());
    tapAndWait("Call");
    EXPECT_EQ(miners, 0) << "the player's own worker goes first";
    // Sends the player's own worker by command instead of by taps. With him in place the next call
    // brings a friend, which makes two miners, where the call before had brought none.
    deliver(new FBSendWorkerCommand);
    tapAndWait("Call");
    hurry(1);
    EXPECT_EQ(miners, 2);
    EXPECT_THAT(screen(), Contains(server.kept("mine").array("helpers")->dictionary(0)->text("name")));
}

TEST_F(EventViews, EveryFriendWhoPlaysHasAMine) {
    SocialNetworks networks;
    openAsPopup(MineFriendsView::create());
    tapText("Connect");
    ASSERT_TRUE(passUntil([] { return isFacebookConnected(); }));
    hurry(1);
    auto people = [](int first, int count) {
        auto* list = Array::create();
        for (int id = first; id < first + count; ++id)
            list->add(recordOf({{"id", std::to_string(id)}, {"name", fmt::format("Friend {}", id)}}));
        return list;
    };
    std::vector<std::string> asked;
    // Replaces the server's handler to note which ids are asked for, and leaves the reply empty.
    server.on("mine.friend", [&](auto& request, Reply&) { asked = CCCommonUtils::splitString(request.text("ids"), ","); });
    // Friends who do not play come first, with ids from 1000 on. The request must name the 30 who
    // play, neither 35 nor a list cut short.
    post(News::invitableFriendsCame, people(1000, 5));
    post(News::playingFriendsCame, people(1, 30));
    settle();
    EXPECT_EQ(asked.size(), 30u);
}

TEST_F(EventViews, TheWarTellsWhatEarnsPointsAndWhoKeepsWinning) {
    Device device;  // has a version, from which on there are streaks
    skip(6 * day);
    dismissGreetings();
    open(CrossServiceTargetView::create());
    tapAndWait("Prizes");
    EXPECT_THAT(screen(), IsSupersetOf({"A battle won: 100", "Rank 1 - 10"}));
    // Removes just the prizes, so the view of the war beneath is there for the next tap.
    popups().removeLastPopupView();
    tapAndWait("Winning streaks");
    EXPECT_THAT(screen(), Contains(testing::HasSubstr("Dunstan the Red: ")));
}

TEST_F(EventViews, TheFightIsEnteredAndItsButtonCountsDown) {
    skip(4 * day);
    dismissGreetings();
    // 5025 seconds are 3600 + 23 * 60 + 45, hence 01:23:45. No time may run between this line and
    // the check, or the text would have moved on.
    events().kingdomFight.ckfProtectTime = double(gameTime() + 5025);
    Director::shared().getRunningScene()->addChild(CSAWorldBtn::create());
    EXPECT_THAT(screen(), Contains("01:23:45"));
    tapAll({"Events", "War of Kingdoms", "To battle", "Confirm"});
    EXPECT_TRUE(sent.has("ckf.access"));
}

}  // namespace
