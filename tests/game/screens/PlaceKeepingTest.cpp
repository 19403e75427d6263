#include "engine/widgets/EditBox.h"
#include "engine/widgets/ScrollView.h"
#include "game/net/NetController.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/game/screens/Screens.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

constexpr Size window{640, 960};

template <class Kind>
std::vector<Kind*> allOn(const Node* node) {
    std::vector<Kind*> found;
    for (auto& child : node->getChildren()) {
        if (!child->isVisible()) continue;
        if (auto* one = dynamic_cast<Kind*>(child.get())) found.push_back(one);
        for (auto* deeper : allOn<Kind>(child.get())) found.push_back(deeper);
    }
    return found;
}

void scrollHalfWay(ScrollView& list) {
    Vec2 farthest = list.minContainerOffset();
    if (farthest.x < 0 || farthest.y < 0) list.setContentOffset(farthest / 2);
}

/// Where the player has scrolled to, and what he has typed.
std::vector<std::string> traces() {
    std::vector<std::string> found;
    auto* view = PlayedGame::front();
    for (auto* list : allOn<ScrollView>(view))
        found.push_back(fmt::format("{:.0f} {:.0f}", list->getContentOffset().x, list->getContentOffset().y));
    for (auto* box : allOn<EditBox>(view)) found.push_back(box->getText());
    return found;
}

/// For screens that are filled in a way of their own when the game has fetched its data anew.
struct PlaceKeeping : testing::TestWithParam<const char*> {};

TEST_P(PlaceKeeping, FreshDataMoveAndEraseNothing) {
    ScreenVisit visit(*std::ranges::find(Screens::all(), GetParam(), &ScreenEntry::name), window);
    ASSERT_TRUE(visit.open());
    visit.settle();
    auto* view = PlayedGame::front();
    for (auto* list : allOn<ScrollView>(view)) scrollHalfWay(*list);
    for (auto* box : allOn<EditBox>(view)) {
        box->openKeyboard();
        box->deleteBackward();
    }
    PlayedGame::hurry(0.5f);
    auto before = traces();

    transport().doubtState();
    PlayedGame::hurry(0.2f);
    ASSERT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
    PlayedGame::hurry(1.5f);
    EXPECT_EQ(traces(), before);
}

INSTANTIATE_TEST_SUITE_P(, PlaceKeeping,
                         testing::Values("ActivityExcNewView_opened", "CarbonPopView_through", "TreasureMapView", "Vip_state"),
                         [](auto& test) { return std::string(test.param); });

}  // namespace
