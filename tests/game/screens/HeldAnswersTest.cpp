#include "game/net/NetController.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/screens/Comparing.h"

#include <gmock/gmock.h>

using testing::IsEmpty;

namespace {

/// Fresh data come to an open screen, but no other answer does: what such answers have brought before stands.
class HeldAnswers : public testing::TestWithParam<const char*> {};

TEST_P(HeldAnswers, TakeNothingFromAnOpenScreen) {
    ScreenVisit visit(Screens::named(GetParam()), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    auto before = readScreen();
    auto line = PoorLine::losingAnswers(visit.game().server);
    transport().doubtState();
    PlayedGame::hurry(1.5f);
    EXPECT_THAT(without(before, readScreen()), IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, HeldAnswers,
                         testing::Values("AllianceHome_history", "AllianceScienceDonateView", "ChatView_alliance",
                                         "MailPopUpView", "MailReadPopUpView", "MailResourcePopUpView",
                                         "MailSystemListPopUp_reports"),
                         nameOfScreen);

}  // namespace
