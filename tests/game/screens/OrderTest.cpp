#include "engine/system/Json.h"
#include "engine/widgets/EditBox.h"
#include "game/net/NetController.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/WaitInterface.h"
#include "host/server/Delivery.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

namespace {

/// How the line treats what a player orders, and when he gives up hope and orders it again.
struct Trouble {
    const char* name;
    float delay;  // of the answers
    bool isLineLost, isServerGone;
    float patience;
};

constexpr Trouble troubles[] = {{"slow", 2, false, false, 0.1f},
                                {"slower", 9, false, false, 3},
                                {"slowest", 40, false, false, 24},
                                {"answer lost", 0, true, false, 0.1f},
                                {"line down", 0, true, true, 24}};

/// A letter goes out each time. The other two change something only where it has not been done yet.
const std::set<std::string_view> harmless{"mail.delete", "mail.read.all", "mail.send"};

/// Counts what the server has done: by command, how often it has changed what it knows of the player. Payments count by their
/// orders, each of which has been paid for at the store, and speed-ups by the work.
class Deeds {
public:
    explicit Deeds(PracticeServer& server) : m_server(server) {
        server.doorkeeper = [this](const std::string&, Reply&) {
            m_before = writeJson(m_server.player());
            return true;
        };
        server.carrier = [this](const std::string& name, Dictionary* params, bool isReply) {
            bool isOrder = isReply && name != "login" && name != "login.init" && params->text("errorCode").empty();
            if (isOrder && writeJson(m_server.player()) != m_before)
                ++counts[name + params->text("orderId") + workIn(name, params)];
            if (!isLosing) deliver(name, params);
        };
    }
    ~Deeds() { m_server.doorkeeper = nullptr, m_server.carrier = nullptr; }
    Deeds(const Deeds&) = delete;

    bool isLosing = false;
    std::map<std::string, int> counts;

private:
    /// An upgrade that begins after another has ended is one of its own: what is free at once ends on a slow line, too.
    std::string workIn(const std::string& name, const Dictionary* params) {
        if (name == "build.upgrade") return " after " + std::to_string(m_endedWorks);
        if (name == "queue.finish") return params->text("itemId") + params->text("level");
        if (name != "queue.ccd") return "";
        ++m_endedWorks;
        auto* work = params->dictionary("itemObj");
        return work->text("itemId") + work->text("level");
    }

    PracticeServer& m_server;
    std::string m_before;
    int m_endedWorks = 0;
};

/// A player who sees no answer believes that his order was lost, looks for the screen again, and gives the same once more.
class ImpatientPlayer {
protected:
    explicit ImpatientPlayer(const ScreenEntry& entry) : setting(entry.setting), visit(entry, {640, 960}) {}

    /// The map shows the same place each time.
    bool open() {
        if (setting.scene == SceneController::World && setting.prepare) setting.prepare(visit.game());
        return visit.open();
    }

    /// Chooses two where he is asked how many, and taps a button. False without that button.
    static bool tapButton(size_t index) {
        for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) return false;
        PlayedGame::tap(buttons[index]);
        PlayedGame::hurry(0.6f);
        return true;
    }

    /// To what he is asked then.
    static void agree() {
        if (Ref question = PlayedGame::front<YesNoDialog>()) question->keypressedBtnOk();
        else if (PlayedGame::front<ConfirmDialogView>()) PlayedGame::tap(allShown<ControlButton>().back());
        PlayedGame::hurry(0.2f);
    }

    static bool tapAndAgree(size_t index) {
        if (!tapButton(index)) return false;
        agree();
        return true;
    }

    /// Once the truth is on the screen he means what he orders: it may come while he is still asked.
    static void tryAgain(size_t index) {
        if (transport().isAtRest() || !tapButton(index)) return;
        if (!transport().isAtRest()) agree();
    }

    const ScreenSetting& setting;
    ScreenVisit visit;
    PracticeServer& server = visit.game().server;
};

/// Whatever can be ordered, on whatever line.
class EveryOrder : public testing::TestWithParam<std::string>, protected ImpatientPlayer {
protected:
    EveryOrder() : ImpatientPlayer(Screens::named(GetParam())) {}

    bool openAnew() {
        popups().removeAllPopupView();
        if (!open()) return false;
        PlayedGame::hurry(0.6f);
        return !transport().isAtRest();
    }

    void begin(const Trouble& trouble, Deeds& deeds) {
        server.delay = trouble.delay;
        server.isOpen = !trouble.isServerGone;
        deeds.isLosing = trouble.isLineLost;
        if (trouble.isServerGone) server.loseConnection();
    }

    void end(Deeds& deeds) {
        server.delay = 0;
        server.isOpen = true;
        deeds.isLosing = false;
        auto isOver = [] { return transport().isAtRest() || isInScene(SceneController::Loading); };
        EXPECT_TRUE(PlayedGame::passUntil(isOver, 100)) << "he is left waiting";
        auto isFree = [] { return !firstOf<WaitInterface>(Director::shared().getRunningScene()); };
        EXPECT_TRUE(PlayedGame::passUntil(isFree, 6)) << "a wheel stays";  // a network beside the server's has 5 seconds
    }

