/*
 * Puts the transport's state in doubt while a screen is open and checks what the fetch that
 * follows does to it. The first suite compares scroll offsets and box texts before and after; the
 * second compares the commands sent while the view is in front with those sent while another
 * covers it. Both open and settle the screen through ScreenVisit first, then run the game until
 * the transport is at rest.
 */
#include "game/net/NetController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/screens/Traces.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

constexpr Size window{640, 960};

/// For screens that are filled in a way of their own when the game has fetched its data anew.
struct PlaceKeeping : testing::TestWithParam<const char*> {};

TEST_P(PlaceKeeping, FreshDataMoveAndEraseNothing) {
    ScreenVisit visit(Screens::named(GetParam()), window);
    ASSERT_TRUE(visit.open());
    visit.settle();
    // Lists are moved and boxes edited first, since a refill that resets them would go unnoticed
    // on an untouched screen.
    Traces::leave();
    auto before = Traces::read();

    transport().doubtState();
    PlayedGame::hurry(0.2f);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(1.5f);
    EXPECT_EQ(Traces::read(), before);
}

/// For full views that ask the server anew then, whether or not they are in front.
struct AskingAnew : testing::TestWithParam<const char*> {};

TEST_P(AskingAnew, FollowsFreshDataAlsoBehindAnotherView) {
    ScreenVisit visit(Screens::named(GetParam()), window);
    ASSERT_TRUE(visit.open());
    visit.settle();
    std::set<std::string> asked;
    auto catchUp = [] {
        transport().doubtState();
        PlayedGame::hurry(0.2f);
        ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    };
    // Set after settle(), so that what the screen asks while opening does not count. Being a set,
    // it ignores order and repeats.
    visit.game().server.wiretap = [&](const std::string& command, Dictionary*) { asked.insert(command); };
    catchUp();
    // Emptied for the second round; otherwise a covered view that asks nothing would still pass.
    auto askedInFront = std::exchange(asked, {});

    openFullView(make<PopupBaseView>());
    catchUp();
    popups().goBackPopupView();
    // What the view asks on coming back to the front counts too, as the wiretap is still on.
    PlayedGame::hurry(0.5f);
    EXPECT_EQ(asked, askedInFront);
}

INSTANTIATE_TEST_SUITE_P(, AskingAnew,
                         testing::Values("AllianceWarDetailView", "CollectionInfoView", "TerritoryDetail_mine",
                                         "YuanJunDetailView"),
                         nameOfScreen);

INSTANTIATE_TEST_SUITE_P(, PlaceKeeping,
                         testing::Values("ActivityExcNewView_opened", "CarbonPopView_through", "TreasureMapView", "Vip_state"),
                         nameOfScreen);

}  // namespace
