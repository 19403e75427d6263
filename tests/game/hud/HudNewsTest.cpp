/*
 * Tests what the HUD tells the player unasked: the quest bar, the chat line, badges, rolling
 * banners and the questions of the kingdom fight. A test changes the game's state or delivers a
 * push, posts the matching news where the HUD needs it, lets time pass and then reads the texts on
 * the screen. Time has to pass before reading, since much of the HUD follows with a delay. What
 * was sent to the server is checked by counting commands, and refused commands show whether a
 * question comes back.
 */
#include "engine/scene/Director.h"
#include "engine/system/KeyValueStore.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/events/ActivityController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/parts/HudKingdomFight.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/mail/News.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/QuestController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/News.h"
#include "tests/game/app/Story.h"
#include "tests/game/quests/Pupil.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

struct HudNewsTest : Story {
    using Story::Story;

    void tapQuestBar() {
        pass(1);
        tap(hud().getNodeByIndex("UI_target"));
        pass(2);
    }
    // Returns how many different banners roll before "the last". Each second it looks at the first
    // banner in the scene and counts it if it is not the one seen before. The references keep old
    // banners alive, so a new one cannot turn up at the address of an old one and be missed. The
    // loop ends as soon as "the last" can be read, before that banner is counted, or after 120
    // seconds.
    size_t bannersBeforeTheLast(FlyHintType type) {
        for (auto* news : {"the first", "again", "again", "again", "the last"}) announce(news, type, 59);
        std::vector<Ref<FlySystemUpdateHint>> banners;
        constexpr int mostSeconds = 120;
        for (int second = 0; second < mostSeconds && std::ranges::count(screen(), "the last") == 0; ++second) {
            auto* banner = firstOf<FlySystemUpdateHint>(Director::shared().getRunningScene());
            if (banner && (banners.empty() || banners.back() != banner)) banners.emplace_back(banner);
            hurry(1);
        }
        // Without this wait the last banner would still be rolling when the next call announces
        // its own news.
        hurry(30);  // until the last has gone
        return banners.size();
    }
    // Makes a kingdom fight the only activity, ending in the given seconds, and forgets the
    // earlier state of the fight. Whatever a test wants in kingdomFight must therefore be set
    // after this call. The pass at the end uses up some of the time: of 4001 seconds about 4000
    // are left when the test goes on.
    void fightEndsIn(int64_t seconds) {
        state().isCrossFight = true;
        auto* fight = make<ActivityEventObj>();
        fight->type = ActivityEventObj::CrossKingdomFight;
        fight->endTime = gameTime() + seconds;
        events().activityList = {fight};
        events().kingdomFight = {};
        pass(1.5f);
    }
};

struct NewcomersHudTest : HudNewsTest {
    NewcomersHudTest() : HudNewsTest(newcomer) {}
};

// Follows one quest from the recommendation through the building work to the reward. The quest
// stays the recommended one until its reward has been claimed, which is how the loop below knows
// when to stop.
TEST_F(NewcomersHudTest, TheQuestBarLeadsToTheWorkAndPaysForIt) {
    auto* first = quests().getRecommendQuest();
    pass(1);
    EXPECT_THAT(screen(), Contains(first->nameText));
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Wall, 2, 0, 0, false));
    pass(0.5f);
    skip(100);
    ASSERT_TRUE(passUntil([] { return std::ranges::count(screen(), textFor(Text::questRewardWaits)) > 0; }));

    auto food = state().resourceInfo.food;
    // One tap may not be enough, so up to five are tried. Open popups are removed before each, so
    // that the tap reaches the bar.
    for (int claims = 0; claims < 5 && quests().getRecommendQuest() == first; ++claims) {
        popups().removeAllPopupView();
        tapQuestBar();
    }
    EXPECT_NE(quests().getRecommendQuest(), first);
    EXPECT_GT(state().resourceInfo.food, food);
    // One such news is expected for each claim sent, however many taps the loop needed.
    EXPECT_EQ(posted.count(News::tileMenuUnwanted), sent.count("task.reward.get"));
}

