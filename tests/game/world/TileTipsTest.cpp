/*
 * Opens the popup of a resource tile and reads the screen, first for the running count of a
 * gathering army, then for how the popup changes when that army is called back.
 */
#include "game/models/city/ResourceInfo.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/server/Records.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using testing::Contains;
using Tiles::wood;

namespace {

using TileTipsTest = MapGame;

TEST_F(TileTipsTest, ASlowGathererCountsToo) {
    answerWith("world.get.detail", R"({"point": 768003, "hasMyMarch": true, "collectSpd": 1800, "collectResNum": 700})");
    openAsPopup(TipsWithPicView::create("Resource", *world().findTile(wood)));
    // 1800 an hour is half a unit a second, so 20 seconds add 10 to the 700 reported.
    skip(20);
    EXPECT_THAT(screen(), Contains("710"));
}

TEST_F(TileTipsTest, AFieldIsToldOfAsItIsOnceTheArmyHasGone) {
    (new WorldMarchCommand({.point = wood, .soldiers = recordOf({{"107001", 200}})}))->sendAndRelease();
    pass(0.1f);
    skip(90);
    openAsPopup(TipsWithPicView::create("Resource", *world().findTile(wood)));
    EXPECT_THAT(screen(), Contains("Gathered so far:"));
    (new WorldMarchCancelCommand(TileActions::marchAt(wood), ""))->sendAndRelease();
    // The popup stays open here, so it has to drop the line by itself.
    settle();
    EXPECT_THAT(screen(), testing::Not(Contains("Gathered so far:")));
}

}  // namespace
