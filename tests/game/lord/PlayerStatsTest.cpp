/*
 * Checks the list of figures on a player's card: which rows there are, what they say and how a
 * press explains them. The fixture puts the list of rows in a popup and returns it, so that tests
 * can scroll, press and read it. Rows report presses to a delegate, for which Tip stands in and
 * records the calls. Other tests skip the screen and look at the rows or the power figures
 * directly.
 */
#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/profile/PlayerStats.h"
#include "game/models/State.h"
#include "game/ui/lists/ListView.h"
#include "tests/game/app/Story.h"

using namespace engine;
using namespace std::literals;

namespace {

struct PlayerStatsTest : Story {
    // The default lets the test framework create the fixture without arguments, while a derived
    // fixture can pass another player.
    explicit PlayerStatsTest(std::string_view player = rowena) : Story(player) {}

    /// All the figures of the player's own card, at once on a list as high as he needs.
    static ListView* openFigures(RoleCellDelegate* delegate = nullptr) {
        auto* view = make<PopupBaseView>();
        auto* place = Node::create();
        place->setAnchorPoint({});
        // Puts the anchor in the lower left corner, so that the place fills the popup upwards from
        // its origin.
        place->setContentSize({640, 2000});
        view->addChild(place);
        view->setContentSize(Director::shared().getWinSize());
        openPopup(view);
        auto* list = ListView::create(place);
        list->show(playerStatRows(player(), delegate));
        pass(0.1f);
        return list;
    }
};

struct NewcomersStatsTest : PlayerStatsTest {
    NewcomersStatsTest() : PlayerStatsTest(newcomer) {}
};

// Keeps the last title even after the tip is hidden, so a test can still read it when the finger
// is up.
struct Tip : RoleCellDelegate {
    void showTipNode(const std::string& text, const std::string&, Touch*) override { title = text; }
    void hideTipNode() override { ++hidden; }

    std::string title;
    int hidden = 0;
};

TEST_F(PlayerStatsTest, AFigureExplainsItselfWhileItIsPressed) {
    Tip tip;
    auto* list = openFigures(&tip);
    int ownRows = list->count();
    EXPECT_EQ(ownRows, 32);

    // A lower list has to scroll. The row is then pressed where it stands after scrolling, which
    // the full height would not test.
    list->setContentSize({640, 900});
    list->scrollToEnd();
    pass(0.1f);
    auto bonus = fmt::format("+{}%", CCCommonUtils::getEffectValueByNum(Effect::FoodOutput));
    EXPECT_THAT(screen(), testing::Contains(bonus));
    // Counted from 0, this is the last row but one, row 30 of the 32.
    auto* foodOutput = list->rowAt(ownRows - 2);
    tap(foodOutput);
    pass(0.3f);
    // The tap asks for the tip to be hidden even though it was never shown, hence the 1 beside an
    // empty title.
    EXPECT_EQ(std::pair(tip.title, tip.hidden), std::pair(""s, 1)) << "a short tap shows no tip";
    EventDispatcher::shared().touchDown(0, middleOf(foodOutput));
    pass(0.3f);
    EventDispatcher::shared().touchUp(0, middleOf(foodOutput));
    EXPECT_EQ(tip.title, textFor("lord_food_output") + " " + bonus);
    // The rows hold a pointer to the tip, which is a local of this test.
    popups().removeAllPopupView();  // before the tip goes
}

TEST_F(PlayerStatsTest, OthersAreToldOfTheirBattlesAndPowersButNotOfOnesOwnBonuses) {
    Tip tip;
    PlayerInfo other;
    other.uid = "7";
    // Twelve rows fewer than the 32 of the player's own card.
    EXPECT_EQ(playerStatRows(other, &tip).size(), 20u);
}

TEST_F(PlayerStatsTest, ThePartsOfHisPowerAddUp) {
    // Neither of these parts may be zero, or one missing from the sum would go unnoticed.
    ASSERT_GT(player().heroPower * player().questpower, 0);
    // The first attribute of the area is left out and the others are added. They have to give the
    // total exactly, once its fraction is dropped.
    double sum = 0;
    for (int part : generals().attributesByArea[1] | std::views::drop(1))
        sum += double(player().getAttributeByKey(generals().attributes[part].effect));
    EXPECT_EQ(sum, std::floor(player().getTotalPower()));
}

TEST_F(NewcomersStatsTest, HisCityIsDefendedWithoutAWall) {
    openFigures();
    auto texts = screen();
    // A row's value follows its title in the texts, so the figure is read one place further on.
    auto title = std::ranges::find(texts, textFor("lord_wall"));
    ASSERT_LT(title + 1, texts.end());
    EXPECT_EQ(title[1], "1,000");
}

}  // namespace
