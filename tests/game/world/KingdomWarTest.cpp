/*
 * Plays through a war that takes the player's city to another kingdom, and checks where city, map
 * and links to places stand before, during and after it. The fixture sets up the war on the test
 * server, sends the player there and lets time run until the war is over. Tests then act through
 * commands, taps or pushes, and compare what the screen shows with the client's state and
 * sometimes the server's. Kingdom 2 is the battleground, and a tile index means a place only
 * together with its kingdom, which is what many of these tests turn on.
 */
#include "game/alliance/territory/AllianceTerritoryView.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/chat/ChatController.h"
#include "game/events/commands/KingdomFightCommands.h"
#include "game/mail/MailOpening.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/Hud.h"
#include "game/texts/items/Bag.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/Scenes.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldMap.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/world/commands/MoveCommands.h"
#include "game/world/MapUpdates.h"
#include "game/world/navigation/BookmarkRules.h"
#include "game/world/navigation/FavoriteList.h"
#include "game/world/TileTexts.h"
#include "game/world/WorldTravel.h"
#include "host/server/Delivery.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "host/server/world/Realm.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/battle/Reports.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;

namespace {

// Two expectations below spell this number out as text ("K:2 100:200" and "100:200:2"), so they
// have to change along with it.
constexpr int battleground = 2;  // where Rowena's kingdom fights

// The steps that the stories share. An ASSERT inside a helper leaves only that helper, so a test
// runs on after a failed journey and may report later failures that merely follow from the first.
struct KingdomWarStory : Agreeing<MapGame> {
    static void travelBy(CommandBase* way) {
        way->sendAndRelease();
        arrive();
    }
    // Waits for the Loading scene to appear before waiting for it to go. With the second wait
    // alone, the scene the player is just leaving would count as the arrival. Downloads are
    // finished at every poll, so that a journey which needs them can end.
    static void arrive() {
        ASSERT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::Loading; }));
        ASSERT_TRUE(passUntil([] {
            finishDownloads();
            return scenes().currentSceneId != SceneController::Loading;
        }));
        pass(2);
        dismissGreetings();
    }
    /// The war is on, and no march keeps the player from it.
    void prepareWar() {
        Wars::quietWorld(server);
        // The war began 100 hours ago. The state is fetched after this change, so that the client
        // learns of it.
        server.world("calendar").set("begins", ServerTime::now() - 100 * ServerTime::hour);
        fetchState();
    }
    void goToWar() {
        prepareWar();
        travelBy(new CrossServiceActivityCommand(""));
        ASSERT_TRUE(state().isCrossFight);
    }
    // Lets 70 hours go by, which puts the start of the war 170 hours back.
    void endWar() { skip(70 * 3600); }
    // Looks for a text that equals the label of the agreeing button, and gives the offer up to 30
    // seconds to appear.
    static bool isToldToGoHome() {
        return passUntil([] { return std::ranges::count(screen(), textFor(Text::kingdomWarAgree)) > 0; }, 30);
    }
    /// Agrees, and finds the city on the map of home.
    static void expectToComeHomeTo(Vec2 city) {
        hurry(2);  // a change of scene closes what is asked under its clouds
        ASSERT_TRUE(isToldToGoHome());
        // Agreeing starts a journey with a Loading scene of its own, so arrive() has to run before
        // the state is compared.
        tapText(textFor(Text::kingdomWarAgree));
        arrive();
        EXPECT_FALSE(state().isCrossFight);
        EXPECT_EQ(shownKingdom(), homeKingdom);
        EXPECT_EQ(world().mapType, MapType::Kingdom);
        EXPECT_EQ(world().ownCityPoint, city);
    }
};

TEST_F(KingdomWarStory, WhoWatchesAReplayWhenAWarEndsIsTakenHomeAfterIt) {
    // Remembered before the journey, to be compared with ownCityPoint after the return.
    auto home = world().ownCityPoint;
    goToWar();
    Reports::replay(Reports::ofAttack({{107001, 100, 5}}, {{107001, 0, 100}}, true));
    settle();
    endWar();
    // The war ends during the replay, so this change of scene is the first chance to make the
    // offer.
    scenes().gotoScene(SceneController::City);
    expectToComeHomeTo(home);
}

