/*
 * Plays an alliance's siege by monsters, from an officer's call through ten waves to the payment,
 * and checks the texts on the screen against the records and mails that the server keeps. Tests
 * set ranks and records on the server, open a view afresh and move the clock with skip, pass and
 * hurry. Their numbers hang together: they step through a siege as 60 seconds and ten spans of
 * 180, which makes 1860, and wait 600 more for the payment. The phase function is tested alone on
 * plain times, and some tests feed a view with made-up replies or event times.
 */
#include "game/alliance/events/AllianceActBossView.h"
#include "game/alliance/events/AllianceActivityRewardView.h"
#include "game/alliance/events/AllianceActivityView.h"
#include "game/alliance/events/MonsterSiegeCommands.h"
#include "game/alliance/events/SiegePhase.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/buildings/watchtower/WatchtowerView.h"
#include "game/events/ActivityController.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceEvents.h"
#include "game/texts/castle/Watchtower.h"
#include "game/ui/popups/PopupBaseView.h"
#include "host/answers/alliance/Roster.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/March.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/storm/Agreeing.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

namespace {

// The ends stay the same in all cases (event 100, siege 40, reward 60); only the two starts and
// the clock vary. The rows sit on the borders: at its very start, 10, the event is still Coming
// and at 11 it is Open; a siege is Running at 39, but in Reckoning from 40 up to and including 60,
// and Over at 61.
TEST(SiegePhaseTest, FollowsTheClock) {
    using enum SiegePhase;
    struct Case {
        double eventStart, siegeStart, now;
        SiegePhase phase;
    };
    for (auto [eventStart, siegeStart, now, phase] : {Case{0, 0, 50, Unknown},
                                                      {10, 0, 10, Coming},
                                                      {10, 0, 11, Open},
                                                      {10, 0, 100, Over},
                                                      {10, 20, 39, Running},
                                                      {10, 20, 40, Reckoning},
                                                      {10, 20, 60, Reckoning},
                                                      {10, 20, 61, Over}}) {
        // A start of 0 means that there is none: {0, 0, 50} gives Unknown although 50 lies before
        // the end, and with siegeStart 0 the event is Open at 11 although siegeET and rewardTime
        // are set.
        AllianceActivityInfo siege;
        siege.activityST = eventStart, siege.activityET = 100;
        siege.siegeST = siegeStart, siege.siegeET = 40, siege.rewardTime = 60;
        EXPECT_EQ(phaseOf(siege, now), phase) << siegeStart << " at " << now;
    }
}

// The world is quieted on the server before the state is fetched, so the client begins with the
// quiet one.
struct AllianceEventsTest : Story {
    AllianceEventsTest() {
        Wars::quietWorld(server);
        fetchState();
    }

