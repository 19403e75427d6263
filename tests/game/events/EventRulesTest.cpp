/*
 * Checks the rules by which the game keeps events: sorting, expiry, prices, daily resets, the
 * lottery's deck and the holiday gifts. Most tests hand a made-up answer straight to a controller
 * and read the result back from it. Others skip time, so that ends of events and new days come
 * about by the clock. One test damages the server's saved lottery instead and plays against it.
 */
#include "engine/draw/Sprite.h"
#include "engine/system/KeyValueStore.h"
#include "game/events/ActivityCommands.h"
#include "game/events/ChristmasActController.h"
#include "game/events/News.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/world/WorldController.h"
#include "tests/game/events/EventGame.h"
#include "tests/game/TestTables.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using EventRules = EventGame;

// Keeps the order of the list, which is what the callers compare.
std::vector<std::string> idsIn(const std::vector<CCSafeObject<ActivityEventObj>>& events) {
    std::vector<std::string> ids;
    for (auto& event : events) ids.push_back(event->id);
    return ids;
}

// Type 2 goes to the special list, where the higher sort comes first. In the other list, 6 leads,
// 5 is yet to begin, and 3 follows because it ended ten seconds ago. Event 4 appears in neither
// list.
TEST_F(EventRules, EventsAreListedByTypeAndOrderedByState) {
    // The tables know events 1 to 6, so the 7 in the answer is one the app has no entry for and
    // must be dropped.
    TestTables tables(R"(<Group id="activity"><ItemSpec id="1" type="2" sort="1"/><ItemSpec id="2" type="2" sort="5"/>
        <ItemSpec id="3" type="6"/><ItemSpec id="4" type="6"/><ItemSpec id="5" type="6"/><ItemSpec id="6" type="7" activityEnum="9"/></Group>)",
                      "key=text");
    // Cleared first, so that the true found below can only come from the firstEnter of event 6.
    state().isCrossFirstEnter = false;
    events().paraseEventObj(json(fmt::format(R"({{"list": [{{"id": 1}}, {{"id": 2}},
        {{"id": 3, "exchange": "0", "startTime": {}, "endTime": {}}}, {{"id": 4, "exchange": "1"}},
        {{"id": 5, "exchange": "2", "startTime": {}, "endTime": {}}}, {{"id": 6, "firstEnter": true, "needOccupyTime": 7}}, {{"id": 7}}]}})",
                                             in(-20), in(-10), in(10), in(20)))
                                ->array("list"));
    EXPECT_THAT(idsIn(events().activityList), ElementsAre("6", "5", "3"));
    EXPECT_THAT(idsIn(events().specialActivityList), ElementsAre("2", "1"));
    EXPECT_THAT(events().exchangeRefresh, ElementsAre(testing::Key("5")));
    EXPECT_TRUE(state().isCrossFirstEnter);
    EXPECT_EQ(state().needOccupyTime, 7);
}

// Two offers arrive, and the one that gives the unknown item 98765432 is dropped. The offer of
// type 2 thereby becomes entry 1, and there is no entry 2 to find.
TEST_F(EventRules, OffersOfWhatTheAppDoesNotKnowAreLeftOut) {
    events().exchangeRefresh["5"] = {};
    EXPECT_TRUE(events().endGetAct6Data(json(R"({"exchange": [{"actId": "5", "info": [
        {"type": 1, "reward": [{"type": 7, "value": {"id": 98765432, "num": 1}}]},
        {"type": 2, "reward": [{"type": 7, "value": {"id": 200043, "num": 1}}]}]}]})")));
    EXPECT_EQ(events().entryOfOffer("5", 2), 1);
    EXPECT_FALSE(events().findOffer("5", 2));
}

// Event 1 is over when it arrives and is not kept. Event 3 comes twice, and its later end replaces
// the earlier one, so two entries remain.
TEST_F(EventRules, ScoredActivitiesEndOneAfterTheOther) {
    for (auto [id, seconds] : {std::pair{1, -5}, {2, 1}, {3, 60}, {3, 120}})
        events().addActivity(json(fmt::format(R"({{"id": {}, "et": {}}})", id, in(seconds))));
    EXPECT_EQ(events().scoreActivities.size(), 2);
    // Forgets the news posted while adding, so that the count at the end covers just the two
    // expiries.
    posted.clear();
    // After 70 seconds event 3 would be gone if its first end, at 60, still held. The next skip
    // brings the total to 130, past its end at 120.
    skip(70);
    EXPECT_THAT(events().scoreActivities, ElementsAre(testing::Key(3)));
    skip(60);
    EXPECT_FALSE(events().hasActivity(3));
    EXPECT_EQ(posted.count(News::eventsCounted), 2);
}

