/*
 * Opens screens whose answers are held back, reads them at once and again after the answers, and
 * fails on any text that has vanished in between. Texts that are new by then are fine.
 */
#include "game/base/text/FigureTexts.h"
#include "game/net/NetController.h"
#include "tests/game/screens/Comparing.h"

#include <gmock/gmock.h>

using testing::IsEmpty;

namespace {

/// Reads a screen while its answers are still 6 s away, and again when they have come: what is gone by then was not true.
class EarlyRead : public testing::TestWithParam<const char*> {};

TEST_P(EarlyRead, SaysNothingThatTheAnswersTakeBack) {
    constexpr float delay = 6;
    auto entry = Screens::named(GetParam());
    // Set before the login so that no request escapes it. The delay is chosen anew for each
    // command: those that begin with "login" are answered at once, the others after 6 s.
    entry.setting.beforeLogIn = [](PlayedGame& game) {
        game.server.wiretap = [&server = game.server](const std::string& command, engine::Dictionary*) {
            server.delay = command.starts_with("login") ? 0 : delay;
        };
    };
    ScreenVisit visit{entry, {640, 960}};
    ASSERT_TRUE(visit.open());
    PlayedGame::hurry(0.6f);
    ASSERT_GT(transport().countUnderWay(), 0) << "it has all that it asked for";
    auto early = readScreen();
    // With the 0.6 s before, 8.1 s have passed, enough for answers to requests sent up to 2.1 s
    // after opening.
    PlayedGame::hurry(delay + 1.5f);
    auto gone = without(early, readScreen());
    // A wheel and a text with the placeholder for a missing figure claim nothing, so they may go.
    std::erase_if(gone, [](auto& text) { return text == "a waiting wheel" || text.find(noFigure) != text.npos; });
    EXPECT_THAT(gone, IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, EarlyRead,
                         testing::Values("Kingdom_check", "Kingdom_manage", "Kingdom_appoint", "FavoriteList",
                                         "WildMonsterPopUp_goblin", "AllianceActivityView", "AllianceHome_members",
                                         "TerritoryDetail_banner", "TerritoryDetail_tower", "TerritoryDetail_warehouse"),
                         nameOfScreen);

}  // namespace