// Only the second hour is measured: the first covers the building work, and its yield is already
// in the stock when wood is read. 120 an hour and 5% on top make 126, and the tolerance of 2
// allows for the seconds passed in between.
TEST_F(NewcomersHudTest, ASawmillDeliversByItself) {
    ASSERT_TRUE(city().startOpenFunBuild(BuildingType::Wood, 2, 0, 0, false));
    pass(0.5f);
    skip(3600);
    pass(2);
    auto wood = state().resourceInfo.wood;
    skip(3600);
    pass(2);
    EXPECT_NEAR(double(state().resourceInfo.wood - wood), 126, 2) << "of which 5% for his VIP level";
}

TEST_F(HudNewsTest, TheFirstFinishedSideQuestGoesBeforeTheMainLine) {
    std::vector<QuestInfo*> sides;
    for (auto& [id, quest] : quests().currentQuests) {
        // No other quest may be finished, or it could take the place of the two set up below.
        quest->state = QuestState::Open;
        if (quest->type == QuestType::Side) sides.push_back(quest);
    }
    ASSERT_GE(sides.size(), 2u);
    // Of two finished side quests the one with the lower order2 is shown: 3 goes before 5,
    // although the other was found first.
    sides[0]->order2 = 5;
    sides[1]->order2 = 3;
    sides[0]->state = sides[1]->state = QuestState::Finished;
    post(News::questsChanged);
    pass(1);
    EXPECT_THAT(screen(), testing::IsSupersetOf({sides[1]->nameText, textFor(Text::questRewardWaits)}));
    EXPECT_THAT(screen(), Not(Contains(sides[0]->nameText)));
}

TEST_F(HudNewsTest, SideQuestsGoOnWhenTheMainLineIsDone) {
    for (auto& [id, quest] : quests().currentQuests)
        quest->state = quest->type == QuestType::Side ? QuestState::Open : QuestState::Claimed;
    auto sides = quests().getSideQuests();
    ASSERT_FALSE(sides.empty());
    post(News::questsChanged);
    pass(1);
    EXPECT_THAT(screen(), Contains(sides.front()->nameText));
}

TEST_F(HudNewsTest, WhoHasDoneAllQuestsReadsNoneOfThem) {
    auto* last = quests().getRecommendQuest();
    // The recommended quest is left out at first, to show that the bar still reads it while it is
    // the only one left. Once it is claimed too, its name must go.
    for (auto& [id, quest] : quests().currentQuests)
        if (quest != last) quest->state = QuestState::Claimed;
    post(News::questsChanged);
    pass(1);
    ASSERT_THAT(screen(), Contains(last->nameText));
    last->state = QuestState::Claimed;
    post(News::questsChanged);
    pass(1);
    EXPECT_THAT(screen(), Not(Contains(last->nameText)));
}

// A line break is dropped without a space in its place. The cut goes by characters, not bytes: 30
// umlauts take 60 bytes in UTF-8 and stay whole, while 60 letters x are cut to 40 and get three
// dots.
TEST_F(HudNewsTest, TheChatLineShowsTheNewestMessageOfItsChannel) {
    struct Case {
        std::string said, shown;
    };
    std::string umlauts;
    for (int i = 0; i < 30; ++i) umlauts += "ä";
    for (auto& [said, shown] :
         {Case{"Good\nday", "Goodday"}, {umlauts, umlauts}, {std::string(60, 'x'), std::string(40, 'x') + "..."}}) {
        auto& line = chat().m_lastCountryMsg;
        line.name = "Bob", line.asn = "ABC", line.msg = said, line.seqId = 1;
        chat().m_countryMsgs.push_back(line);
        // The HUD shows the country channel here, so the two calls for the alliance channel must
        // not replace the line.
        hud().changeChatChannel(ChatChannel::Country);
        hud().updateChatInfo(ChatChannel::Alliance);
        hud().refreshChatInfo(ChatChannel::Alliance);
        EXPECT_THAT(screen(), Contains("(ABC)Bob: " + shown));
    }
    chat().forgetAllianceMessages();
    hud().changeChatChannel(ChatChannel::Alliance);
    EXPECT_THAT(screen(), Contains(textFor(Text::sayHelloInChat)));
}

