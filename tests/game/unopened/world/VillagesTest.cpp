/*
 * Checks the village screens against the player's own village: the list whose cards fold, the
 * choice of what the village yields, and the details with the amount it holds. The tests alter the
 * game's record of that village directly, then open a view and look at the texts on the screen,
 * the requests sent or the record itself.
 */
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/texts/world/Villages.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/unopened/world/popups/VillageTileInfoPopUpView.h"
#include "game/unopened/world/villages/VillagePopView.h"
#include "game/unopened/world/villages/VillageResourceView.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::Contains;
using testing::Not;

namespace {

struct UnopenedVillages : MapGame {
    // The result is a reference into the city's data, so the player must own this village.
    static FunBuildInfo& record() { return *city().getVillageByWorldPoint(ownVillage); }
};

TEST_F(UnopenedVillages, ACardOfTheListFoldsAndUnfolds) {
    open(VillagePopView::create());
    // A point 210 below the top of a screen that is 1136 high.
    Vec2 head{320, 1136 - 210};
    tap(head);
    pass(0.5f);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::goToVillage))));
    tap(head);
    pass(0.5f);
    tapAndWait(textFor(Text::goToVillage));
    EXPECT_TRUE(passUntil([] { return menu() && menu()->getTileIndex() == ownVillage; }));
}

TEST_F(UnopenedVillages, OnlyAYieldThatThePlayerHasChosenIsSent) {
    record().starNum = 5;
    open(VillageResourceView::create(ownVillage));
    open(VillageResourceView::create(ownVillage));
    // Opening the view, even twice, sends nothing.
    EXPECT_EQ(sent.count("build.change.res"), 0);
    tapText("Iron");
    popups().removeAllPopupView();
    pass(0.5f);
    // Choosing iron turned the 5 into a 3.
    EXPECT_EQ(record().starNum, 3);
    WorldMapView::instance()->gotoTilePointAndFetch(world().getPointByIndex(ownVillage));
    pass(0.5f);
    EXPECT_EQ(world().tiles.at(ownVillage).resourceType, Resource::Iron);
}

TEST_F(UnopenedVillages, TheDetailsTellHowMuchABarnHolds) {
    // Held since the first moment of the clock, the village has long reached its limit, so the
    // amount there and the most it can hold are the same number.
    record().startOccupyTime = 1;
    auto full = CC_CMDITOA(city().getOutPut(record().itemId));
    open(VillageTileInfoPopUpView::create(*world().findTile(ownVillage)));
    EXPECT_THAT(screen(), testing::IsSupersetOf({full, textFor(Text::villageHoldsAtMost, full)}));
}

}  // namespace