TEST_F(EventRules, TheTrialKnowsItsStageAndPrices) {
    // The cases build on one another, because an answer changes only the fields it names. The
    // second, for instance, sets the monster while the reward and the blood of 0 remain from the
    // first, and that makes it the last chest. Reordering them changes the stages.
    const std::pair<const char*, TrialState::Stage> cases[] = {
        {R"({"monster": "", "rewardMonster": "1", "blood": 0})", TrialState::NoTrial},
        {R"({"monster": "2"})", TrialState::LastChest},
        {R"({"blood": 5, "freeAtk": 1})", TrialState::ChestWithAttacksLeft},
        {R"({"freeAtk": 0})", TrialState::ChestWithoutAttacks},
        {R"({"rewardMonster": ""})", TrialState::OutOfAttacks},
        {R"({"freeAtk": 2})", TrialState::Fighting},
        {R"({"blood": 0, "freeTrial": 0, "buyTrial": 5, "buyAtk": -1})", TrialState::AllBeaten},
    };
    for (auto [change, stage] : cases) {
        events().parseTrialInfo(json(change));
        EXPECT_EQ(events().getMyTrialState(), stage) << change;
    }
    // Prices are lists indexed by the number of purchases, held within the list: 5 bought trials
    // take the last price, 200, and -1 bought attacks take the first, 3. An empty list costs 0.
    events().parseActConfig2(json(R"({"k8": "50;100;200", "k9": "3;4", "k10": ""})"));
    EXPECT_EQ(events().getNewTrialGold(), 200);
    EXPECT_EQ(events().getMoredAtkGold(), 3);
    EXPECT_EQ(events().getBigStrengthGold(), 0);
    // A new day sets the purchases back, so the price is the first one again, and there is a free
    // start.
    skip(day);
    EXPECT_EQ(events().getNewTrialGold(), 50);
    EXPECT_EQ(events().trialFreeStarts, 1);
}

TEST_F(EventRules, NewOffersAreFreeAgainOnANewDay) {
    // A reference, so the later checks see what the renewal and the new day do to the entry
    // itself.
    auto& offers = events().exchangeRefresh[exchangeId];
    deliver(new Act6RefreshCommand(exchangeId));
    EXPECT_EQ(offers.refresh, 1);
    skip(day);
    EXPECT_EQ(offers.refresh, 0);
}

