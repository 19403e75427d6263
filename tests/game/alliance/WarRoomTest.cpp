/*
 * Plays alliance wars through the game's own views while a server in the same process holds the
 * marches, rallies and territories. Tests arrange something on that server or send a push, tap
 * what is on the screen by its text, then compare the screen, the game's state, the requests sent
 * and the server's records. RallyStory calls a real rally from the map and follows its marches,
 * whereas WarRoomTest often lists ready-made war records or gives one straight to a view. Both the
 * server's marches and the game's copy of them are read, and the two may differ until a push or an
 * answer has come through. Game time has to be moved on by hand between a step and its check.
 */
#include "game/alliance/war/AllianceWarDetailView.h"
#include "game/alliance/war/AllianceWarResultView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunDetailView.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/WorldTiles.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/map/TilePanels.h"
#include "game/world/pushes/MarchNews.h"
#include "game/world/tiles/NewBaseTileInfo.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldMapView.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/Lords.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;
using testing::StartsWith;

namespace {

// Reads the count that the game keeps for its own alliance, not the rows of a list, so it can be
// checked with no view open.
int warCount() { return ownAlliance().militaryNum; }

// Needs the deployment view in front. The assertion leaves only this helper when that view is
// missing, so the calling test records the failure and still runs on.
void sendTroops() {
    auto* deployment = PlayedGame::front<BattleView>();
    ASSERT_TRUE(deployment);
    PlayedGame::tap(deployment->getGuideNode("attack"));
    PlayedGame::hurry(1);
}

// Starts from a quiet world in which the player owns a war hall. The state is fetched last,
// because the building is added on the server and the game has to hear of it before a rally is
// called.
struct RallyStory : Agreeing<MapGame> {
    RallyStory() {
        Wars::quietWorld(server);
        own(server, BuildingType::WarHall, 18, 1);
        fetchState();
    }
    // Asks the server's marches rather than the game's copy. Loops that wait on it therefore end
    // when the server has let the march go, and the game may need a moment more to follow.
    bool isOut() { return std::ranges::any_of(March::all(server), &March::isOwn); }
    /// Rowena calls her allies against Baldur's city. They set out in ten minutes.
    void callRally() {
        tapTile(lordOf(server, baldur)->point);
        tapButton(TileButtonState::Rally);
        hurry(1);
        tapText("Rally");  // in spite of the warning
        hurry(1);
        // This choice is the wait that the tests use up with skip(600): ten minutes of sixty
        // seconds.
        tapText("10m");
        tapText(textFor(Text::confirm));
        sendTroops();
    }
};

TEST_F(RallyStory, ThePlayerCallsARallyAlliesJoinItFightsAndHeReadsItsReport) {
    callRally();
    EXPECT_THAT(screen(), IsSupersetOf({"Rally details", "Baldur", "Rowena", "3", "Rallying"}));
    // The prefix leaves the last digit open and so accepts 00:09:50 to 00:09:59, since a few of
    // the 600 seconds go by during the taps.
    EXPECT_THAT(screen(), Contains(StartsWith("Waiting 00:09:5")));
    tapText("Open place");
    EXPECT_THAT(screen(), Contains("You are leading this rally."));

    skip(600);
    EXPECT_THAT(screen(), Contains(StartsWith("Marching ")));
    EXPECT_THAT(screen(), Not(Contains("Recall the rally")));
    EXPECT_EQ(warCount(), 1);
    // The march is looked up once the rally has set out, and its arrival is kept as a number,
    // because the record itself changes with the speed-up.
    auto leader = March::ofPlayer(server).at(0);
    int64_t arrival = leader->integer64("et");
    constexpr int marchSpeedUp = 200211;
    // The command names the team, not the march, and spends one item that is added to the city on
    // the spot, whose uuid it needs.
    deliver(new WorldMarchSpeedUpCommand(leader->text("team"), ServerCity(server).addItem(marchSpeedUp, 1).text("uuid")));
    EXPECT_NE(leader->integer64("et"), arrival) << "the game speeds a rally up by its team";
    // Waits in steps of 20 seconds, 1,200 at most, so a rally that does not come home fails the
    // checks below instead of hanging the test.
    for (int steps = 0; steps < 60 && isOut(); ++steps) skip(20);
    EXPECT_FALSE(isAnyViewOpen()) << "the details go with the rally";
    EXPECT_EQ(warCount(), 0);

    tapPicture("icon_op_mail.png");
    hurry(1);
    tapText("Battle reports");
    hurry(1);
    // The report is picked by its age, so other march times or longer waits before this point can
    // change the label to look for.
    tapText("1m ago");
    hurry(1);
    EXPECT_THAT(screen(), Contains(textFor(Text::reportOpponents, textFor(Text::battleTeamOf, "(RVN)Rowena"), "(WLF)Baldur")));

    popups().removeAllPopupView();
    open(AllianceWarView::create());
    tapText("Battle bulletin");
    hurry(1);
    EXPECT_THAT(screen(), IsSupersetOf({"(RVN)Rowena", "(WLF)Baldur", "Victory", "Defeat"}));
}

// Covers the stretch between setting out and arrival: no free places, the joint power of the
// armies, and the allies still named after the march they follow is sped up.
TEST_F(RallyStory, AlliesAreSeenInTheWarRoomUntilTheyArrive) {
    callRally();
    skip(600);
    auto allies = March::where(server, [](auto& march) { return march->has("follows"); });
    ASSERT_EQ(allies.size(), 2u);
    popups().removeAllPopupView();
    open(AllianceWarView::create());
    // A free place is known by its picture, not by a text, so sprites are counted whose frame is
    // the very one that the cache returns.
    auto* freePlace = FrameCache::shared().getFrame("icon_hospital.png");
    EXPECT_EQ(std::ranges::count(allShown<Sprite>(), freePlace, &Sprite::getFrame), 0) << "nobody can join any more";
    tapText("Target");
    hurry(1);
    int64_t power = 0;
    // Sums the armies of the marches that share the first ally's team, straight from the server,
    // for comparison with the formatted number on the screen.
    for (auto& march : March::where(server, [&](auto& march) { return march->text("team") == allies[0]->text("team"); }))
        power += int64_t(sumOf(march.army(), "power"));
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(power))) << "of the armies, not of their lords";
    // An ally's "follows" holds the uuid of the march it goes with, so this speeds up that march
    // and not the ally's own.
    March::find(server, allies[0]->text("follows"))->speedUp(5 * ServerTime::second);
    hurry(1);
    for (auto& ally : allies) EXPECT_THAT(screen(), Contains(ally->text("o")));
}