    static AllianceActivityInfo& siege() { return events().allianceActivity; }
    // Closes what is open first, so that a text found afterwards belongs to the new view and not
    // to one beneath it.
    static void openAnew(PopupBaseView* view) {
        popups().removeAllPopupView();
        openAsPopup(view);
    }
    // Calls the siege as a player does, by taps, and ends on the world map. The rank is set here,
    // so a test that needs another one must set it afterwards. The ASSERT leaves only this helper
    // when it fails; the test that called it goes on.
    void callMonsters() {
        takeRank(server, AllianceRank::Officer);
        openAnew(AllianceActivityView::create());
        tapText("Start the siege");
        tapText("Confirm");
        ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
        hurry(3);
    }
    // Counts in the server's mailbox, not in what the client has loaded, so no mail view has to be
    // open.
    int countMails(int type) {
        return int(std::ranges::count(Mailbox(server).all(), type, [](auto& mail) { return mail->integer("type"); }));
    }
};

using SiegeStory = Agreeing<AllianceEventsTest>;

// The connection is lost while answers still take six seconds. Until the state of the siege is
// known, the view must not claim that none is announced; once answers are quick again, it has to
// recover by itself and offer the start.
TEST_F(AllianceEventsTest, ASiegeIsNotCalledUnannouncedBecauseTheLineWasLost) {
    server.delay = 6;
    openPopup(AllianceActivityView::create());
    hurry(1);
    server.loseConnection();
    hurry(1);
    EXPECT_THAT(screen(), testing::Not(Contains(textFor(Text::siegeNotAnnounced))));
    server.delay = 0;
    hurry(12);
    EXPECT_THAT(screen(), Contains("Start the siege"));
}

TEST_F(SiegeStory, AnOfficerCallsTheMonstersWhoComeInWavesAndLeaveRewards) {
    takeRank(server, 3);
    openAnew(AllianceActivityView::create());
    tapText("Start the siege");
    EXPECT_THAT(screen(), Contains(textFor(Text::siegeNeedsHigherRank)));

    // Both counts are taken before the call, because the mailbox may hold mails of these types
    // already; later checks compare with them.
    int reports = countMails(MailType::Battle), notices = countMails(MailType::KeyedNotice);
    callMonsters();
    skip(60);
    hurry(1);
    EXPECT_EQ(watchtower().checkMonsterWar(), true);
    openAnew(AllianceActivityView::create());
    EXPECT_THAT(screen(), IsSupersetOf({"Wave 1", "Black Knight"}));
    skip(180);
    hurry(3);
    EXPECT_THAT(screen(), Contains("Wave 2"));
    tapText("Battles");
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({"Battle bulletin", "Black Knight", "(RVN)Rowena"}));

    openAnew(AllianceActivityView::create());
    // 60 + 180 + 1650 = 1890 seconds since the call: past the last wave at 1860, but well before
    // the payment 600 seconds later, so the view must count down to the rewards.
    skip(1650);
    hurry(1);
    EXPECT_THAT(screen(), Contains(StartsWith("Rewards in ")));
    EXPECT_GT(siege().userKill, 50);
    EXPECT_EQ(countMails(MailType::Battle), reports + 11) << "ten waves and the summary";
    tapText("Rewards");
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({"Stage I", "Reached"}));
    tapText("Player rank");
    tapText("All prizes");
    EXPECT_THAT(screen(), Contains("Player rank 2"));

    // The notice of the payment must not come early: the count is unchanged now and grows only
    // once the 600 seconds are over.
    EXPECT_EQ(countMails(MailType::KeyedNotice), notices);
    skip(600);
    EXPECT_GT(countMails(MailType::KeyedNotice), notices);

    // Opens the report of every battle mail written since the siege began. Older battle mails are
    // passed over, as they need not speak of points.
    for (auto& mail : Mailbox(server).all()) {
        if (mail->integer("type") != MailType::Battle ||
            mail->integer64("createTime") < server.kept("siege").integer64("siegeST"))
            continue;
        popups().removeAllPopupView();
        open(BattleReportMailPopUpView::create(MailStore::findMail(mail->text("uid"))));
        EXPECT_THAT(screen(), Contains("Your points"));
    }
}

