#include "game/base/LocalController.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/texts/world/Villages.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct DoubleTapCase {
    const char* screen;
    const char* button;  // the key of its text
    std::string command;
};

/// A player who sees no answer on a slow line taps again.
struct DoubleTap : testing::TestWithParam<DoubleTapCase> {};

TEST_P(DoubleTap, SendsOneOrder) {
    auto& [screen, button, command] = GetParam();
    ScreenVisit visit(*std::ranges::find(Screens::all(), screen, &ScreenEntry::name), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    auto labels = allShown<Label>();
    auto label = std::ranges::find(labels, textFor(button), [](auto* label) { return label->getString(); });
    ASSERT_NE(label, labels.end());

    Vec2 place = PlayedGame::middleOf(*label);
    int orders = 0;
    auto& server = visit.game().server;
    server.delay = 2;
    server.wiretap = [&](const std::string& name, Dictionary*) { orders += name == command; };
    for (int taps = 0; taps < 2; ++taps) {
        PlayedGame::tap(place);
        PlayedGame::pass(0.3f);
    }
    EXPECT_EQ(orders, 1);
}

INSTANTIATE_TEST_SUITE_P(, DoubleTap,
                         testing::Values(DoubleTapCase{"VillageExplain", Text::inspectVillage, "world.village.detect"},
                                         DoubleTapCase{"DragonManageView", Text::dragonTeamPutIn, "dragon.battle.alliance.play"}),
                         [](auto& test) { return test.param.screen; });

}  // namespace
