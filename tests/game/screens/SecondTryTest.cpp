#include "game/net/NetController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/Refusal.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// Screens that wait in ways of their own: with a wheel, a button that is off, or a note that an order is under way.
struct SecondTry : testing::TestWithParam<const char*> {
    ScreenVisit visit{*std::ranges::find(Screens::all(), GetParam(), &ScreenEntry::name), {640, 960}};
    PracticeServer& server = visit.game().server;

    /// Taps, agrees to what he is asked then, and returns the first order that the server has been given.
    std::string order(Vec2 place) {
        std::string first;
        server.wiretap = [&](const std::string& command, Dictionary*) {
            if (first.empty()) first = command;
        };
        PlayedGame::tap(place);
        PlayedGame::pass(0.2f);
        if (auto* question = PlayedGame::front<YesNoDialog>(); question && first.empty()) {
            question->keypressedBtnOk();
            PlayedGame::pass(0.2f);
        }
        PlayedGame::hurry(0.6f);  // some begin with a flourish
        server.wiretap = nullptr;
        return first;
    }

    /// The server does nothing, and says so or not.
    std::string orderInVain(Vec2 place, bool isAnswered) {
        server.doorkeeper = [=](const std::string&, Reply& reply) {
            if (isAnswered) reply.refuse(Refusal::NotYet);
            else reply.withhold();
            return false;
        };
        auto first = order(place);
        server.doorkeeper = nullptr;
        if (!isAnswered && !first.empty()) {
            server.loseConnection();
            PlayedGame::hurry(0.2f);
            transport().connect();
        }
        EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
        PlayedGame::hurry(2);
        EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene())) << first;
        return first;
    }
};

TEST_P(SecondTry, GoesOutAfterARefusalAndALostAnswer) {
    int orders = 0;
    for (size_t index = 0; visit.open(); ++index) {
        visit.settle();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        Weak<PopupBaseView> view = PlayedGame::front();
        Weak<ControlButton> button = buttons[index];
        auto isThere = [&] { return view && PlayedGame::front() == view && button && isNodeVisible(button); };
        auto refused = button->isEnabled() ? orderInVain(PlayedGame::middleOf(button), true) : "";
        for (bool isLast : {false, true}) {
            if (refused.empty() || !isThere()) break;
            Vec2 place = PlayedGame::middleOf(button);
            EXPECT_EQ(isLast ? order(place) : orderInVain(place, false), refused) << "by button " << index;
            ++orders;
        }
        visit.close();
    }
    EXPECT_GT(orders, 0) << "nothing is ordered here";
}

INSTANTIATE_TEST_SUITE_P(, SecondTry,
                         testing::Values("EquipNewUseView", "JoinAllianceView", "MailWritePopUpView_thanks", "MateCreateView"),
                         [](auto& test) { return test.param; });

}  // namespace