TEST_F(KingdomWarStory, TheWayHomeFromAWarIsOfferedUntilItIsTaken) {
    auto home = world().ownCityPoint;
    goToWar();
    endWar();
    // Two ways to get rid of the offer without agreeing: closing the popups and changing to the
    // map. The offer must come back after both, and as a single popup instead of one more on top
    // of the last. The plus signs turn the lambdas into plain function pointers, which gives the
    // list one element type.
    for (auto close : {+[] { popups().removeAllPopupView(); }, +[] { openWorld(); }}) {
        ASSERT_TRUE(isToldToGoHome());
        EXPECT_EQ(popups().getCurrViewCount(), 1);
        close();
    }
    expectToComeHomeTo(home);
}

TEST_F(KingdomWarStory, WhoseLineIsDownWhenAWarEndsLearnsThatHisCityHasGoneHome) {
    auto home = world().ownCityPoint;
    goToWar();
    // The line is cut before the war ends and opened only afterwards, so the client has to find
    // out about the end once it is connected again.
    cutLine(server);
    endWar();
    server.isOpen = true;
    expectToComeHomeTo(home);
}

TEST_F(KingdomWarStory, ALostReplyLeavesNobodyInAnotherKingdomThanHisCity) {
    auto home = world().ownCityPoint;
    // Sends a command whose reply gets lost, then mends the line and lets a minute pass in which
    // the client can recover. The name of the command is read first, because sendAndRelease()
    // gives the command away.
    auto loseReplyTo = [this](CommandBase* command) {
        auto line = PoorLine::losing(server, command->getCommand());
        command->sendAndRelease();
        pass(0.5f);
        line.heal();
        skip(60);
    };
    // goToWar() would not do here, since the journey to the war is itself one of the two commands
    // that lose their reply.
    prepareWar();
    loseReplyTo(new CrossServiceActivityCommand(""));
    arrive();
    EXPECT_TRUE(state().isCrossFight);
    EXPECT_EQ(shownKingdom(), battleground);
    loseReplyTo(new CSALeaveCommand);
    // The city has left although the client got no answer, so the player is brought home by the
    // same offer as after the end of a war.
    expectToComeHomeTo(home);
}

TEST_F(KingdomWarStory, ALordGoesToWarWithHisVillagesAndComesHomeToWhereTheyWere) {
    // Looks the village up at each call, because its place changes with the journeys and with the
    // move.
    auto village = [] { return city().findHighest(BuildingType::Village)->worldPointId; };
    auto home = world().ownCityPoint;
    goToWar();
    int campsite = village();
    EXPECT_LT(world().ownCityPoint.distance(world().getPointByIndex(campsite)), 5);
    // The server picks the free place, so the move cannot fail on an occupied tile.
    auto meadow = Realm(server).freePlaceNear({battleground, 300, 300});
    deliver(new WorldCityMoveGoldCommand(meadow->index(), 1));
    settle();
    EXPECT_EQ(village(), meadow->index());

    travelBy(new CSALeaveCommand);
    EXPECT_FALSE(state().isCrossFight);
    EXPECT_EQ(world().ownCityPoint, home);
    // The village is back on its old tile at home. The meadow it was moved to during the war
    // leaves no trace.
    EXPECT_EQ(village(), Tiles::ownVillage);
}

TEST_F(KingdomWarStory, WhoseCityFallsAtWarSettlesAnewWhereTheWarIs) {
    downloadsOf(*this).offerAll();
    goToWar();
    // The record on the server has to show the fallen city before the push goes out, so that
    // whatever the client fetches in response agrees with the news.
    update(worldOf(server), *recordOf({{"point", 0}, {"cityDefValue", 0}}));
    server.push("push.world.user.crash");
    pass(5);
    EXPECT_THAT(screen(), Contains(textFor(Text::kingdomWarCityFell)));
    tapText(textFor(Text::settleLostCity));
    EXPECT_TRUE(passUntil([] {
        finishDownloads();
        return WorldMapView::instance() != nullptr;
    }));
    EXPECT_EQ(shownKingdom(), battleground);
    // Client and server must name the same new place, and it must lie in the battleground.
    EXPECT_EQ(Place::of(battleground, world().getOwnCityIndex()), Realm(server).home());
}