TEST_F(RallyStory, ItsLeaderCallsItBackOnItsWayForTheGoldThatHeReads) {
    callRally();
    popups().removeAllPopupView();
    skip(600);
    // With none of the item in stock the game has to offer it for gold. The gold is noted before
    // the first tap, and although the label is tapped twice, only one price may be gone at the
    // end: 1,000 gold and a price of 200 must leave 800.
    toolOf(ItemId::RallyRecall).setCNT(0);
    auto gold = player().gold;
    view().showTroopInfo(March::ofPlayer(server).at(0).uuid());
    pass(0.5f);
    tapAndWait("Recall the rally");
    for (int taps = 0; taps < 2; ++taps) tapAndWait(textFor(Text::buyAndUse));
    hurry(1);
    EXPECT_EQ(player().gold, gold - toolOf(ItemId::RallyRecall).price);
    EXPECT_TRUE(std::ranges::all_of(March::all(server), &March::isReturning));
}

TEST_F(RallyStory, WhoJoinsAnAllysRallySeesItsArmyMayNotRecallItAndHasHisTroopsBack) {
    Wars::bringOn(server, Wars::AllysRally);
    open(AllianceWarView::create());
    tapText("Target");
    hurry(1);
    tapText("Tap to send your troops");
    sendTroops();
    popups().removeAllPopupView();

    // Searches the game's copy of the marches anew on each call, since entries come and go as time
    // passes and a kept iterator could go stale. isUnderWay reads through the result at once, so
    // it needs the player's march to be in the map.
    auto own = [] { return std::ranges::find_if(world().marches, [](auto& entry) { return entry.second.isOwn(); }); };
    auto isUnderWay = [&] { return own()->second.marchType == MethodRallyStart; };
    for (int steps = 0; steps < 100 && !isUnderWay(); ++steps) skip(10);
    ASSERT_TRUE(isUnderWay());
    // The team of a joined march doubles as the uuid of the leader's march, which is why it can be
    // looked up and shown like the player's own.
    auto leader = own()->second.team;
    ASSERT_TRUE(world().findMarch(leader));
    for (auto& uuid : {leader, own()->first}) {
        view().showTroopInfo(uuid);
        pass(0.5f);
        EXPECT_THAT(screen(), testing::AllOf(Contains("Speed up"), Contains("Troops"), Not(Contains("Recall the rally"))));
        closeTilePanels();
    }
    for (int steps = 0; steps < 200 && isOut(); ++steps) skip(10);
    EXPECT_FALSE(isOut());
    // The loop watched the server; this second lets the game drop its own copy before that is
    // checked.
    pass(1);
    EXPECT_EQ(own(), world().marches.end());
}