// Follows one siege in the alliance's view and a second one in the watchtower. The view is opened
// before anybody has called the monsters and is never reopened, so each new wave must reach it
// while it stands open.
TEST_F(AllianceEventsTest, TheSiegeThatAnotherOfficerCallsIsFollowedToItsEnd) {
    // Returns a condition for passUntil, with the text made once beforehand. To ask just once,
    // call the result as well: waveOnScreen(0)().
    auto waveOnScreen = [](int wave) {
        return [text = textFor(Text::siegeWaveNumber, std::to_string(wave))] { return std::ranges::count(screen(), text) > 0; };
    };
    // Functions rather than views, because each view must be created in its own round, after the
    // popups of the round before are gone.
    const std::function<PopupBaseView*()> views[] = {
        [] { return AllianceActivityView::create(); },
        [] { return WatchtowerView::create(city().getMaxLvBuildByType(BuildingType::Watchtower)); }};
    takeRank(server, AllianceRank::Leader);  // others leave the call to her
    skip(13 * 3600);
    for (auto& create : views) {
        openAnew(create());
        // With the lowest rank she no longer holds up the call, so another officer makes it. It
        // happens after the view has opened, which is why no wave may be shown before.
        takeRank(server, AllianceRank::Lowest);
        pass(1.1f);
        EXPECT_FALSE(waveOnScreen(0)());
        EXPECT_TRUE(passUntil(waveOnScreen(1), 5));
        skip(60);
        for (int wave = 2; wave <= 10; ++wave) {
            skip(180);
            EXPECT_TRUE(passUntil(waveOnScreen(wave), 8)) << wave;
        }
        skip(180);
        hurry(2);
        EXPECT_FALSE(waveOnScreen(10)()) << "it is over";
        skip(600);  // until she is paid for it, no other reaches her
        takeRank(server, AllianceRank::Leader);
        // Takes the finished siege off the alliance's record, so that the second round starts
        // without one, like the first.
        ownAlliance(server)->dictionary("siege")->clear();
    }
}

// The lair is read from the siege's record at each call, since it moves when the camp is lost.
// Comparing the wave's own lair with the new place shows that the march and the map agree.
TEST_F(AllianceEventsTest, TheMonstersCampWhereTheSiegeLeadsAndNobodySettlesThere) {
    auto lair = [this] { return Realm(server).place(ownAlliance(server)->dictionary("siege")->integer("lair")); };
    auto giantAt = [this](Place place) {
        auto* tile = Realm(server).at(place);
        return tile && tile->integer("t1") > Monster::ofAlliances;
    };
    callMonsters();
    Place camp = lair();
    EXPECT_THAT(screen(), Contains("Frost Giant"));
    EXPECT_FALSE(maySettleOn(server, Realm(server), camp, 2));

    Realm(server).remove(camp.index());  // a rally has beaten him
    // Her city takes the very tile that the giant held, so the next lair cannot be the old one
    // again.
    moveCity(server, camp);
    skip(60);
    Place next = lair();
    EXPECT_TRUE(giantAt(next));
    EXPECT_NE(next.index(), camp.index());
    auto wave = March::where(server, [](auto& march) { return march.kind() == MethodType8; }).at(0);
    EXPECT_EQ(wave->integer("lair"), next.index());
    // Together with the 60 seconds above this makes 1860, the whole siege, after which the giant
    // must be gone from the map.
    skip(1800);
    EXPECT_FALSE(giantAt(next)) << "the siege is over";
}

// Plays two lords of one alliance: Rowena calls, then the server is switched to the newcomer, who
// sees the same wave and is refused a second siege. He has no wave marching at first, as he had a
// shield when the siege began, and gets exactly one with the next wave.
TEST_F(AllianceEventsTest, ASiegeIsTheWholeAlliances) {
    bringAlong(server, newcomer, AllianceRank::Officer);
    callMonsters();
    skip(300);

    server.changePlayer(newcomer);
    // Without this the shield would keep the monsters away from him, as another test here shows
    // for sieges that others call.
    server.player()->dictionary("effectState")->remove(newcomersShield);
    server.catchUp();
    openAnew(AllianceActivityView::create());
    EXPECT_THAT(screen(), Contains("Wave 2"));
    deliver(new MonsterSiegeStartCommand);
    EXPECT_THAT(screen(), Contains(textFor(Refusal::AlreadyDone)));
    auto wavesOut = [this] { return March::where(server, [](auto& march) { return march.kind() == MethodType8; }).size(); };
    EXPECT_EQ(wavesOut(), 0u);
    skip(180);
    EXPECT_EQ(wavesOut(), 1u) << "he is besieged from the next wave on";
    skip(150);
    // The wave may be held or lost, depending on his troops; only the sum is fixed, at one battle
    // fought.
    EXPECT_EQ(server.kept("siege").integer("held") + server.kept("siege").integer("failed"), 1) << "however far he lives";
    // Gives the server back to Rowena, whom the fixture began with.
    server.changePlayer(rowena);
}