// Both sums go beyond 32 bits. The mail badge stops at 99, while the other one shows its sum in
// full: 2147483647 + 3 + 50 = 2147483700. A sum kept in an int would overflow.
TEST_F(HudNewsTest, BadgesCountWhatWaits) {
    state().mailCountObj = {.sysR = INT32_MAX, .fightR = 50};
    post(News::mailsChanged);
    ownAlliance().helpcount = INT32_MAX;
    ownAlliance().militaryNum = 3;
    player().remainNum = 50;
    post(News::helpCallsCounted);
    EXPECT_THAT(screen(), testing::IsSupersetOf({"99", "2147483700"}));

    // The assignment replaces the whole object, so the other counts fall back to their defaults.
    // The 99 in upR must not reach the badge.
    state().mailCountObj = {.upR = 99};
    post(News::mailContentCame);
    EXPECT_THAT(screen(), Not(Contains("99")));
}

// The prompt does not hang on one threshold: 600 and 401 seconds ask for the last round, while 402
// and 800 ask nothing.
TEST(HudKingdomFightTest, AsksShortlyBeforeARoundEnds) {
    using enum HudKingdomFight::Prompt;
    for (auto [remaining, prompt] :
         {std::pair{4000, NextRound}, {3600, None}, {800, None}, {600, LastRound}, {401, LastRound}, {402, None}})
        EXPECT_EQ(HudKingdomFight::promptAt(remaining, {}), prompt) << remaining;
    // At 402 seconds the two zeros turn None into LastRound, so they differ from what an empty
    // second argument stands for.
    EXPECT_EQ(HudKingdomFight::promptAt(402, {.wbInfoK7 = 0, .wbTimingK2 = 0}), LastRound);
}

// The second call of fightEndsIn clears kingdomFight, and still no view opens: the answer must be
// remembered elsewhere.
TEST_F(HudNewsTest, AFighterIsAskedToStayOnceADay) {
    answerWith("ckf.next.round", "{}");
    fightEndsIn(4001);
    EXPECT_THAT(screen(), Contains(textFor(Text::askForNextRound)));
    tapText("Fight on");
    pass(1);
    EXPECT_EQ(sent.count("ckf.next.round"), 1);
    fightEndsIn(401);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(HudNewsTest, NobodyIsAskedToFightOnInTheLastRound) {
    fightEndsIn(401);
    EXPECT_THAT(screen(), Contains(textFor(Text::kingdomWarIsEnding)));
    EXPECT_THAT(screen(), Not(Contains("Fight on")));
}

// A refused answer does not count as given. The question stays away for the first three seconds
// and is back after a minute, now with the last round ahead.
TEST_F(HudNewsTest, AFighterWhoseAnswerIsRefusedIsAskedAgain) {
    refuse("ckf.next.round", Text::notEnoughGold);
    fightEndsIn(4001);
    tapText("Fight on");
    pass(3);
    ASSERT_FALSE(isAnyViewOpen()) << "not in the same moment";
    skip(60);
    fightEndsIn(401);
    EXPECT_TRUE(isAnyViewOpen());
}

TEST_F(HudNewsTest, AFighterWhoMustLeaveGoesHomeHoweverHeAnswers) {
    refuse("ckf.leave", Text::notEnoughGold);
    fightEndsIn(9000);
    // Set only now, because fightEndsIn has just reset kingdomFight.
    events().kingdomFight.ckfNeedLeave = 1;
    pass(1.5f);
    // Closing the popup this way is no answer, so the question comes back. The Back key further
    // down does count as one and sends ckf.leave once, although the server refuses it.
    popups().removeAllPopupView();  // as on the way to another scene
    pass(1.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::kingdomWarCityReturns)));
    press(Key::Back);
    pass(3);
    EXPECT_EQ(sent.count("ckf.leave"), 1);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::kingdomWarCityReturns))));

    press(Key::Back);
    pass(180);
    EXPECT_THAT(screen(), Contains(textFor(Text::kingdomWarCityReturns))) << "he still has to leave";
}