TEST_F(KingdomWarStory, AReportLeadsToItsPlaceOnlyInTheKingdomWhereThatLies) {
    // Both reports carry the same tile index, so the kingdom in which they were received is all
    // that tells their places apart.
    auto receive = [&] {
        auto* detail = recordOf({{"pointId", Tiles::ground}, {"pointType", int(WorldCityType::OccupiedTile)}});
        return sendMail(server, recordOf({{"type", +MailType::Occupation}, {"detail", detail}}));
    };
    auto goToPlaceOf = [](const std::string& report) {
        MailOpening::openMailReadPop(report);
        settle();
        auto [x, y] = world().getPointByIndex(Tiles::ground);
        tapAndWait(textFor(Text::reportCoordinates, CC_ITOA(int(x)), CC_ITOA(int(y))));
    };
    // The view is tested first because menu() dereferences it, and there may be no map at all.
    auto isThere = [] { return WorldMapView::instance() && menu(); };
    downloadsOf(*this).offerAll();
    auto fromHome = receive();
    goToWar();
    auto fromWar = receive();
    // The first round is played at war and the second after the journey home. In each, the report
    // from the other kingdom is refused with a message and opens no menu, while the one from the
    // player's present kingdom leads to its tile.
    for (bool isAtWar : {true, false}) {
        if (!isAtWar) travelBy(new CSALeaveCommand);
        goToPlaceOf(isAtWar ? fromHome : fromWar);
        EXPECT_THAT(screen(), Contains(textFor(isAtWar ? Text::placeLiesAtHome : Text::placeLiesInKingdomWar)));
        EXPECT_FALSE(isThere());
        popups().removeAllPopupView();
        goToPlaceOf(isAtWar ? fromWar : fromHome);
        EXPECT_TRUE(passUntil([&] {
            finishDownloads();
            return isThere();
        }));
        // An open menu would make isThere() true before the next link is tapped.
        closeTilePanels();
    }
}

TEST_F(KingdomWarStory, AScoutsReportFromTheWarThatAnAllyHasSharedLeadsToNoPlaceAtHome) {
    goToWar();
    // A scout's report keeps the tile index in the record of the user, unlike the occupation
    // report above, which has it directly in the detail.
    auto* detail = recordOf({{"user", recordOf({{"name", "Baldur"}, {"level", 9}, {"pointId", Tiles::ground}})},
                             {"pointType", int(WorldCityType::PlayerCity)}});
    auto report = sendMail(server, recordOf({{"type", +MailType::ScoutReport}, {"detail", detail}}));
    travelBy(new CSALeaveCommand);
    SharedReports::viewDetectReport(server.uid(), report);
    settle();
    tapAndWait(placeText(Tiles::ground));
    EXPECT_THAT(screen(), Contains(textFor(Text::placeLiesInKingdomWar)));
}

TEST_F(KingdomWarStory, FromTheWarABookmarkLeadsToItsPlaceAtHomeAndTheWayBackToTheWar) {
    // Waits for the kind of map, its kingdom and its first tiles together, since the view can
    // exist before its tiles have come.
    auto isOn = [](int mapType, int kingdom) {
        return passUntil([=] {
            finishDownloads();
            return WorldMapView::instance() && world().mapType == mapType && shownKingdom() == kingdom && world().hasFirstTiles;
        });
    };
    downloadsOf(*this).offerAll();
    Bookmarks::addFavorite("Old mill", indexOf({600, 650}), FavoriteType::Favourite);
    settle();
    goToWar();
    openWorld();
    ASSERT_TRUE(isOn(MapType::KingdomFight, battleground));

    // With rows of 401 tiles the war's map is too small for (600, 650). The coordinates in the
    // list therefore come out right only if the bookmark is read by the measures of its own
    // kingdom.
    state().ckfWorldRow = 401;  // as real ones have it
    world().enterMap(MapType::Default);
    // The list starts empty, so the coordinates on the screen cannot come from entries that were
    // read before the rows changed.
    world().favorites.clear();
    open(FavoriteList::create());
    EXPECT_THAT(screen(), Contains(textFor(Text::bookmarkCoordinates, std::to_string(homeKingdom), "600", "650")));
    state().ckfWorldRow = WorldGeometry::kingdomSide;
    world().enterMap(MapType::Default);

    tapText("Old mill");
    ASSERT_TRUE(isOn(MapType::Kingdom, homeKingdom));
    EXPECT_TRUE(passUntil([] { return menu() != nullptr; }));
    EXPECT_EQ(view().getViewCenterTilePoint(), (Vec2{600, 650}));
    pass(2);
    // The city is still at war, so home lies in the battleground, and this leads out of the
    // kingdom where the city usually stands.
    view().goHome();
    EXPECT_TRUE(isOn(MapType::KingdomFight, battleground));
}