struct WarRoomTest : Story {
    // Closes the old views and lists the wars on the server before the new view opens, so its
    // first request already finds them. An empty list is allowed and stands for peace.
    void openWars(std::initializer_list<Object*> wars) {
        popups().removeAllPopupView();
        Wars::list(server, wars);
        open(AllianceWarView::create());
    }
    // Gives the record to the view without telling the server. A test in which the view asks the
    // server again has to list the war there as well.
    static void openDetail(const Dictionary* war) {
        popups().removeAllPopupView();
        open(AllianceWarDetailView::create(Wars::recordFor(war)));
    }
};

TEST_F(WarRoomTest, ThePlayerJoinsTheRallyOfAnAllyOnce) {
    Wars::quietWorld(server);
    fetchState();
    Wars::bringOn(server, Wars::AllysRally);
    auto tapPlace = [](const char* text) {
        open(AllianceWarView::create());
        tapText("Target");
        hurry(1);
        tapText(text);
    };
    tapPlace("Tap to send your troops");
    sendTroops();
    EXPECT_TRUE(sent.has("world.march", R"({"type": 5})"));
    hurry(3);
    tapPlace("Open place");
    EXPECT_THAT(screen(), Contains("Your troops are in this rally already."));
}

TEST_F(WarRoomTest, HelpIsSeenToComeByWhoeverLooksAtIt) {
    Wars::quietWorld(server);
    // Starts at the largest value so that the list of help is held back from the first request on.
    // The doorkeeper captures it by reference, so setting it later to the real arrival opens the
    // door at that moment.
    int64_t arrival = INT64_MAX;
    server.doorkeeper = [&](const std::string& command, Reply&) {  // a server may list only those who are there
        return command != "al.ref.list" || ServerTime::now() >= arrival;
    };
    open(YuanJunDetailView::create());
    Wars::bringOn(server, Wars::RaidAndHelp);
    settle();
    EXPECT_EQ(shown<ListView>()->count(), 0);
    arrival = March::where(server, [](auto& march) { return march.kind() == MethodReinforce; }).at(0)->integer64("et");
    // Turns the time left into seconds, as a double so that no fraction is cut off, and adds three
    // to be past the arrival: 90 seconds left make a skip of 93.
    skip(double(arrival - ServerTime::now()) / ServerTime::second + 3);
    settle();
    EXPECT_EQ(shown<ListView>()->count(), 1);
}

TEST_F(WarRoomTest, WhoHasJoinedARallyMayLeaveItUntilItSetsOut) {
    Wars::quietWorld(server);
    fetchState();
    Wars::bringOn(server, Wars::AllysRally);
    auto openRally = [] {
        popups().removeAllPopupView();
        open(AllianceWarView::create());
        tapText("Target");
        hurry(1);
    };
    openRally();
    tapText("Tap to send your troops");
    sendTroops();
    auto own = March::ofPlayer(server).at(0);
    openRally();
    EXPECT_THAT(screen(), Not(Contains("Send home"))) << "on its way it takes an item to call them back";
    // Passes the moment of arrival by a second. Before it the troops are on the road and the row
    // offers no way home; after it they wait with the rally and can leave.
    skip(double(own->integer64("et") - ServerTime::now()) / 1000 + 1);
    openRally();
    tapText("Send home");
    hurry(1);
    EXPECT_TRUE(own.isReturning());
    EXPECT_THAT(screen(), AllOf(Not(Contains("Rowena")), Contains("Tap to send your troops")));
}

