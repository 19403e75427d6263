/*
 * Checks small pieces of the game's look without a scene: how figures are written, how a name is
 * squeezed into its label, how a price button changes when the price is nothing, and how a board
 * follows the number of rows in its list. The fixture logs in before each test.
 */
#include "engine/draw/NineSlice.h"
#include "engine/scene/CenteredRow.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Prices.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/FittedText.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

struct LookTest : RunningGame {
    LookTest() { logInWithoutScene(); }
};

TEST_F(LookTest, FiguresOfAnySizeAndSignAreReadable) {
    struct Case {
        std::string written, expected;
    };
    // A short amount shows a decimal where there is one to show: 150K, but 2.5M. perHour also
    // takes a ready text, so the sign made by changeText survives in "-30/h".
    const Case cases[] = {
        {shortAmount(0), "0"},
        {shortAmount(150'000), "150K"},
        {shortAmount(2'540'000), "2.5M"},
        {shareText(0, 9'000'000'000), "0/9,000,000,000"},
        {changeText(1'500), "+1,500"},
        {changeText(-1'500), "-1,500"},
        {perHour(3'600), "3,600/h"},
        {perHour(changeText(-30)), "-30/h"},
        {levelText(14), "Level 14"},
        {placeText({563, 1199}), "X:563 Y:1199"},
    };
    for (auto& [written, expected] : cases) EXPECT_EQ(written, expected);
}

TEST_F(LookTest, ANameOfAnyLengthFitsItsRoom) {
    auto* label = Label::create("", 24);
    label->setDimensions({200, 32});
    auto shown = [&](std::string_view name) {
        // There are three outcomes: a name that fits stays, a longer one is shown smaller, and one
        // that is still too long is cut and ends in dots. A million letters have to get through as
        // well.
        showFitted(label, name);
        EXPECT_EQ(label->getLineCount(), 1) << name;
        return label->getString();
    };
    EXPECT_EQ(shown("Rowena"), "Rowena");
    EXPECT_EQ(shown("Rowena of Raven"), "Rowena of Raven") << "a little smaller";
    EXPECT_THAT(shown("Rowena the Younger, Lady of Ravenholm"), testing::MatchesRegex("Rowena the Young.*\\.\\.\\."));
    EXPECT_THAT(shown(std::string(1'000'000, 'W')), testing::MatchesRegex("W+\\.\\.\\."));
    EXPECT_EQ(shown("Ro\xFFwena"), "Ro\uFFFDwena");
}

TEST_F(LookTest, WhatIsFreeSaysSoOnAGreenButtonWithoutGold) {
    auto frame = [](std::string_view name) { return CCLoadSprite::getSF(name); };
    auto* button = ControlButton::create("", frame("bnt_02.png"));
    auto* row = CenteredRow::create();
    auto* gold = CCLoadSprite::createSprite("ui_gold.png");
    auto* price = Label::create("", 24);
    row->addChild(gold);
    row->addChild(price);
    button->addChild(row);
    for (int64_t amount : {1'500, 0, 20}) {
        // Receives just the label, so icon and button have to be reached through its parents; that
        // is why they are nested first.
        showGoldPrice(price, amount);
        EXPECT_EQ(price->getString(), amount == 0 ? textFor(Text::freeNow) : CC_CMDITOA(amount));
        EXPECT_EQ(gold->isVisible(), amount > 0);
        // The amount 20 after 0 checks that the first look comes back.
        EXPECT_EQ(button->getBackground()->getFrame(), frame(amount > 0 ? "bnt_02.png" : "btn_green3.png"));
    }
}

struct Row : ListRow {
    Row() { setContentSize({400, 100}); }
    void setData(int) {}
};

TEST_F(LookTest, ABoardIsAsHighAsItsListNeeds) {
    Ref<Node> popup = Node::create();
    auto* board = NineSlice::create(CCLoadSprite::getSF("dialog_board.png"));
    // The board is 100 higher than the place for the list, and that margin stays: two rows of 100
    // give 200 + 100 = 300. Thirty rows stop at the board's first height of 700, and a single one
    // lets it shrink to 200 again.
    board->setContentSize({440, 700});
    popup->addChild(board);
    auto* place = Node::create();
    place->setContentSize({400, 600});
    place->setPosition(20, 50);
    board->addChild(place);
    auto* list = ListView::create(place);
    list->setBoard(board);
    for (auto [rows, height] : {std::pair{2, 300.f}, {5, 600.f}, {30, 700.f}, {1, 200.f}}) {
        list->show<Row>(std::views::iota(0, rows));
        EXPECT_EQ(board->getContentSize().height, height) << rows;
        EXPECT_EQ(list->getViewSize().height, height - 100) << rows;
        auto box = board->getBoundingBox();
        // The popup's own position has to make up for the shifted middle of the board, so that the
        // sum is 0.
        EXPECT_EQ(popup->getPositionY() + (box.minY() + box.maxY()) / 2, 0) << "it stays in the middle";
    }
}

}  // namespace