// Five pieces of news are announced, three of them alike. As tips the three become one banner,
// which makes 2 with "the first". As chat each of them rolls, which makes 4.
TEST_F(HudNewsTest, NewsThatComeAgainWhileTheyWaitRollOnceButEachCallOfAHornIsHeard) {
    EXPECT_EQ(bannersBeforeTheLast(FlyHintType::Tip), 2);
    EXPECT_EQ(bannersBeforeTheLast(FlyHintType::Chat), 4);
}

// Bears has to wait behind the gates, and its text is made from the time left when its turn comes.
// The 40 seconds of Wolves run out in the queue, so that news is dropped. Foxes shows that even 20
// seconds read as 1 min.
TEST_F(HudNewsTest, NewsThatHadToWaitTellTheTimeThatIsLeft) {
    auto tell = [&](const char* alliance, int seconds) {
        deliverPush("push.kingdom.throne.owner.countdown",
                    fmt::format(R"({{"allianceName": "{}", "countdown": {}}})", alliance, seconds * 1000));
    };
    // Gives back a check instead of a result, so that passUntil can read the screen afresh each
    // time.
    auto reads = [](const char* text) { return [=] { return testing::Matches(Contains(HasSubstr(text)))(screen()); }; };
    announce("The gates of the capital stand open for a day", FlyHintType::Kingdom, 60);
    tell("Bears", 100);
    tell("Wolves", 40);
    EXPECT_TRUE(passUntil(reads("Bears wins the throne in 1 min."), 40));
    EXPECT_FALSE(passUntil(reads("Wolves"), 40)) << "that is over by now";
    tell("Foxes", 20);
    EXPECT_TRUE(reads("Foxes wins the throne in 1 min.")());
}

// The push itself shows a notice at once, and reminders follow at 900, 600, 300 and 60 seconds
// before the stop. Each round of the loop checks the notice before the named reminder, lets it
// roll away, finds nothing ten seconds early and stops at the reminder's second. The reminder at
// 60 is therefore checked after the loop.
TEST_F(HudNewsTest, ThePlayerIsRemindedThatTheServersGoDown) {
    constexpr int secondsToRead = 20;
    auto isTold = [] { return testing::Matches(Contains(HasSubstr("Maintenance begins")))(screen()); };
    int64_t stop = unixTime() + 1200;
    // Goes by the clock, so the seconds spent reading are not waited for twice.
    auto waitUntil = [=](int64_t secondsLeft) { skip(double(stop - unixTime() - secondsLeft)); };
    deliverPush("push.server.tostop", fmt::format(R"({{"time": {}}})", stop * 1000));
    for (int reminder : {900, 600, 300, 60}) {
        EXPECT_TRUE(isTold()) << reminder;
        hurry(secondsToRead);
        waitUntil(reminder + 10);
        EXPECT_FALSE(isTold()) << reminder;
        waitUntil(reminder);
    }
    EXPECT_TRUE(isTold());
}

struct PupilsNewsTest : Pupil {};

// A push that arrives during the tutorial is held back, not lost: it shows after setGuide, without
// being delivered again.
TEST_F(PupilsNewsTest, WhoHasLearntTheGameIsToldThatTheServersGoDown) {
    auto isTold = [] { return testing::Matches(Contains(HasSubstr("Maintenance begins")))(screen()); };
    begin();
    deliverPush("push.server.tostop", fmt::format(R"({{"time": {}}})", (unixTime() + 1200) * 1000));
    hurry(2);
    EXPECT_FALSE(isTold());
    guide().setGuide("");
    hurry(2);
    EXPECT_TRUE(isTold());
}

TEST_F(HudNewsTest, TheTitleBarExplainsTheViewThatAsksForIt) {
    hud().showResourceBar(true);  // as the page of a building leaves it
    openFullView(make<PopupBaseView>());
    hud().setCopyBtnVisible(true, ViewHelp::Hospital);
    pass(0.5f);
    // 44 below the upper edge, since y grows upwards. The place is measured from the top so that
    // it fits other screen heights.
    tap(Vec2{596, Director::shared().getWinSize().height - 44});
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::helpTitleHospital)));
}

}  // namespace
