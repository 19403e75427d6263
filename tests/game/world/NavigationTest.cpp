/*
 * Plays through the ways to get about the world map: the minimap, typed coordinates, bookmarks,
 * searches and the rebuilding of a lost city. Most tests open a view, tap and type as a player
 * would, let game time pass and then check the screen, the place in view or the commands sent. Two
 * go straight to the rules behind the views, the minimap's markers and the order of bookmarks.
 * Refusals and prepared answers are set before the tap that sends the command, or it would get the
 * usual reply.
 */
#include "engine/input/TextInput.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/LocalController.h"
#include "game/lord/ProfileCommands.h"
#include "game/models/State.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/TaskGuideController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/navigation/BookmarkRules.h"
#include "game/world/navigation/FavoriteList.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/navigation/MoveToView.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/popups/CityCrashView.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/world/MapGame.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;
using testing::Not;

namespace {

struct NavigationTest : MapGame {
    static MinimapView* openMinimap() {
        auto* minimap = open(MinimapView::create(player().currentServerId));
        return minimap;
    }

    // Finds the button by its text key, so the tests don't depend on the wording.
    static void choose(std::string_view key) { tapAndWait(textFor(key)); }

    /// Into the box that shows a text.
    static void write(std::string_view shown, std::string_view text) {
        // The tap makes the box the target of the typing, so it comes first. Detaching comes last
        // and ends the input, so that the next tap meets a finished text.
        tapText(shown);
        type(text);
        TextInput::shared().detach(TextInput::shared().getTarget());
    }
};

TEST_F(NavigationTest, ATapOnTheMinimapTakesTheWorldMapThere) {
    tap(openMinimap()->getPlaceOfTile({950, 1000}));
    pass(1.2f);
    EXPECT_FALSE(isAnyViewOpen());
    // A spot on the small map stands for a tile only roughly, so two tiles of error are allowed.
    // The throne's guide node below must lead to its exact point.
    EXPECT_LE(view().getViewCenterTilePoint().distance({950, 1000}), 2);
    // The map must be free to scroll again once the jump is over.
    EXPECT_FALSE(view().getViewport()->getForceStopScroll());

    lookAtTile({640, 640});
    tap(openMinimap()->getGuideNode("throne"));
    pass(1.2f);
    EXPECT_EQ(view().getViewCenterTilePoint(), WorldGeometry::thronePoint);
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("MinMap_throne")"));
}

TEST_F(NavigationTest, TheOpenMinimapNamesNoAlliesToWhoIsRemovedFromHisAlliance) {
    openMinimap();
    // Proves that the title was there at first, without which its absence at the end would mean
    // nothing.
    EXPECT_THAT(screen(), Contains(textFor(Text::alliesTitle)));
    deliverPush("push.al.leave");
    press(Key::Back);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::alliesTitle))));
}

TEST_F(NavigationTest, TheMinimapBrowsesToANeighbourWhoseTilesAreThenFetched) {
    lookAtTile({200, 700});
    auto* minimap = openMinimap();
    tapPicture("minimap_arrow1.png");
    pass(0.3f);
    choose(Text::confirm);
    pass(0.8f);
    ASSERT_EQ(minimap->getViewedKingdom(), 3);
    // Browsing changes the kingdom the minimap shows, but the player stays in kingdom 1 until he
    // taps a place.
    EXPECT_EQ(player().currentServerId, 1);

    tap(minimap->getPlaceOfTile({640, 680}));
    pass(1.2f);
    EXPECT_EQ(player().currentServerId, 3);
    EXPECT_THAT(screen(), Contains(textFor(Text::youAreEntering)));
    // Stops the test if the tile was not fetched, because the next line dereferences it.
    ASSERT_TRUE(world().findTile(indexOf({640, 680})));
    EXPECT_EQ(world().findTile(indexOf({640, 680}))->serverId, 3);
    pass(1.2f);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::youAreEntering))));
}

// Leader, member and rally point lie at 100, 200 and 300 on the diagonal, so the three answers of
// marked tell in that order which of them can be found.
TEST_F(NavigationTest, OnlyThePlayersOwnKingdomShowsHisAllies) {
    MinimapInfo info;
    info.leaderPoint = indexOf({100, 100});
    info.members = {indexOf({200, 200})};
    ownAlliance().rallyPoint = indexOf({300, 300});
    auto* markers = make<MinimapMarkers>();
    auto marked = [&](int kingdom) {
        markers->show(kingdom, info);
        std::vector<bool> found;
        for (float at : {100.f, 200.f, 300.f})
            found.push_back(markers->markedTileAt(MinimapMarkers::placeOf({at, at}) + Vec2{0, 5}) == indexOf({at, at}));
        return found;
    };
    EXPECT_THAT(marked(1), ElementsAre(true, true, true));
    // The same info shown for a foreign kingdom must also clear the markers left by the call
    // before.
    EXPECT_THAT(marked(2), ElementsAre(false, false, false));
    markers->showsMembers = false;
    // Hiding the members takes away the middle one and leaves the leader and the rally point.
    EXPECT_THAT(marked(1), ElementsAre(true, false, true));
}