// She leaves at 1861 seconds, one after the last wave ends and before the payment. The kills are
// written into the record by hand, so the reward does not depend on how the battles went: 100
// kills earn the first stage.
TEST_F(AllianceEventsTest, WhoLeavesAfterTheSiegeIsPaidForItAllTheSame) {
    callMonsters();
    update(server.kept("siege"), *recordOf({{"round", 10}, {"userKill", 100}}));
    skip(1861);
    release(server, *ownAlliance(server), ownLord(server));
    skip(600);
    EXPECT_TRUE(findRecord(*server.player()->array("mails"), "rewardId", "wood,0,5000|food,0,5000")) << "the first stage";
}

// The wave is asserted to be on the screen first; otherwise its absence later would prove nothing.
// Membership ends on the server, and only fetchState tells the client.
TEST_F(AllianceEventsTest, WhoLeavesDuringTheSiegeReadsNoMoreOfIt) {
    callMonsters();
    openAnew(AllianceActivityView::create());
    ASSERT_THAT(screen(), Contains(textFor(Text::siegeWaveNumber, "1")));
    setMembership(server, server.uid(), "", 0);
    fetchState();
    openAnew(AllianceActivityView::create());
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::siegeWaveNumber, "1"))));
    EXPECT_THAT(screen(), Contains(textFor(Text::joinAllianceForSiege)));
}

TEST_F(AllianceEventsTest, ASiegeDoesNotFollowWhoJoinsAnotherAlliance) {
    callMonsters();
    openAnew(AllianceActivityView::create());
    ASSERT_THAT(screen(), Contains(textFor(Text::siegeWaveNumber, "1")));
    popups().removeAllPopupView();
    // The state is fetched after each step, so the client sees her first without an alliance and
    // then in the new one, and not a direct change.
    for (auto* alliance : {"", "al_wolves"}) {
        setMembership(server, server.uid(), alliance, AllianceRank::Lowest);
        fetchState();
    }
    // With an empty answer the server adds nothing, so any wave on the screen could come only from
    // what the client still remembers of the old siege.
    answerWith("monster.siege.activity.info", "{}");
    openAnew(WatchtowerView::create(city().getMaxLvBuildByType(BuildingType::Watchtower)));
    settle();
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::siegeWaveNumber, "1"))));
}

// He gets the lowest rank so that another officer makes the call, which takes up to 13 hours. The
// round above 0 proves that a siege did take place, without which an unchanged count of reports
// would say nothing.
TEST_F(AllianceEventsTest, AProtectedNewcomerIsSparedWhenOthersCallTheMonsters) {
    recordAt(*server.player(), "effectState").set(newcomersShield, ServerTime::now() + 3 * ServerTime::day);
    int reports = countMails(MailType::Battle);
    takeRank(server, AllianceRank::Lowest);
    skip(12 * 3600);
    skip(3600);
    EXPECT_GT(server.kept("siege").integer("round"), 0) << "another officer has called them";
    EXPECT_EQ(countMails(MailType::Battle), reports);
}

// The counterpart of the test before: the shield is the same, but he calls the monsters himself,
// and battles reach him all the same.
TEST_F(AllianceEventsTest, ANewcomerFacesTheMonstersThatHeHasCalled) {
    recordAt(*server.player(), "effectState").set(newcomersShield, ServerTime::now() + 3 * ServerTime::day);
    int reports = countMails(MailType::Battle);
    callMonsters();
    skip(300);
    EXPECT_GT(countMails(MailType::Battle), reports);
}

