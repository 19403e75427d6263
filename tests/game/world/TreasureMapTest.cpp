/*
 * Plays through the treasure map popup: leafing, destroying, following a map to its tile, and the
 * menu that then offers digging. Tests alter the server's records directly and let the client
 * catch up through a push or a fresh fetch, so the order of change, fetch and tap matters.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/texts/lord/Lord.h"
#include "game/texts/world/TileTips.h"
#include "game/world/popups/TreasureMapView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using enum TileButtonState;

namespace {

struct TreasureMapTest : MapGame {
    static constexpr int treasureMap = 200043, colour = 2;

    void open() { openAsPopup(TreasureMapView::create(colour, treasureMap)); }
};

TEST_F(TreasureMapTest, ThePlayerLeafsThroughHisMapsDestroysOneAndFollowsAnother) {
    deliverPush("push.item.add", writeJson(copyOf(ServerCity(server).addItem(treasureMap, 1))));
    open();
    // A copy, so the first target can still be read after the other map is destroyed.
    auto maps = world().getTreasureList(colour);
    ASSERT_EQ(maps.size(), 2u);
    // Leafing back from the first map wraps round to the last, which is the one destroyed.
    tap(front()->find<Node>("m_preBtn"));
    tapText(textFor(Text::destroyTreasureMap));
    tapAndWait(textFor(Text::confirm));

    tapText(placeText(world().getPointByIndex(maps[0].targetId)));
    EXPECT_TRUE(passUntil([] { return menu() && menu()->getButtonByState(DigTreasure); }));
    EXPECT_EQ(world().getTreasureInfoCount(), 1);
    // The old menu has to go, or the check after the tap could be met by it.
    closeTilePanels();
    tapTile(maps[0].targetId);
    EXPECT_TRUE(menu()->getButtonByState(DigTreasure)) << "he looks a second time";
}

TEST_F(TreasureMapTest, DiggingIsOfferedNowhereElseWhenSomebodyCampsOnTheTreasure) {
    open();
    // Moves the treasure under the camp on the server; the open popup learns of it through the
    // fetch.
    server.player()->array("treasureMap")->dictionary(0)->set("targetId", strangersCamp);
    fetchState();
    tapText(placeText(world().getPointByIndex(strangersCamp)));
    ASSERT_TRUE(passUntil([] { return menu() && menu()->getButtonByState(Scout); }));
    closeTilePanels();
    tapTile(ground);
    ASSERT_TRUE(menu());
    EXPECT_FALSE(menu()->getButtonByState(DigTreasure));
}

TEST_F(TreasureMapTest, DiggingIsNotOfferedNextToTheTreasureWhileTheMapIsAwaited) {
    open();
    server.player()->array("treasureMap")->dictionary(0)->set("targetId", ground);
    fetchState();
    lookAtTile(ground);
    // Set after the tiles have come, so that it holds up the answer to following the map and not
    // the drawing.
    server.delay = 3;
    tapText(placeText(world().getPointByIndex(ground)));
    pass(0.5f);
    // Tapped directly, since tapTile would first move the view and wait, using up the delay.
    tap(map().toWorld(world().getViewPointOfTile(ground + 1, ownKingdom())));
    ASSERT_TRUE(menu());
    EXPECT_EQ(menu()->getTileIndex(), ground + 1);
    EXPECT_FALSE(menu()->getButtonByState(DigTreasure));
    EXPECT_TRUE(passUntil([] { return menu() && menu()->getButtonByState(DigTreasure); }));
}

TEST_F(TreasureMapTest, FreshDataLeaveThePlayerAtHisMapAndHisTyping) {
    ServerCity city(server);
    deliverPush("push.item.add", writeJson(copyOf(city.addItem(treasureMap, 2))));
    open();
    tap(front()->find<Node>("m_preBtn"));
    tap(front()->find<Node>("m_preBtn"));
    // Kept now because removing the first map shifts this one from place 1 to 0.
    int target = world().getTreasureList(colour).at(1).targetId;
    tapText("2/3");
    // The digit joins the 2 already in the field, giving "27".
    type("7");

    auto& maps = listAt(*server.player(), "treasureMap");
    loseAnswerTo(server, [&] {
        // Item and map record go together, so the server's count and list still agree.
        city.takeItem(*city.item(treasureMap), 1);
        maps.remove(maps.dictionary(0));
    });
    EXPECT_THAT(screen(), testing::IsSupersetOf({std::string("27"), placeText(world().getPointByIndex(target))}));
}

TEST_F(TreasureMapTest, AMapThatCannotBeUnrolledClosesItsView) {
    refuse("treasuremap.get", Text::staminaCannotBeBought);
    open();
    EXPECT_FALSE(isAnyViewOpen());
}

}  // namespace