TEST_F(KingdomWarStory, TheMapOpensWhereTheWarIsAlsoAfterALookAtAnotherKingdom) {
    auto openMap = [] {
        openWorld();
        return passUntil([] {
            finishDownloads();
            return WorldMapView::instance() != nullptr;
        });
    };
    downloadsOf(*this).offerAll();
    goToWar();
    ASSERT_TRUE(openMap());
    pass(2);
    // Kingdom 3 is neither home nor battleground, so a map that reopened at the last place looked
    // at would show.
    WorldMapView::instance()->gotoTilePoint({300, 300}, 3);
    pass(3);
    EXPECT_EQ(shownKingdom(), 3);
    EXPECT_EQ(world().mapType, MapType::Kingdom);
    WorldMapView::instance()->leaveWorld();
    // The old view has to be gone, or openMap() would take it for the new one and return at once.
    ASSERT_TRUE(passUntil([] { return !WorldMapView::instance(); }));
    pass(2);
    ASSERT_TRUE(openMap());
    EXPECT_EQ(shownKingdom(), battleground);
}

TEST_F(KingdomWarStory, WithoutTheMapOfTheWarThePlayerStaysWhereHeIs) {
    // Matches() makes a yes-or-no test of the matcher, and the screen is read afresh at each poll.
    auto isToldSo = [] {
        return passUntil([] { return testing::Matches(Contains(textFor(Text::mapDownloadFailed)))(screen()); });
    };
    // No downloads are offered in this test, so the map of the war cannot be had.
    goToWar();
    openWorldTile(Tiles::ground);
    ASSERT_TRUE(isToldSo());
    EXPECT_EQ(shownKingdom(), battleground);
    // The same message is awaited again below, so time has to pass for the second sighting to
    // prove a new one.
    pass(5);

    openWorldTile(Tiles::ground, homeKingdom);
    ASSERT_TRUE(passUntil([] { return WorldMapView::instance() && menu(); }));
    pass(2);
    view().goHome();
    ASSERT_TRUE(isToldSo());
    EXPECT_EQ(shownKingdom(), homeKingdom);
}

TEST_F(KingdomWarStory, APlaceThatIsSharedAtWarNamesItsKingdom) {
    // Reads the last line of the alliance's chat, which therefore must not be empty. The settle()
    // before each use gives the shared line time to arrive.
    auto newest = [] { return chat().linesOf(ChatChannel::Alliance)->back().place; };
    goToWar();
    shareWithAlliance({100, 200}, battleground);
    settle();
    EXPECT_EQ(newest(), "K:2 100:200");
    // Only a tile index is passed here, yet the kingdom must still appear in the link, this time
    // as its last part.
    announceTile(world().getIndexByPoint({100, 200}), Text::joinMyRallyAt);
    settle();
    EXPECT_EQ(newest(), "100:200:2");
}

TEST_F(KingdomWarStory, AnOfficerAtWarSeesWhatHisAllianceHasAndBuildsNothing) {
    // A leader has the rank to build and summon, so the refusals below come from the war.
    takeRank(server, AllianceRank::Leader);
    goToWar();
    // Chosen before the view is created, so that it opens on the fortresses.
    state().territorySelectedIndex = TerritoryKind::Fortresses;
    open(AllianceTerritoryView::create(Tiles::ground, true));
    EXPECT_THAT(screen(), Contains(placeText(Tiles::fortress)));
    tapAndWait(placeText(Tiles::fortress));
    EXPECT_THAT(screen(), Contains(textFor(Text::placeLiesAtHome)));
    popups().removeAllFlyHints();

    // The button's label contains the count of calls, here 0 of 2, so the tap finds it only while
    // no call has been used.
    tapAndWait(textFor(Text::allianceBoss) + " (" + textFor(Text::bossCallsUsed, "0", "2") + ")");
    tapAndWait(textFor(Text::summonAllianceBoss));
    EXPECT_THAT(screen(), Contains(textFor(Text::notDuringKingdomWar)));
    EXPECT_TRUE(front<AllianceTerritoryView>());
}

}  // namespace
