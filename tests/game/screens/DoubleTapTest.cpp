#include "game/base/LocalController.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/texts/world/Villages.h"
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
    ScreenVisit visit(*std::ranges::find(Screens::all(), GetParam(), &ScreenEntry::name), {640, 960});
    auto& server = visit.game().server;
    bool hasPaid = false;
    for (size_t index = 0; visit.open(); ++index) {
        visit.settle();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        Vec2 place = PlayedGame::middleOf(buttons[index]);
        auto before = fortuneOf(server);
        PlayedGame::tap(place);
        PlayedGame::pass(0.06f);  // six taps a second
        auto between = fortuneOf(server);
        for (Vec2 aside : {Vec2{60, 0}, Vec2{}}) {
            PlayedGame::tap(place + aside);
            PlayedGame::pass(0.06f);  // six taps a second
        }
        PlayedGame::hurry(0.6f);
        hasPaid |= !spent(before, between).empty();
        EXPECT_THAT(spent(between, fortuneOf(server)), IsEmpty()) << "by a further tap on button " << index;
        visit.close();
    }
    EXPECT_TRUE(hasPaid) << "nothing here costs anything";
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

INSTANTIATE_TEST_SUITE_P(, DoubleTap,
                         testing::Values(DoubleTapCase{"VillageExplain", Text::inspectVillage, "world.village.detect"},
                                         DoubleTapCase{"DragonManageView", Text::dragonTeamPutIn, "dragon.battle.alliance.play"}),
                         [](auto& test) { return test.param.screen; });

}  // namespace
