/*
 * Checks how a line between two points is cut into textured cells, placed, turned and moved along,
 * using a blank texture of 64 by 32.
 */
#include "game/ui/lines/CCLineBatchedSprite.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Lines : public testing::Test {
protected:
    static CCLineBatchedSprite* line(Vec2 start, Vec2 end, float thickness = 0, float speed = 0) {
        auto* footprints = Texture::create(Image{64, 32, std::vector<uint8_t>(64 * 32 * 4)});
        return makeInitialised<CCLineBatchedSprite>(footprints, start, end, thickness, speed);
    }
    static CCLineBatchedSpriteCell* cell(const Node* line, size_t index) {
        return dynamic_cast<CCLineBatchedSpriteCell*>(line->getChildren().at(index).get());
    }
};

TEST_F(Lines, AreMadeOfCells) {
    struct Case {
        float length, thickness;
        std::vector<std::pair<float, float>> cells;  // where they begin, and how wide they are
    };
    // A cell is at most 15,360 = 240 * 64 wide, so 20,000 gives 15,360 + 4,640. Thickness 16
    // halves the texture's height of 32, so a length of 100 needs 200 of it; a line without length
    // has no cells.
    for (auto& [length, thickness, cells] :
         {Case{40, 0, {{0, 40}}}, Case{20'000, 0, {{0, 15'360}, {15'360, 4'640}}}, Case{100, 16, {{0, 200}}}, Case{0, 0, {}}}) {
        auto* made = line({5, 0}, {5 + length, 0}, thickness);
        ASSERT_EQ(made->getChildrenCount(), cells.size());
        for (size_t i = 0; i < cells.size(); ++i) {
            EXPECT_EQ(cell(made, i)->getPositionX(), cells[i].first);
            EXPECT_EQ(cell(made, i)->getTextureRect(), Rect(0, 0, cells[i].second, 32));
        }
    }
}

TEST_F(Lines, LeadFromPointToPoint) {
    for (Vec2 end : {Vec2{100, 0}, {0, 100}, {-100, 0}, {0, -100}, {30, -40}}) {
        auto* made = line({10, 20}, Vec2{10, 20} + end, 16);
        // Takes the far end of the cell through the line's transform: for {30, -40} the length is
        // 50 and the cell 100 wide, which the scale halves again.
        Vec2 reached = made->localTransform().apply(Vec2{cell(made, 0)->getContentSize().width, 0}) - Vec2{10, 20};
        EXPECT_NEAR(reached.x, end.x, 0.01);
        EXPECT_NEAR(reached.y, end.y, 0.01);
    }
}

TEST_F(Lines, WalkTowardsTheirEnd) {
    auto* made = line({}, {500, 0}, 0, 16);
    cell(made, 0)->update(0.5f);
    EXPECT_EQ(cell(made, 0)->getTextureRect().origin.x, -16);
    // The origin moves 32 a second here: -16 - 1.75 * 32 = -72, and one round of 64 less is -8.
    cell(made, 0)->update(1.75f);
    EXPECT_EQ(cell(made, 0)->getTextureRect().origin.x, -8) << "after a whole round of the footprints";
    made->changeUpdatingSpeed(0);
    cell(made, 0)->update(1);
    EXPECT_EQ(cell(made, 0)->getTextureRect().origin.x, -8);
}

}  // namespace
