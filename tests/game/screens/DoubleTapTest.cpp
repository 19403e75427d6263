#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/texts/world/Villages.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "host/server/ServerCity.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::IsEmpty;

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
    ScreenVisit visit(Screens::named(screen), {640, 960});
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

/// On a slow line he believes that his order was lost, looks for the screen again and gives the same once more.
struct SlowAnswer : testing::TestWithParam<std::pair<const char*, const char*>> {
    ScreenVisit visit{Screens::named(GetParam().first), {640, 960}};
    PracticeServer& server = visit.game().server;
    int orders = 0;

    SlowAnswer() {
        server.wiretap = [this](const std::string& name, Dictionary*) { orders += name == GetParam().second; };
    }

    /// The map shows the same place each time.
    bool open() {
        auto& setting = Screens::named(GetParam().first).setting;
        if (setting.scene == SceneController::World && setting.prepare) setting.prepare(visit.game());
        return visit.open();
    }

    /// Chooses two where he is asked how many, taps a button, and agrees to what he is asked then. False without that button.
    static bool tapAndAgree(size_t index) {
        for (auto* slider : allShown<CountSlider>()) static_cast<EditBoxDelegate*>(slider)->editBoxChanged(nullptr, "2");
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) return false;
        PlayedGame::tap(buttons[index]);
        PlayedGame::hurry(0.6f);
        if (Ref question = PlayedGame::front<YesNoDialog>()) question->keypressedBtnOk();
        else if (PlayedGame::front<ConfirmDialogView>()) PlayedGame::tap(allShown<ControlButton>().back());
        PlayedGame::hurry(0.6f);
        return true;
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
};

TEST_P(SlowAnswer, LetsNobodyOrderTwice) {
    size_t button = order();
    PlayedGame::hurry(1);
    tapAndAgree(button);  // where the screen is still open
    open();
    PlayedGame::hurry(0.6f);
    tapAndAgree(button);
    EXPECT_EQ(orders, 1);
    PlayedGame::hurry(9);
    EXPECT_FALSE(firstOf<WaitInterface>(Director::shared().getRunningScene())) << "the answer has come";
}

using Fortune = std::map<std::string, int64_t>;

/// What the player has, as the server counts it.
Fortune fortuneOf(PracticeServer& server) {
    ServerCity city(server);
    Fortune fortune{{"gold", city.gold()}};
    auto* resources = city.resources();
    for (auto& resource : resources->keys()) fortune[resource] = resources->integer(resource);
    for (auto& item : recordsIn(listAt(*server.player(), "items")))
        fortune["item " + item->text("itemId")] += item->integer("count");
    return fortune;
}

std::vector<std::string> spent(const Fortune& before, Fortune now) {
    std::vector<std::string> things;
    for (auto& [thing, count] : before)
        if (now[thing] < count) things.push_back(fmt::format("{} {}", count - now[thing], thing));
    return things;
}

/// A thumb that taps two or three times by habit, and never quite the same place. The answer to the first tap has come by then.
struct SpendingScreen : testing::TestWithParam<const char*> {};

TEST_P(SpendingScreen, TakesThePriceOnceForATripleTap) {
    ScreenVisit visit(Screens::named(GetParam()), {640, 960});
    auto& server = visit.game().server;
    bool hasPaid = false;
    for (size_t index = 0; visit.open(); ++index) {
        visit.settle();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        Vec2 place = PlayedGame::middleOf(buttons[index]);
        constexpr Vec2 ways[] = {{60, 0}, {0, -60}, {-60, 0}, {0, 60}};
        std::optional<Fortune> rest;
        for (Vec2 missedBy : {Vec2{}, ways[index % std::size(ways)], Vec2{}}) {
            auto before = fortuneOf(server);
            PlayedGame::tap(place + missedBy);
            PlayedGame::pass(0.06f);  // six taps a second
            if (auto after = fortuneOf(server); !rest && !spent(before, after).empty()) rest = after;
        }
        PlayedGame::hurry(0.6f);
        if (rest) EXPECT_THAT(spent(*rest, fortuneOf(server)), IsEmpty()) << "by a further tap on button " << index;
        hasPaid |= rest.has_value();
        visit.close();
    }
    EXPECT_TRUE(hasPaid) << "nothing here costs anything";
}

/// A player who knows his way taps one thing after the other.
struct QuickPlayer : testing::Test {
    static std::vector<Sprite*> pictures(std::string_view name) {
        auto shown = allShown<Sprite>();
        std::erase_if(shown, [frame = CCLoadSprite::getSF(name)](Sprite* sprite) { return sprite->getFrame() != frame; });
        return shown;
    }
};

TEST_F(QuickPlayer, TicksAnAllyInEachRow) {
    ScreenVisit visit(Screens::named("ChooseUserView"), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    auto ticked = pictures("mail_check_icon.png").size();
    auto boxes = pictures("mail_check_bg.png");
    ASSERT_GE(boxes.size(), ticked + 3);
    std::vector<Vec2> places;
    for (auto* box : boxes) places.push_back(PlayedGame::middleOf(box));
    for (auto place : places) {
        PlayedGame::tap(place);
        PlayedGame::pass(0.1f);
    }
    EXPECT_EQ(pictures("mail_check_icon.png").size(), boxes.size() - ticked) << "who was ticked is no more";
}

TEST_F(QuickPlayer, ThrowsTheDiceUntilHeLikesTheName) {
    ScreenVisit visit(Screens::named("ChangeNickNameView"), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    std::set<std::string> names;
    for (int tap = 0; tap < 5; ++tap) {
        PlayedGame::tap(pictures("name_dice.png").at(0));
        PlayedGame::pass(0.06f);
        names.insert(shown<EditBox>()->getText());
    }
    EXPECT_GE(names.size(), 4) << "a name may come twice";
}

INSTANTIATE_TEST_SUITE_P(, SpendingScreen,
                         testing::Values("AdvanceSoliderInfoView", "AllianceScienceDonateView", "ArtifactManagePopView_board",
                                         "BatchBuyItemView", "ChangeNickNameView", "ComposeView", "EquipmentCreateView",
                                         "HealthingView", "MakingSoldierView", "ProductionSoldiersView_forts",
                                         "ProductionSoldiersView_queue", "PropSpeedupView", "RoomBuild", "RoomBuild_emptyRoom",
                                         "RoomMake", "RoomMake_workshop", "SciencePopupView_idle", "SoldierStrengthenView",
                                         "TerritoryDetail_store", "ToolNumSelectView", "TrainingConfirmView_attacks",
                                         "UseBackpackItemView", "UseCDToolView_building", "UseCDToolView_plain",
                                         "UseToolView_box", "UseToolView_vip", "VillageUp"),
                         [](auto& test) { return test.param; });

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
                    std::pair("SciencePopupView_idle", "science.directly"), std::pair("SciencePopupView_running", "queue.ccd"),
                    std::pair("SoldierStrengthenView", "army.add"), std::pair("TerritoryCheckTile", "territory.flag.create"),
                    std::pair("TileOpenView", "tile.open"), std::pair("UseCDToolView_plain", "item.use"),
                    std::pair("TreasureMapView", "treasuremap.destroy")),
    [](auto& test) { return test.param.first; });

INSTANTIATE_TEST_SUITE_P(, DoubleTap,
                         testing::Values(DoubleTapCase{"VillageExplain", Text::inspectVillage, "world.village.detect"},
                                         DoubleTapCase{"DragonManageView", Text::dragonTeamPutIn, "dragon.battle.alliance.play"}),
                         [](auto& test) { return test.param.screen; });

}  // namespace
