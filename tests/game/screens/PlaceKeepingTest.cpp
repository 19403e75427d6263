#include "game/net/NetController.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/screens/Traces.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

constexpr Size window{640, 960};

/// For screens that are filled in a way of their own when the game has fetched its data anew.
struct PlaceKeeping : testing::TestWithParam<const char*> {};

TEST_P(PlaceKeeping, FreshDataMoveAndEraseNothing) {
    ScreenVisit visit(*std::ranges::find(Screens::all(), GetParam(), &ScreenEntry::name), window);
    ASSERT_TRUE(visit.open());
    visit.settle();
    Traces::leave();
    auto before = Traces::read();

    transport().doubtState();
    PlayedGame::hurry(0.2f);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(1.5f);
    EXPECT_EQ(Traces::read(), before);
}

INSTANTIATE_TEST_SUITE_P(, PlaceKeeping,
                         testing::Values("ActivityExcNewView_opened", "CarbonPopView_through", "TreasureMapView", "Vip_state"),
                         [](auto& test) { return std::string(test.param); });

}  // namespace
