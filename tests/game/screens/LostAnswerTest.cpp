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
class LostAnswer : public testing::TestWithParam<std::string> {
protected:
    const ScreenEntry& entry = Screens::named(GetParam());
    ScreenVisit visit{entry, {640, 960}};
    PracticeServer& server = visit.game().server;

    /// Opens the screen, on the map at the same place each time.
    bool open() {
        if (entry.setting.scene == SceneController::World && entry.setting.prepare) entry.setting.prepare(visit.game());
        bool isOpen = visit.open();
        visit.settle();
        return isOpen;
    }

    static void chooseTwo() {
        for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
    }

    /// Taps a button, and agrees to what he is asked then.
    static void tapAndAgree(Node* button) {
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

    void compareWithNewOne(const std::string& orders) {
        auto shown = readScreen();
        visit.close();
        if (!open()) return;
        chooseTwo();
        auto afresh = readScreen();
        EXPECT_THAT(without(shown, afresh), IsEmpty()) << "is over after " << orders;
        EXPECT_THAT(without(afresh, shown), IsEmpty()) << "is missing after " << orders;
        if (std::getenv("DIARY")) fmt::print(stderr, "{}: {}\n", entry.name, orders);
    }
};

TEST_P(LostAnswer, LeavesTheTruthOnItsScreen) {
    Weak<PopupBaseView> view;  // as long as nothing has happened on it
    for (size_t index = 0; view || open(); ++index) {
        view = PlayedGame::front();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        chooseTwo();
        int answers = server.answersGiven();
        auto before = readScreen();
        auto orders = orderInVain(buttons[index]);
        bool hasHappened = server.answersGiven() != answers || PlayedGame::front() != view || readScreen() != before;
        if (!hasHappened) continue;
        closeDialogs();
        if (!orders.empty() && view && PlayedGame::front() == view) compareWithNewOne(orders);
        visit.close();
        view = nullptr;
    }
}

/// What has been claimed keeps its place there. Allies help on and apply meanwhile, and villages yield more. Goods on their way
/// are chosen no more.
const std::set<std::string_view> differentAfterOrder{"AchievementNewView", "AllianceApplyView",        "AllianceHelpView",
                                                     "Offer_levelGifts",   "TerritoryDetail_withdraw", "VillageExplain"};

/// Orders of each kind that leave their screen open. `SCREENS=all` gives every order of every screen, which takes long.
std::vector<std::string> screensToTry() {
    const std::vector<std::string> sample{"AdvanceSoliderInfoView",
                                          "AllianceScienceDonateView",
                                          "BatchBuyItemView",
                                          "ComposeView",
                                          "HealthingView",
                                          "PlayerInfoBtnPopUpView",
                                          "RoomBuild",
                                          "SciencePopupView_idle",
                                          "SoldierStrengthenView",
                                          "UpdateAllianceInfoView_recruitment",
                                          "UseBackpackItemView",
                                          "UseToolView_vip"};
    auto isSame = [](auto& entry) { return isCalm(entry) && !differentAfterOrder.contains(entry.name); };
    return std::getenv("SCREENS") ? screensWhere(isSame) : sample;
}

INSTANTIATE_TEST_SUITE_P(, LostAnswer, testing::ValuesIn(screensToTry()), nameOfScreen);

}  // namespace
