/*
 * Plays two views of the city, the clearing of ground and the pool of wishes, by tapping their
 * buttons and checking the requests, the tile or the screen.
 */
#include "game/buildings/FunBuildController.h"
#include "game/models/State.h"
#include "game/unopened/buildings/places/TileOpenView.h"
#include "game/unopened/buildings/pool/SacrificePopUpView.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"

using testing::Contains;

namespace {

using UnopenedCityStory = Story;

TEST_F(UnopenedCityStory, GroundIsClearedOnlyWithAllItTakes) {
    // The amount is kept, so that the same tap can be tried again with the wood given back.
    int64_t wood = std::exchange(state().resourceInfo.wood, 0);
    open(TileOpenView::create(491003));
    tapAndWait("Clear");
    EXPECT_EQ(sent.count("tile.open"), 0);
    state().resourceInfo.wood = wood;
    hurry(1.2f);
    tapAndWait("Clear");
    EXPECT_EQ(city().bigTiles.at(491003).state, TileState::Open);
}

TEST_F(UnopenedCityStory, ThePoolAsksBeforeTheFirstWishForGold) {
    open(SacrificePopUpView::create());
    EXPECT_THAT(screen(), Contains("Free wishes: 1"));
    tapAndWait("200");
    EXPECT_TRUE(sent.has("user.pray", R"({"resource": 4, "gold": 0, "num": 200})"));
    hurry(3);
    tapAndWait("Price: 30");
    // Tapping the price only asks, so the count stays at 1 until Buy is tapped.
    EXPECT_EQ(sent.count("user.pray"), 1);
    tapAndWait("Buy");
    EXPECT_TRUE(sent.has("user.pray", R"({"resource": 4, "gold": 30})"));
}

TEST_F(UnopenedCityStory, ThePoolCountsAWishWhoseAnswerWasLost) {
    open(SacrificePopUpView::create());
    // Although no answer arrives, the free wish must count as used, and the next one shows its
    // price.
    loseAnswerTo(server, [] { tapText("200"); });
    EXPECT_THAT(screen(), Contains("Price: 30"));
}

}  // namespace
