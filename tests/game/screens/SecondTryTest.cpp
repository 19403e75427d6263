#include "game/net/NetController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/Refusal.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// Screens that wait in ways of their own: with a wheel, a button that is off, or a note that an order is under way.
struct SecondTry : testing::TestWithParam<const char*> {
    enum class Fate { Done, Refused, Lost };

    ScreenVisit visit{Screens::named(GetParam()), {640, 960}};
    PracticeServer& server = visit.game().server;

    /// Taps, agrees to what he is asked then, and returns the first order that the server is given: it meets that fate.
    std::string order(Vec2 place, Fate fate) {
        std::string first;
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            if (first.empty()) first = command;
            if (command != first || fate == Fate::Done) return true;
            fate == Fate::Refused ? reply.refuse(Refusal::NotYet) : reply.withhold();
            return false;
        };
        PlayedGame::tap(place);
        PlayedGame::pass(0.2f);
        if (Ref question = PlayedGame::front<YesNoDialog>(); question && first.empty()) question->keypressedBtnOk();
        PlayedGame::hurry(0.8f);  // some begin with a flourish
        server.doorkeeper = nullptr;
        if (!first.empty() && fate == Fate::Lost) loseLine();
        return first;
    }

    void loseLine() {
        server.loseConnection();
        PlayedGame::hurry(0.2f);
        transport().connect();
    }

    /// When all is quiet again, and he has read what he was told.
    bool isBackAt(const Weak<PopupBaseView>& view) {
        EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }));
        PlayedGame::hurry(2);
        EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene()));
        while (auto* dialog = PlayedGame::front<YesNoDialog>()) {
            dialog->closeSelf();
            PlayedGame::hurry(0.5f);
        }
        return view && PlayedGame::front() == view;
    }
};

TEST_P(SecondTry, GoesOutAfterARefusalAndALostAnswer) {
    int orders = 0;
    for (size_t index = 0; visit.open(); ++index) {
        visit.settle();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        Weak<PopupBaseView> view = PlayedGame::front();
        Vec2 place = PlayedGame::middleOf(buttons[index]);
        auto refused = order(place, Fate::Refused);
        for (auto fate : {Fate::Lost, Fate::Done}) {
            if (refused.empty() || !isBackAt(view)) break;
            EXPECT_EQ(order(place, fate), refused) << "by button " << index;
            ++orders;
        }
        visit.close();
    }
    EXPECT_GT(orders, 0) << "nothing is ordered here";
}

INSTANTIATE_TEST_SUITE_P(, SecondTry,
                         testing::Values("ActivityExcNewView", "AddFavorite", "ChangeNickNameView", "EquipNewUseView",
                                         "JoinAllianceView", "LotteryActView", "MailWritePopUpView_thanks", "MateCreateView",
                                         "NewCityDefense", "ProductionSoldiersView_forts", "SoldierStrengthenView",
                                         "UpdateAllianceInfoView_recruitment"),
                         nameOfScreen);

}  // namespace