TEST_F(WarRoomTest, NewsOfWarsHoldNobodyUp) {
    openWars({Wars::rally()});
    auto hearOfAnother = [&] {
        server.push("push.alliance.num", json(R"({"t": 0, "n": 2})"));
        settle();
    };
    refuse("alliance.team.ls", Refusal::NotAllowed);
    hearOfAnother();
    EXPECT_TRUE(front<AllianceWarView>()) << "he has not asked, and reads of no refusal";
    // This answer does not come at all, unlike the refusal above, so the tap that follows shows
    // that the view stays usable while a request is open.
    server.on("alliance.team.ls", [](const Dictionary&, Reply& reply) { reply.withhold(); });
    hearOfAnother();
    // One request from opening the list, one that was refused and one that was withheld: a failed
    // answer does not stop later news from asking again.
    EXPECT_EQ(sent.count("alliance.team.ls"), 3);
    tapText("Target");
    settle();
    EXPECT_TRUE(front<AllianceWarDetailView>());
}

TEST_F(WarRoomTest, WhoseFortressFallsFindsAMail) {
    Wars::quietWorld(server);
    constexpr double lostPerSecond = 10;
    Territory territory(server, 1);
    auto& building = *territory.on(fortress);
    building.set("oid", baldur);
    territory.setState(building, Territory::Falling, ServerTime::now(), lostPerSecond);
    // At 10 lost per second this costs the fortress 110,000, enough to bring it down.
    skip(11'000);
    EXPECT_FALSE(territory.on(fortress));
    auto mails = Mailbox(server).all();
    auto fallen = std::ranges::find_if(mails, [](auto& mail) { return mail->text("title") == "Fortress 1 has fallen"; });
    ASSERT_NE(fallen, mails.end());
    EXPECT_THAT((*fallen)->text("contents"), AllOf(HasSubstr("(WLF)Baldur"), HasSubstr(placeText(fortress))));
}

TEST_F(WarRoomTest, AnAttackOnAFortressIsListedUntilThatFalls) {
    Wars::quietWorld(server);
    auto attack = marchOf(server, nearestAllies(server, 1).front(), MethodNormal, *Realm(server).at(wolvesFortress));
    attack.setOut();
    open(AllianceWarView::create());
    EXPECT_THAT(screen(), Contains(StartsWith("(WLF)Fortress 1")));

    // Moves the arrival to now instead of waiting out the road; catchUp then makes the server deal
    // with it before the list is opened again.
    attack->set("et", ServerTime::now());
    server.catchUp();
    popups().removeAllPopupView();
    open(AllianceWarView::create());
    hurry(2);
    EXPECT_THAT(screen(), Contains(textFor(Text::stateRazing)));
    EXPECT_THAT(textsOn(shown<ListView>()), Contains("1")) << "one lord does it";
}

TEST_F(WarRoomTest, TheOpenListSeesHowAnAttackOnAFortressGoesOn) {
    Wars::quietWorld(server);
    auto attack = marchOf(server, membersOf(server, "al_wolves").at(0), MethodNormal, *Realm(server).at(fortress));
    attack->set("foe", osmund);
    attack.setOut();
    open(AllianceWarView::create());
    EXPECT_THAT(screen(), Contains(textFor(Text::allianceDefence)));
    skip(double(attack->integer64("et") - ServerTime::now()) / ServerTime::second + 2);
    hurry(2);
    EXPECT_THAT(screen(), Contains(textFor(Text::stateUnderAttack)));
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::nobodyAttacksAlliance))));

    // Clears the world while the list stays open, so the row has to go through news from the
    // server and not through a fresh view.
    Wars::quietWorld(server);
    hurry(3);
    EXPECT_THAT(screen(), Contains(textFor(Text::nobodyAttacksAlliance)));
}

TEST_F(WarRoomTest, AServerThatDoesNotKnowYetHowAFightForLandGoesOnIsAskedAgain) {
    auto* war = Wars::razing(10);
    // Empty plays the answer of a server that has not yet worked out the fight. The record turns
    // to Falling only after the first wait, so the game must ask a second time to show the razing.
    war->dictionary("territory")->set("stat", int(Territory::Empty));
    openWars({war});
    skip(12);
    war->dictionary("territory")->set("stat", int(Territory::Falling));
    Wars::list(server, {war});
    hurry(7);
    skip(20);
    EXPECT_EQ(warCount(), 1);
    EXPECT_THAT(screen(), Contains("Razing"));
}