TEST_F(NavigationTest, TheMapOfAllKingdomsLeadsToTheMiddleOfOne) {
    openMinimap()->openServerList();
    pass(0.5f);
    // Tapping a kingdom names no tile, so the view is expected to end at the throne.
    tapPicture(world().findKingdom(2)->picture());
    pass(0.8f);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_EQ(player().currentServerId, 2);
    EXPECT_EQ(view().getViewCenterTilePoint(), WorldGeometry::thronePoint);
}

TEST_F(NavigationTest, TypedCoordinatesAreHeldWithinTheMap) {
    openPopup(MoveToView::create());
    write("560", "5000");
    // Tiles count from 0, so a map 801 wide ends at 800, the number the message must name.
    world().mapWidth = 801;
    choose(Text::goToCoordinates);
    EXPECT_THAT(screen(), Contains(textFor(Text::coordinatesOutsideMap, "800")));

    world().mapWidth = WorldGeometry::kingdomSide;
    choose(Text::goToCoordinates);
    // On the full map the 5000 typed before is held to 1200, while the untouched 640 stays as it
    // was.
    EXPECT_EQ(view().getViewCenterTilePoint(), (Vec2{1200, 640}));
    lookAtTile({10, 20});
    openPopup(MoveToView::create());
    EXPECT_THAT(screen(), IsSupersetOf({"10", "20"})) << "it begins with the place in view";
    tapText("10");
    press(Key::Enter);  // nothing was typed
    pass(1);
    EXPECT_EQ(view().getViewCenterTilePoint(), (Vec2{10, 20}));
}

TEST_F(NavigationTest, ANewSignatureIsReadAtTheCityAtOnce) {
    ask(new CheckAutographCommand("Onward", player().uid));
    pass(1.5f);
    EXPECT_THAT(screen(), Contains("Onward"));
}

// The new one leads although it lies abroad and has no time. Those of home kingdom 1 follow, the
// later first (5 before 1), and "abroad" comes last in spite of its time of 9.
TEST_F(NavigationTest, BookmarksAreListedNewOnesFirstThenThoseAtHome) {
    int index = 0;
    for (FavoriteTile bookmark : {FavoriteTile{.name = "abroad", .kingdom = 2, .createTime = 9},
                                  {.name = "old", .type = FavoriteType::Enemy, .kingdom = 1, .createTime = 1},
                                  {.name = "late", .kingdom = 1, .createTime = 5},
                                  {.name = "battlefield", .kingdom = 5001},
                                  {.name = "new", .isNew = true, .kingdom = 2}})
        world().favorites[Bookmarks::getFavoriteKey(++index, bookmark.kingdom)] = bookmark;
    auto names = [](int kind) {
        std::vector<std::string> found;
        for (auto& bookmark : listBookmarks(kind)) found.push_back(bookmark.name);
        return found;
    };
    EXPECT_THAT(names(FavoriteType::All), ElementsAre("new", "late", "old", "abroad"));
    EXPECT_THAT(names(FavoriteType::Enemy), ElementsAre("old"));

    // What counts is the player's home kingdom: from 5000 on he sees the bookmark in 5001, at 4999
    // he does not.
    for (auto [home, seesBattlefield] : {std::pair(4999, false), {5000, true}, {5001, true}}) {
        player().selfServerId = home;
        EXPECT_EQ(std::ranges::count(names(FavoriteType::All), "battlefield") > 0, seesBattlefield) << home;
    }
}

TEST_F(NavigationTest, ABookmarkOfAnotherKingdomIsRenamedSharedOnceAndDeleted) {
    // The bookmark is added while kingdom 2 is in view, as addFavorite is given no kingdom. The
    // edit is then made from kingdom 1 and must still send server 2.
    lookAtTile({500, 500}, 2);
    Bookmarks::addFavorite("A long name", indexOf({500, 500}), FavoriteType::Favourite);
    lookAtTile({500, 500}, 1);
    hurry(3);
    openFullView(FavoriteList::create());
    choose(Text::editBookmark);
    write("A long name", "Dragon's lair");
    tapPicture("world_enemy_icon.png");
    choose(Text::confirm);
    // The edit has to replace the bookmark, not add a second one beside it.
    ASSERT_EQ(world().favorites.size(), 1u);
    EXPECT_TRUE(sent.has("world.favo.add", R"({"name": "Dragon's lair", "type": 2, "server": 2})"));
    EXPECT_THAT(screen(), Contains("Dragon's lair"));

    // The second tap must send nothing, so the count below stays at 1.
    choose(Text::share);
    choose(Text::share);
    EXPECT_EQ(sent.count("al.msg"), 1);
    EXPECT_TRUE(sent.has("al.msg", R"({"msgarr": ["K:2 500:500"]})"));

    choose(Text::deleteEntry);
    choose(Text::confirm);
    EXPECT_TRUE(world().favorites.empty());
    EXPECT_THAT(screen(), Contains(textFor(Text::noBookmarksYet)));
}

TEST_F(NavigationTest, ABookmarkThatTheServerRefusesIsNoSecret) {
    // Set before the bookmark is added, so that this very command is turned down.
    refuse("world.favo.add", Text::cannotBeDoneHere);
    Bookmarks::addFavorite("One too many", indexOf({500, 500}), FavoriteType::Favourite);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::cannotBeDoneHere)));
}