// While the answer is still on its way, the siege's view is closed and another one opened. When
// the answer comes, it must not close or cover the view she has moved on to.
TEST_F(AllianceEventsTest, TheSiegeBeginsWithoutAnOfficerWhoHasGoneOn) {
    takeRank(server, AllianceRank::Officer);
    openAnew(AllianceActivityView::create());
    tapText("Start the siege");
    PopupBaseView* other = nullptr;
    auto goOn = [&] {
        front()->closeSelf();
        other = open(AllianceWarView::create());
    };
    answerAfterWheel(
        server, [] { tapText("Confirm"); }, goOn);
    EXPECT_EQ(front(), other);
}

TEST_F(AllianceEventsTest, AnOfficerIsToldWhenTheEventEndsTooSoonForASiege) {
    constexpr int tooShort = 30 * 60;
    takeRank(server, AllianceRank::Leader);  // others leave the call to her
    // Skips to the moment when just 30 minutes of the event are left. These are 1800 seconds,
    // fewer than the 1860 of a siege.
    skip(int((runOf(server, EventId::Siege).end - ServerTime::now()) / ServerTime::second) - tooShort);
    openAnew(AllianceActivityView::create());
    tapText("Start the siege");
    tapText("Confirm");
    EXPECT_THAT(screen(), Contains(textFor("siege_too_late")));
}

TEST_F(AllianceEventsTest, WhatIsKnownOfTheSiegeOutlastsAFailureAndWavesAreNotAskedForWithoutEnd) {
    // Braces are doubled because fmt reads single ones as places for arguments: {0} is an hour
    // from now, {1} is now. So the siege runs, but its next round is already due.
    auto times = fmt::format(
        R"({{"round": 3, "activityST": {1}, "siegeST": {1}, "activityET": {0}, "siegeET": {0}, "nextRoundTime": {1}}})",
        ServerTime::now() + ServerTime::hour, ServerTime::now());
    answerWith("monster.siege.activity.info", times);
    openAnew(AllianceActivityView::create());
    hurry(15);
    // The answer always names a round that is due, which would invite another question each time.
    // Five requests in 15 seconds is the exact number allowed here.
    EXPECT_EQ(sent.count("monster.siege.activity.info"), 5);
    refuse("monster.siege.activity.info", "refusal_not_found");
    openAnew(AllianceActivityView::create());
    EXPECT_THAT(screen(), Contains("Wave 3"));
}

// Opens the view twice with the same reply: if the second one were added to the first, the stage
// would show twice. Stages are counted from 0, so rank 29 reads as XXX.
TEST_F(AllianceEventsTest, RewardTablesAreReplacedByTheNextReply) {
    answerWith("monster.siege.reward.info", R"({"msReward": {"gole": [{"rank": 29, "memberKill": 1}], "allianceKill": []}})");
    openAnew(AllianceActivityRewardView::create());
    openAnew(AllianceActivityRewardView::create());
    EXPECT_THAT(screen(), Contains("Stage XXX").Times(1));
    EXPECT_THAT(screen(), Contains("Not reached"));
}

// The boss's time runs from 100 to 200 seconds ahead. The countdown begins at 1:40, and the check
// leaves the seconds open. After 210 seconds he is gone, and a tap must not even ask the server
// for his place.
TEST_F(AllianceEventsTest, TheBossIsAwaitedAndFoundOnlyInHisTime) {
    auto* event = events().getActObj("57006");
    event->startTime = gameTime() + 100;
    event->endTime = event->startTime + 100;
    openAnew(AllianceActBossView::create(event));
    EXPECT_THAT(screen(), Contains(HasSubstr("appears in\n00:01:")));
    skip(210);
    tapText("Call a rally");
    EXPECT_EQ(sent.count("get.act.boss.point"), 0);

    // Moves the end to 1200 seconds after the first reading of the clock, so that at 210 he is
    // there again, and the same tap leads to the map.
    event->endTime += 1000;
    openAnew(AllianceActBossView::create(event));
    tapText("Call a rally");
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::World; }));
}

}  // namespace