    /// Returns what was done more than once.
    std::vector<std::string> orderTwice(size_t index, const Trouble& trouble) {
        Deeds deeds(server);
        begin(trouble, deeds);
        tapAndAgree(index);
        if (transport().countUnderWay() > 0 || !deeds.counts.empty()) {
            if (trouble.isLineLost && !trouble.isServerGone) {
                server.loseConnection();
                deeds.isLosing = false;
            }
            PlayedGame::hurry(trouble.patience);
            tryAgain(index);  // where the screen is still open
            if (!transport().isAtRest() && openAnew()) tryAgain(index);
            PlayedGame::hurry(trouble.delay);  // until the server has had them all
        }
        end(deeds);
        std::vector<std::string> repeated;
        for (auto& [name, count] : deeds.counts)
            if (count > 1 && !harmless.contains(name)) repeated.push_back(fmt::format("{} {} times", name, count));
        return repeated;
    }
};

/// Each order meets one kind of trouble; with `TROUBLE=all` in the environment it meets them all, with a name that one.
std::vector<Trouble> troublesFor(size_t order) {
    auto* wanted = std::getenv("TROUBLE");
    if (!wanted) return {troubles[order % std::size(troubles)]};
    std::vector<Trouble> found(std::begin(troubles), std::end(troubles));
    if (wanted != std::string_view("all"))
        std::erase_if(found, [=](auto& trouble) { return trouble.name != std::string_view(wanted); });
    return found;
}

TEST_P(EveryOrder, IsCarriedOutOnce) {
    auto screen = size_t(&Screens::named(GetParam()) - Screens::all().data());
    for (size_t index = 0;; ++index) {
        for (auto& trouble : troublesFor(screen + index)) {
            if (!open()) return;
            visit.settle();
            if (index >= allShown<ControlButton>().size()) return;
            EXPECT_THAT(orderTwice(index, trouble), IsEmpty()) << "by button " << index << ", " << trouble.name;
            if (isInScene(SceneController::Loading)) return;  // he has left
            visit.close();
        }
    }
}

/// Some orders by name, each of which must really have been given.
class SlowAnswer : public testing::TestWithParam<std::pair<const char*, const char*>>, protected ImpatientPlayer {
protected:
    SlowAnswer() : ImpatientPlayer(Screens::named(GetParam().first)) {
        server.wiretap = [this](const std::string& name, Dictionary*) { orders += name == GetParam().second; };
    }

    /// Tries one button after the other until the order is under way, and returns which it was.
    size_t order() {
        for (size_t index = 0; open(); ++index) {
            visit.settle();
            server.delay = 9;
            if (!tapAndAgree(index)) break;
            if (orders > 0) return index;
            PlayedGame::hurry(9);
            server.delay = 0;
            visit.close();
        }
        ADD_FAILURE() << "no button here gives this order";
        return 0;
    }

    int orders = 0;
};

TEST_P(SlowAnswer, LetsNobodyOrderTwice) {
    size_t button = order();
    PlayedGame::hurry(1);
    tapAndAgree(button);  // where the screen is still open
    open();
    PlayedGame::hurry(0.6f);
    tapAndAgree(button);
    EXPECT_EQ(orders, 1);
    EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }, 40));
    EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene())) << "the answer has come";
}

INSTANTIATE_TEST_SUITE_P(, EveryOrder, testing::ValuesIn(screensWhere(isLoggedIn)), nameOfScreen);

INSTANTIATE_TEST_SUITE_P(
    , SlowAnswer,
    testing::Values(std::pair("AdvanceSoliderInfoView", "army.promote"), std::pair("AllianceBossCheckTile", "boss.put"),
                    std::pair("AllianceWarDetailView", "al.ref.return"), std::pair("BattleView_monster", "world.march"),
                    std::pair("ComposeView", "item.compose"), std::pair("EquipConfrimView", "equip.putOn"),
                    std::pair("EquipInfoView", "equipment.break"), std::pair("EquipmentCreateView", "equipment.create"),
                    std::pair("EquipNewUseView", "equip.takeOff"), std::pair("FireSoldierView", "hospital.fire"),
                    std::pair("GeneralSkillUpdatePopUpView", "skill.save"), std::pair("MakingSoldierView", "queue.ccd"),
                    std::pair("MoveCityPopUpView", "world.mv"), std::pair("MoveCityPopUpView_item", "world.use"),
                    std::pair("PlayerInfoBtnPopUpView", "chat.lock"), std::pair("RoleInfoView_stranger", "al.invite"),
                    std::pair("SciencePopupView_idle", "science.research"), std::pair("SciencePopupView_running", "queue.ccd"),
                    std::pair("SoldierStrengthenView", "army.add"), std::pair("TerritoryCheckTile", "territory.flag.create"),
                    std::pair("TileOpenView", "tile.open"), std::pair("UseCDToolView_plain", "item.use"),
                    std::pair("TreasureMapView", "treasuremap.destroy")),
    [](auto& test) { return test.param.first; });

}  // namespace