TEST_F(NavigationTest, BookmarksWhoseAnswerIsLostAreListedWhenTheLineIsBack) {
    Bookmarks::addFavorite("Old mill", indexOf({500, 500}), FavoriteType::Favourite);
    pass(0.2f);
    // Empties the client's own list, so the name can come back only from the server.
    world().favorites.clear();
    loseAnswerTo(server, [] { open(FavoriteList::create()); });
    EXPECT_THAT(screen(), Contains("Old mill"));
}

TEST_F(NavigationTest, ASearchRemembersItsLevelForEachKindAndGoesToWhatItFinds) {
    // A stored level of 99 is too high and must be sent as the highest level there is.
    KeyValueStore::shared().set("search_Moster", "99");
    openPopup(SearchInfoView::create());
    choose(Text::findOnWorldMap);
    EXPECT_TRUE(sent.has("world.search.point", fmt::format(R"({{"type": 0, "level": {}}})", state().monsterMaxLevel)));

    openPopup(SearchInfoView::create());
    tapPicture("sousuo_mibao.png");
    // One step up from level 1 gives the 2 that is sent, and that must be remembered for this
    // kind.
    tapPicture("icon_plus.png");
    choose(Text::findOnWorldMap);
    EXPECT_TRUE(sent.has("world.search.point", R"({"type": 1, "level": 2})"));
    EXPECT_EQ(world().findTile(indexOf(view().getViewCenterTilePoint()))->cityType, WorldCityType::WildMonster);

    // So 2 asks for type 1, whose remembered level 2 is used without another tap. Opening the view
    // uses the request up, which leaves -1.
    world().openSearchType = 2;  // counted from 1
    openPopup(SearchInfoView::create());
    choose(Text::findOnWorldMap);
    EXPECT_TRUE(sent.has("world.search.point", R"({"type": 1, "level": 2})"));
    EXPECT_EQ(world().openSearchType, -1);
}

TEST_F(NavigationTest, AQuestsSearchLeavesThePlayersLevelAsItWas) {
    constexpr int monsters = 1;
    // "FieldMonster" names no level, so the player's 12 is sent. "9655" brings the level of its
    // own row, and yet the stored 12 must survive the search.
    for (auto [target, level] : {std::pair{"FieldMonster", 12}, {"9655", rowFor(9655)->integer("level")}}) {
        KeyValueStore::shared().set("search_Moster", "12");
        TaskGuideController::share()->getTypeByEnum(target);
        world().openSearchType = monsters;
        openPopup(SearchInfoView::create());
        choose(Text::findOnWorldMap);
        EXPECT_TRUE(sent.has("world.search.point", fmt::format(R"({{"type": 0, "level": {}}})", level))) << target;
        EXPECT_EQ(KeyValueStore::shared().text("search_Moster"), "12") << target;
    }
}

TEST_F(NavigationTest, ADestroyedCityIsRebuiltAtTheSecondTry) {
    // The reference keeps the view alive after it leaves the layer, so its parent can still be
    // asked for at the end.
    Ref<Node> ruins = CityCrashView::create();
    scenes().getCurrentLayerByLevel(SceneController::PopupLevel)->addChild(ruins);
    choose(Text::settleLostCity);
    // The first try leaves the city where it was, and its message has to be confirmed before the
    // second.
    EXPECT_EQ(world().ownCityPoint, (Vec2{560, 640}));
    choose(Text::confirm);

    // The second try gets a prepared answer with a new point and a defence value. Both must reach
    // the client: the map goes to 300, 400 and the state holds 77.
    answerWith("world.user.rcr", fmt::format(R"({{"point": {}, "cityDefValue": 77}})", indexOf({300, 400})));
    choose(Text::settleLostCity);
    EXPECT_FALSE(ruins->getParent());
    EXPECT_EQ(view().getViewCenterTilePoint(), (Vec2{300, 400}));
    EXPECT_EQ(state().cityDefValue, 77);
}

}  // namespace