TEST_F(WarRoomTest, TheListOpensWhereSomethingHappens) {
    openWars({Wars::march(Wars::againstUs), Wars::march()});
    EXPECT_THAT(screen(), Contains("(RVN)Osmund"));
    EXPECT_EQ(warCount(), 2);
    tapText("Defence");
    EXPECT_THAT(screen(), AllOf(Contains("(RVN)Mordred"), Not(Contains("(RVN)Osmund"))));
    // With nothing but an attack by monsters listed, the view opens on the defence without a tap.
    // Choosing the attacks must then show their empty text and not jump back.
    openWars({Wars::march(Wars::ofMonsters)});
    EXPECT_THAT(screen(), Contains("Black Knight"));
    tapText("Attack");
    EXPECT_THAT(screen(), Contains("Your alliance is attacking nobody.")) << "the player has chosen";
    openWars({});
    tapText("Attack");
    EXPECT_THAT(screen(), Contains("Your alliance is attacking nobody."));
}

TEST_F(WarRoomTest, ARowLeadsToThePlaceThatItsMarchIsAboutAndCoordinatesToTheirOwn) {
    constexpr int target = 783618, attacker = 768001;
    constexpr Vec2 middle{310, 190}, leftCoordinates{130, 74};
    // The Ref keeps each record alive through the loop, as openWars takes bare pointers. The last
    // case differs from the first only in the point tapped, and so leads to the attacker's tile
    // instead of the target's.
    const std::tuple<Ref<Dictionary>, Vec2, int> taps[] = {
        {Wars::march(), middle, target},
        {Wars::march(Wars::againstUs), middle, target},
        {Wars::razing(-10), middle, target},
        {Wars::march(), leftCoordinates, attacker},
    };
    for (auto& [war, place, tile] : taps) {
        openWars({war.get()});
        tap(shown<ListView>()->rowAt(0)->toWorld(place));
        ASSERT_TRUE(passUntil([] { return WorldMapView::instance() && WorldMapView::instance()->panels().getMenu(); }));
        pass(1);
        EXPECT_EQ(WorldMapView::instance()->panels().getMenu()->tile().getMainIndex(), tile);
        // Without this the next round's wait would end at once on the old menu and compare the
        // wrong tile.
        WorldMapView::instance()->panels().closeMenu();
    }
}

TEST_F(WarRoomTest, WhatHappenedWhileTheLineWasDownIsSeen) {
    openWars({Wars::march()});
    Wars::list(server, {Wars::march(), Wars::rally(R"({"targetName": "Ysolde", "maxSoldiers": 8000})")});
    fetchState();
    EXPECT_THAT(screen(), Contains(HasSubstr("Ysolde")));

    // The view is given the plain record with room for 9,000, while the server still lists 8,000.
    // Only a refresh after the state is fetched can bring the smaller number to the screen.
    openDetail(Wars::rally());
    fetchState();
    EXPECT_THAT(screen(), Contains("Troops: 3,000/8,000"));
}

TEST_F(WarRoomTest, TheOpenListHearsOfAnAttackAndOfItsEnd) {
    Wars::quietWorld(server);
    fetchState();
    open(AllianceWarView::create());
    EXPECT_THAT(screen(), Contains(textFor(Text::nobodyAttacksAlliance)));
    Wars::bringOn(server, Wars::RaidAndHelp);
    hurry(1);
    EXPECT_THAT(screen(), AllOf(Contains("(RVN)Rowena"), Not(Contains(textFor(Text::nobodyAttacksAlliance)))));
    Wars::quietWorld(server);
    hurry(2);
    EXPECT_THAT(screen(), Contains(textFor(Text::nobodyAttacksAlliance)));
}