// Today is the 86,400 seconds before the server's tomorrow, with the first second included. One
// second earlier is already yesterday. Setting tomorrow 100 seconds ahead keeps the result
// independent of the local midnight.
TEST_F(EventRules, ADayIsTheServersWhereverThePlayerLives) {
    int64_t tomorrow = unixTime() + 100;
    state().setTomorrowTime(tomorrow);
    EXPECT_TRUE(events().checkIsToday(tomorrow - 86'400));
    EXPECT_FALSE(events().checkIsToday(tomorrow - 86'401));
}

// Cards are written as id and count, rewards as id, count and position. Malformed parts are
// skipped without taking a number: "broken" stands between two rewards, and yet the one at
// position 5 is the second step.
TEST_F(EventRules, TheDeckKeepsTheOrderInWhichItWasSeen) {
    auto deckAfter = [](const char* cards) {
        lottery().parseLotteryData(recordOf({{"type", 2}, {"lotteryInfo", cards}, {"rewards", "4:2:7:later|broken|3:1:5"}}));
        return lottery().lotteryInfo.deck;
    };
    auto seen = deckAfter("3:1|4:2|x|5:3");
    EXPECT_EQ(seen.size(), 3);
    // Position 7 is noted as already shown, so the reward 4:2 that lies there is not handed out
    // below.
    KeyValueStore::shared().set(LotteryController::shownPositionsKey, "7");
    // The same cards in another order are still the same deck, and the order seen first is kept.
    EXPECT_EQ(deckAfter("5:3|3:1|4:2"), seen);
    EXPECT_EQ(lottery().getStepByPos(5), 2);
    EXPECT_EQ(lottery().getStep({4, 2}), std::nullopt) << "it was shown";
    // A card gives its position once. Asking again finds nothing, which lets equal cards get
    // different positions.
    EXPECT_EQ(lottery().getStep({3, 1}), 5);
    EXPECT_EQ(lottery().getStep({3, 1}), std::nullopt);

    // With 5:9 in place of 5:3 it is a new deck. It comes in its own order, and the positions
    // noted as shown are wiped.
    EXPECT_EQ(deckAfter("5:9|3:1|4:2").front(), (LotteryPrize{5, 9}));
    EXPECT_EQ(KeyValueStore::shared().text(LotteryController::shownPositionsKey), "");
}

// The server must refuse before it takes payment: the gold is compared after both failed plays.
TEST_F(EventRules, ADamagedLotteryOfTheSavedGameIsRefused) {
    auto& saved = *server.player()->dictionary("lottery");
    auto play = [&](int type) {
        auto* command = new CommandBase("lottery.start");
        command->putParam("type", type);
        command->putParam("useGold", true);
        return ask(command)->isSuccess();
    };
    int64_t gold = ServerCity(server).gold();
    auto wheel = saved.text("normal");
    saved.set("normal", "x");
    EXPECT_FALSE(play(LotteryActInfo::Wheel));
    saved.set("type", int(LotteryActInfo::Cards));
    saved.set("lotteryInfo", "");
    EXPECT_FALSE(play(LotteryActInfo::Cards));
    EXPECT_EQ(ServerCity(server).gold(), gold);

    // Only the wheel is repaired. The type still says cards and their list is still empty, but
    // that must not bar the way to a new turn of the wheel.
    saved.set("normal", wheel);
    EXPECT_TRUE(play(LotteryActInfo::Wheel)) << "the damaged game of cards is over";
}

TEST_F(EventRules, PrizesHaveTheirPlacesNamesAndBadges) {
    auto& wheel = lottery().getLotteryReward();
    ASSERT_EQ(wheel.size(), 12);
    for (size_t sector : {2u, 5u, 9u}) EXPECT_EQ(wheel[sector].id, LotteryPrize::chest);
    EXPECT_EQ(lottery().getLotteryName(5, -1500), "-1,500 Gold");
    EXPECT_EQ(lottery().getLotteryName(203, 1), "×10");
    EXPECT_EQ(lottery().getLotteryName(200201, 3), "Speed-up: 1 minute ×3");
    // Two functions give icons for the same resource, and they have to agree.
    for (int resource : {Resource::Wood, Resource::Stone, Resource::Iron, Resource::Food})
        EXPECT_EQ(lottery().getIcon(resource), lottery().getLotteryIcon(resource)) << "a banner shows what was won";

    // The picture gets a size of its own, as an empty node has none by which a badge could be
    // placed.
    auto* picture = Node::create();
    picture->setContentSize({80, 80});
    for (int id : {200201, 200401}) lottery().addCountInfo(picture, {id, 1});
    EXPECT_THAT(textsOn(picture), ElementsAre("1m", "1K"));
}

// The second answer has one number where five are expected, so it leaves the first in place. The
// five are kept in reverse order.
TEST_F(EventRules, TheHolidaysTakeWhatIsWellFormed) {
    winterGifts().endGetSnowActData(json(R"({"expArr": [1, 2, 3, 4, 5], "remainGold": 12})"));
    winterGifts().endGetSnowActData(json(R"({"expArr": [9]})"));
    EXPECT_THAT(winterGifts().snowExp, ElementsAre(5, 4, 3, 2, 1));
    EXPECT_EQ(player().gold, 12);
    // Two of the three starts have passed and the third is five seconds away, which gives state 3.
    winterGifts().endGetActTime(
        recordOf({{"entireStartPreviewTime", in(-9)}, {"checkInStartTime", in(-5)}, {"snowBallStartPreviewTime", in(5)}}));
    EXPECT_EQ(winterGifts().checkActState(), 3);
    // A message is added to the history behind a bar, and its rewards go to the player's items at
    // once.
    winterGifts().pushSocksMsg(
        json(R"({"msg": "Ho", "rewards": [{"type": 7, "value": {"itemId": 209301, "count": 4, "uuid": "u"}}]})"));
    EXPECT_EQ(winterGifts().sockHistory, "|Ho");
    EXPECT_EQ(countOf(209301), 4);
}

}  // namespace
