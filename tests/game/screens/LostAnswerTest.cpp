#include "engine/system/Json.h"
#include "engine/widgets/EditBox.h"
#include "game/net/NetController.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/server/people/Alliances.h"
#include "tests/game/screens/Comparing.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

namespace {

/// The server has done what the player ordered, but its answer is lost. Once the game has caught up, the screen that he ordered
/// on reads as if he had opened it anew.
class EveryLostAnswer : public testing::TestWithParam<size_t> {
protected:
    const ScreenEntry& entry = Screens::all()[GetParam()];
    ScreenVisit visit{entry, {640, 960}};
    PracticeServer& server = visit.game().server;

    bool open() {
        if (entry.setting.scene == SceneController::World && entry.setting.prepare) entry.setting.prepare(visit.game());
        bool isOpen = visit.open();
        visit.settle();
        return isOpen;
    }

    /// Chooses two where he is asked how many, taps a button, and agrees to what he is asked then.
    static void tapAndAgree(Node* button) {
        for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
        PlayedGame::tap(button);
        PlayedGame::hurry(0.6f);
        if (Ref question = PlayedGame::front<YesNoDialog>()) question->keypressedBtnOk();
        else if (PlayedGame::front<ConfirmDialogView>()) PlayedGame::tap(allShown<ControlButton>().back());
        PlayedGame::hurry(0.6f);
    }

    std::string whatServerKnows() {
        auto* alliance = ownAlliance(server);
        return writeJson(server.player()) + (alliance ? writeJson(alliance) : "");
    }

    /// Returns the orders that the server has carried out.
    std::string orderInVain(Node* button) {
        std::string before, done;
        server.doorkeeper = [&](const std::string&, Reply&) {
            before = whatServerKnows();
            return true;
        };
        server.carrier = [&](const std::string& name, Dictionary*, bool isReply) {
            if (isReply && whatServerKnows() != before) done += name + " ";
        };
        tapAndAgree(button);
        server.doorkeeper = nullptr;
        server.carrier = nullptr;
        if (!transport().isAtRest()) renewLine(server);
        return done;
    }

    static void closeDialogs() {
        PlayedGame::hurry(2);
        while (auto* dialog = PlayedGame::front<YesNoDialog>()) {
            dialog->closeSelf();
            PlayedGame::hurry(0.5f);
        }
        popups().removeAllFlyHints();
    }
};

TEST_P(EveryLostAnswer, LeavesTheTruthOnItsScreen) {
    if (entry.setting.scene == SceneController::Loading || restless.contains(entry.name)) return;
    Weak<PopupBaseView> view;
    for (size_t index = 0; (view && PlayedGame::front() == view) || open(); ++index) {
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        view = PlayedGame::front();
        int answers = server.answersGiven();
        auto orders = orderInVain(buttons[index]);
        if (server.answersGiven() == answers && PlayedGame::front() == view) continue;  // nothing has happened
        closeDialogs();
        bool isOpen = view && PlayedGame::front() == view;
        if (orders.empty() || !isOpen) {
            if (std::getenv("DIARY") && !orders.empty()) fmt::print("{} {} {}closed\n", entry.name, index, orders);
            visit.close();
            view = nullptr;
            continue;
        }
        auto shown = readScreen();
        visit.close();
        if (!open()) break;
        auto afresh = readScreen();
        if (std::getenv("DIARY")) fmt::print("{} {} {}{}\n", entry.name, index, orders, shown == afresh ? "right" : "WRONG");
        EXPECT_THAT(without(shown, afresh), IsEmpty()) << "is over after " << orders << "by button " << index;
        EXPECT_THAT(without(afresh, shown), IsEmpty()) << "is missing after " << orders << "by button " << index;
        visit.close();
        view = nullptr;
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryLostAnswer, testing::Range(size_t(0), Screens::all().size()),
                         [](auto& test) { return Screens::all()[test.param].name; });

}  // namespace