TEST_F(WarRoomTest, NobodyIsLedToARallyThatHasBeenCalledOff) {
    // The server knows of no war while the view still shows one, so the push makes the view find
    // out that its rally is gone.
    Wars::list(server, {});
    openDetail(Wars::rally());
    deliverPush("push.alliance.num", R"({"t": 0, "n": 0})");
    hurry(2);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(WarRoomTest, AMarchLeavesTheListOnArrivalUnlessItRazes) {
    openWars({Wars::march(), Wars::razing(100)});
    // By now both marches have arrived. The plain attack leaves the count, 2 to 1, while the
    // razing stays until its fight is over.
    skip(121);
    EXPECT_EQ(warCount(), 1);
    EXPECT_THAT(screen(), AllOf(Contains("Razing"), Not(Contains("Our attack"))));
    skip(300);
    EXPECT_EQ(warCount(), 0);
}

TEST_F(WarRoomTest, ARallyIsListedBeforeItIsKnownWhenItArrives) {
    auto* rally = Wars::rally();
    rally->remove("marchTime");
    openWars({rally});
    skip(5);
    EXPECT_EQ(warCount(), 1);
    EXPECT_THAT(screen(), Contains(HasSubstr("Baldur")));

    // From here the rally has 300 seconds to go. After 60 and 1 about 239 are left, shown as
    // 00:03:59, and the next 240 carry it past arrival and off the list.
    rally->set("marchTime", Wars::in(300));
    Wars::list(server, {rally});
    skip(60);
    hurry(1);
    EXPECT_THAT(screen(), Contains(StartsWith("00:03:5"))) << "it has set out";
    skip(240);
    EXPECT_EQ(warCount(), 0);
}

TEST_F(WarRoomTest, WhoIsLateIsLeftBehind) {
    openDetail(Wars::rally());
    EXPECT_THAT(screen(), IsSupersetOf({"Percy", "Troops: 3,000/9,000"}));
    // The rally sets out within this minute without Percy, whose 1,000 troops come off the total:
    // 3,000 to 2,000.
    skip(61);
    EXPECT_THAT(screen(), AllOf(Not(Contains("Percy")), IsSupersetOf({"Troops: 2,000/9,000", "The rally has set out"})));

    openDetail(Wars::rally());
    popups().addPopupInView(AllianceWarResultView::create());
    hurry(1);
    // The new arrival, ten seconds from now, comes before the rally sets out. The push reaches the
    // detail view while it lies under another one, and must not be lost there. Doubled braces are
    // how fmt writes a single one.
    deliverPush("push.alliance.march.spd", fmt::format(R"({{"uuid": "march of Percy", "et": {}}})", Wars::in(10)));
    popups().goBackPopupView();
    skip(61);
    EXPECT_THAT(screen(), Contains("Percy")) << "he was sped up while another view was in front";
}

TEST_F(WarRoomTest, WhoWasSentHomeComesBackWhenTheServerRefuses) {
    Wars::list(server, {Wars::rally(Wars::ledByRowena)});
    openDetail(Wars::rally(Wars::ledByRowena));
    answerWith("al.ref.return", "{}");
    tapText("Percy");
    tapText("Send home");
    EXPECT_THAT(screen(), Contains("Send the troops of Percy home?"));
    tapText(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("al.ref.return", R"({"uuid": "march of Percy", "teamId": "team"})"));
    EXPECT_THAT(screen(), AllOf(Not(Contains("Percy")), Contains("Troops: 2,000/9,000")));

    // The same steps as for Percy, but with a refusal: Kay has to be on the list again once the
    // answer is in.
    refuse("al.ref.return", "refusal_not_found");
    tapAll({"Kay", "Send home", textFor(Text::confirm)});
    hurry(1);
    EXPECT_THAT(screen(), Contains("Kay"));

    skip(60);
    // A dialog is still in front, so its confirm button is tapped before Kay can be.
    tapAll({textFor(Text::confirm), "Kay"});
    EXPECT_THAT(screen(), AllOf(Contains("Levy"), Not(Contains("Send home")))) << "the rally has set out";
}

TEST_F(WarRoomTest, ThePlayersReinforcementStaysUntilTheServerLetsItGo) {
    auto* war = Wars::rally(Wars::againstUs);
    war->set("reinforce", listOf({Wars::troopsOf(rowena, "Rowena")}));
    openDetail(war);
    // The player's own troops go home by world.march.retreat, whereas those of allies go by
    // al.ref.return, so refusing the latter would not touch this test.
    refuse("world.march.retreat", "refusal_not_found");
    tapText("Send home");
    EXPECT_THAT(screen(), Contains("Troops: 1,000"));
    answerWith("world.march.retreat", "{}");
    tapText("Send home");
    EXPECT_THAT(screen(), AllOf(Not(Contains("Troops: 1,000")), Contains("Reinforce")));
}

TEST_F(WarRoomTest, JoiningWarnsUntilThePlayerAgreesAndStopsAtTheLimits) {
    openDetail(Wars::rally());
    // Cancel must leave the player where he was, and the question must come again on the second
    // tap; only agreeing leads to the deployment.
    for (auto answer : {std::string("Cancel"), textFor(Text::rallyMarch)}) {
        tapText("Tap to send your troops");
        EXPECT_THAT(screen(), Contains(textFor(Text::askToAttackLord)));
        tapText(answer);
        hurry(1);
    }
    EXPECT_TRUE(front<BattleView>());

    state().worldConfig.bossMaxMember = 3;
    // The first case fills the rally to its 9,000, so there is no room for troops. The second
    // turns the target into a monster, to which the limit of three members set above applies.
    for (auto [changes, place, hint] :
         {std::tuple(R"({"currSoldiers": 9000})", "Open place", "no room"),
          std::tuple(R"({"targetType": 15, "monsterId": 9801})", "Tap to send your troops", "No more than 3")}) {
        popups().removeAllFlyHints();
        openDetail(Wars::rally(changes));
        tapText(place);
        EXPECT_THAT(screen(), Contains(HasSubstr(hint)));
    }
}

TEST_F(WarRoomTest, NoTapEndsAShieldOrARallyUnasked) {
    player().protectEndTime = mapTime() + 60'000;
    openDetail(Wars::march());
    tapText("Attack");
    EXPECT_THAT(screen(), Contains(textFor(Text::askToEndProtection)));

    openDetail(Wars::rally(Wars::ledByRowena));
    tapText("Recall the rally");
    hurry(1);
    // Checked before confirming, so the first tap is known to have asked only and sent nothing.
    EXPECT_EQ(sent.count("alliance.team.cancel"), 0);
    tapText(textFor(Text::confirm));
    EXPECT_TRUE(sent.has("alliance.team.cancel"));
}

TEST_F(WarRoomTest, AReinforcementIsLookedIntoAndSentHome) {
    Wars::bringOn(server, Wars::RaidAndHelp);
    auto help = March::where(server, [](auto& march) { return march.kind() == MethodReinforce; }).at(0);
    auto sendHome = [&] {
        tapText(help->text("o"));
        tapText("Send home");
        tapText(textFor(Text::confirm));
        hurry(1);
    };
    open(YuanJunDetailView::create());
    EXPECT_THAT(screen(), Contains(CC_CMDITOA(sizeOf(help.army())) + "/1,200"));
    sendHome();
    EXPECT_TRUE(help.isReturning());
    EXPECT_THAT(screen(), IsSupersetOf({"0/1,200", "No ally has sent troops to your city."}));

    popups().removeAllPopupView();
    // Puts the march that was just sent home back in the city, so the same ally can be sent away
    // again, this time against a refusal.
    help->set("sType", int(MarchState::Staying));
    help->set("dp", help->integer("sp"));
    open(YuanJunDetailView::create());
    refuse("al.ref.return", "refusal_not_found");
    sendHome();
    EXPECT_THAT(screen(), Contains(help->text("o")));
}

TEST_F(WarRoomTest, TheBulletinAsksForEachPageOnce) {
    auto& fights = listAt(*ownAlliance(server), "fights");
    // Thirty battles, newest first: times run from 1000 down to 971 and names from 0 to 29. The
    // first page takes 20 of them and leaves 10 for the second.
    for (int i = 0; i < 30; ++i) fights.add(recordOf({{"time", 1000 - i}, {"att", recordOf({{"name", i}})}}));
    open(AllianceWarResultView::create());
    auto* list = shown<ListView>();
    ASSERT_EQ(list->count(), 20);
    // The slow answer keeps the first pull's request open during the second pull. Two requests in
    // all, one for opening and one for both pulls, show that a page under way is not asked for
    // twice.
    server.delay = 3;
    for (int pulls = 0; pulls < 2; ++pulls) {
        list->scrollToEnd();
        touch({320, 300}, {320, 700});
    }
    hurry(4);
    EXPECT_EQ(list->count(), 30);
    EXPECT_EQ(sent.count("al.fight.bulletin"), 2);

    // A newer battle in front moves the others down by one, so "29" goes from index 29 to 30. A
    // next page taken by index alone would bring it a second time.
    fights.insert(0, recordOf({{"time", 1001}}));
    list->scrollToEnd();
    touch({320, 300}, {320, 700});
    hurry(7);
    EXPECT_EQ(list->count(), 31);
    list->scrollToEnd();
    EXPECT_EQ(std::ranges::count(screen(), "29"), 1) << "though another battle has ended between two pages";
}

}  // namespace
