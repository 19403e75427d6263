/*
 * Lays out a tree of three cells whose last position is damaged, scrolls to the second cell and
 * checks that it still has a sensible height.
 */
#include "engine/scene/Director.h"
#include "engine/widgets/ScrollView.h"
#include "game/ui/lists/TreeBoard.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;

namespace {

struct TreeBoardTest : RunningGame {};

TEST_F(TreeBoardTest, ADamagedPlaceLeavesTheRestOfTheTreeInSight) {
    for (auto* place : {"1e38;-1e38", "nan;1", ""}) {
        auto* board = ScrollView::create({640, 800});
        Director::shared().getRunningScene()->addChild(board);
        // Doubled braces stand for single ones in the format; the lone pair takes the damaged
        // position of cell 3.
        auto* tree = json(fmt::format(
            R"({{"ids": "1|2|3", "relation": "2;3||", "gapX": "100", "gapY": "100", "position": "0;0|1;1|{}"}})", place));
        layOutTree(board, tree, "ids", [](auto&) { return Node::create(); });
        scrollTreeTo(board, "2");
        pass(0.1f);
        float height = treeCell(board, "2")->getPositionY();
        EXPECT_TRUE(height > 0 && height < 100'000) << place;
        board->removeFromParent();
    }
}

}  // namespace
