/*
 * Taps faster than a patient player would and checks what comes of it. Two tests look for harm: an
 * order sent twice while its answer is delayed, and gold or goods taken by a further tap after the
 * price is paid. The other two make sure that quick taps in different rows, or repeated throws of
 * the dice, are not swallowed. Each opens a screen by its name, lets it settle and taps at places
 * taken from what is shown.
 */
#include "engine/widgets/EditBox.h"
#include "game/base/LocalController.h"
#include "game/texts/legacy/DragonBattle.h"
#include "game/texts/world/Villages.h"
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
    // The first label with exactly this text is taken. If there is none, the check below ends the
    // test before the iterator is dereferenced.
    auto label = std::ranges::find(labels, textFor(button), [](auto* label) { return label->getString(); });
    ASSERT_NE(label, labels.end());

    Vec2 place = PlayedGame::middleOf(*label);
    int orders = 0;
    auto& server = visit.game().server;
    // Both taps fall within 0.6 s, long before an answer that takes 2 s, so the second one meets a
    // game that is still waiting. The delay is set only now, so that opening the screen is not
    // slowed.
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
    // Counts are added up because an item may lie in several records: 3 and 4 of the same make 7.
    // The prefix keeps item ids apart from the names of resources.
    for (auto& item : recordsIn(listAt(*server.player(), "items")))
        fortune["item " + item->text("itemId")] += item->integer("count");
    return fortune;
}

// Only losses are listed: gold going from 100 to 70 gives "30 gold", while a gain gives nothing.
// The second fortune is a copy because looking up a thing that is gone inserts it with 0, which
// makes it count as wholly spent.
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
    // The screen is opened again for each button, as the taps before may have closed it or changed
    // what it shows. The loop ends when the index has passed the last button, or when the screen
    // no longer opens.
    for (size_t index = 0; visit.open(); ++index) {
        visit.settle();
        auto buttons = allShown<ControlButton>();
        if (index >= buttons.size()) break;
        Vec2 place = PlayedGame::middleOf(buttons[index]);
        // The second tap misses the middle by 60 in a direction that changes with the button:
        // button 5 takes way 5 % 4 = 1, which is {0, -60}. It may thus hit a neighbour, which must
        // not cost anything either once the price is paid.
        constexpr Vec2 ways[] = {{60, 0}, {0, -60}, {-60, 0}, {0, 60}};
        std::optional<Fortune> rest;  // once he has paid
        for (Vec2 missedBy : {Vec2{}, ways[index % std::size(ways)], Vec2{}}) {
            auto before = fortuneOf(server);
            PlayedGame::tap(place + missedBy);
            PlayedGame::pass(0.06f);  // six taps a second
            // Kept from the first tap that costs something and not renewed after that. If 100 gold
            // become 90 and a later tap makes them 80, the comparison below still starts from 90
            // and reports "10 gold".
            if (auto after = fortuneOf(server); !rest && !spent(before, after).empty()) rest = after;
        }
        PlayedGame::hurry(0.6f);
        if (rest) EXPECT_THAT(spent(*rest, fortuneOf(server)), IsEmpty()) << "by a further tap on button " << index;
        hasPaid |= rest.has_value();
        visit.close();
    }
    // Without this, a screen on which no tap buys anything would pass without having tested a
    // payment.
    EXPECT_TRUE(hasPaid) << "nothing here costs anything";
}

/// A player who knows his way taps one thing after the other.
struct QuickPlayer : testing::Test {
    static std::vector<Sprite*> pictures(std::string_view name) {
        auto shown = allShown<Sprite>();
        // Pictures are told apart by their frame, which is looked up once for the whole search.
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
    // All places are noted before the first tap, so that the loop below does not depend on sprites
    // that a tap may replace.
    std::vector<Vec2> places;
    for (auto* box : boxes) places.push_back(PlayedGame::middleOf(box));
    for (auto place : places) {
        PlayedGame::tap(place);
        PlayedGame::pass(0.1f);
    }
    // Each box is tapped once, which turns its tick around: of 8 boxes with 2 ticked, 6 are ticked
    // afterwards. A swallowed tap would change that number.
    EXPECT_EQ(pictures("mail_check_icon.png").size(), boxes.size() - ticked) << "who was ticked is no more";
}

TEST_F(QuickPlayer, ThrowsTheDiceUntilHeLikesTheName) {
    ScreenVisit visit(Screens::named("ChangeNickNameView"), {640, 960});
    ASSERT_TRUE(visit.open());
    visit.settle();
    std::set<std::string> names;
    for (int tap = 0; tap < 5; ++tap) {
        // The dice are looked for again before each throw, and at() throws an exception if they
        // are not shown.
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
                         nameOfScreen);

// Each test is named after its screen alone, so a second case for the same screen would need
// another way of naming.
INSTANTIATE_TEST_SUITE_P(, DoubleTap,
                         testing::Values(DoubleTapCase{"VillageExplain", Text::inspectVillage, "world.village.detect"},
                                         DoubleTapCase{"DragonManageView", Text::dragonTeamPutIn, "dragon.battle.alliance.play"}),
                         [](auto& test) { return test.param.screen; });

}  // namespace
