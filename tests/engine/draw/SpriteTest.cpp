/*
 * Checks by the colours on the screen how sprites, batches, nine-slices, progress timers and
 * centred rows are drawn. A test builds a tiny picture with different colours in the parts that
 * matter, enlarges it by scale or content size, shows it and reads single pixels well inside the
 * expected areas, away from their edges. Where the cases of a table differ in how the node is set
 * up, each gets a new node. The row at the end is instead changed in place and shown again.
 */
#include "engine/draw/NineSlice.h"
#include "engine/draw/ProgressTimer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteBatch.h"
#include "engine/scene/CenteredRow.h"
#include "tests/engine/draw/Screen.h"

using namespace engine;
using namespace tests;

namespace {

/// red green
/// blue yellow
Texture* fourColors() { return picture(2, {red, green, blue, yellow}); }

/// The colours at the four quarters of a picture of 100 by 100 around a place: upper left, upper right, lower left, lower right.
std::vector<Color4> quarters(const Image& image, Vec2 center) {
    std::vector<Color4> colors;
    // The upper pair comes first, as y grows upwards; 25 is the middle of a quarter that is 50
    // wide.
    for (float y : {25.f, -25.f})
        for (float x : {-25.f, 25.f}) colors.push_back(colorAt(image, center.x + x, center.y + y));
    return colors;
}

TEST(Sprite, StandsAsItIsPlaced) {
    struct Case {
        const char* what;
        std::function<void(Sprite&)> change;
        std::vector<Color4> quarters;
    };
    // Turned clockwise, the left column becomes the upper row, read from the bottom: blue, red.
    // Half seen over black, 255 falls to 128. Grey weighs the channels differently, and yellow
    // gets the sum of red and green, 76 + 150 = 226.
    const Case cases[] = {
        {"plain", [](Sprite&) {}, {red, green, blue, yellow}},
        {"turned clockwise", [](Sprite& sprite) { sprite.setRotation(90); }, {blue, red, yellow, green}},
        {"flipped sideways", [](Sprite& sprite) { sprite.setFlipX(true); }, {green, red, yellow, blue}},
        {"flipped upside down", [](Sprite& sprite) { sprite.setFlipY(true); }, {blue, yellow, red, green}},
        {"tinted",
         [](Sprite& sprite) {
             // A tint multiplies channel by channel: yellow keeps its red part, while green and
             // blue turn black.
             sprite.setColor({255, 0, 0});
         },
         {red, dark, dark, red}},
        {"half seen", [](Sprite& sprite) { sprite.setOpacity(128); }, {{128, 0, 0}, {0, 128, 0}, {0, 0, 128}, {128, 128, 0}}},
        {"grey", [](Sprite& sprite) { sprite.setGrey(true); }, {{76, 76, 76}, {150, 150, 150}, {29, 29, 29}, {226, 226, 226}}},
        {"hidden", [](Sprite& sprite) { sprite.setVisible(false); }, {dark, dark, dark, dark}},
    };
    for (auto& [what, change, expected] : cases) {
        SCOPED_TRACE(what);
        auto* sprite = Sprite::create(fourColors());
        // Two pixels at 50 units each make the 100 by 100 that quarters expects around the
        // position.
        sprite->setScale(50);
        sprite->setPosition(200, 300);
        change(*sprite);
        auto colors = quarters(shown(sprite), {200, 300});
        // Only the colours are to be compared: the expected ones are opaque, whatever alpha the
        // screen holds.
        for (auto& color : colors) color.a = 255;
        EXPECT_EQ(colors, expected);
    }
}

TEST(Sprite, RestoresWhatTheSheetCutAwayAndTurned) {
    // The sheet holds the upright picture "red over green" turned clockwise, so green lies left of red.
    auto* texture = picture(3, {blue, green, red});
    // The rectangle gives the upright size, 1 by 2, though on the sheet the part takes 2 by 1 from
    // x 1 on. The offset moves it 1 to the right of the middle of the uncut 4 by 2. At scale 20
    // around 100 it therefore covers 110 to 130 across and 80 to 120 upwards.
    auto* frame = make<SpriteFrame>(texture, Rect(1, 0, 1, 2), true, Vec2{1, 0}, Size{4, 2});
    auto* sprite = Sprite::create(frame);
    EXPECT_EQ(sprite->getContentSize(), (Size{4, 2}));
    sprite->setScale(20);
    sprite->setPosition(100, 100);

    Image image = shown(sprite);
    EXPECT_EQ(colorAt(image, 120, 110), red);
    EXPECT_EQ(colorAt(image, 120, 90), green);
    EXPECT_EQ(colorAt(image, 105, 110), dark);  // the visible part is 20 wide around 120
    EXPECT_EQ(colorAt(image, 135, 110), dark);
}

TEST(Sprite, IsCutByItsTextureRectangle) {
    auto* sprite = Sprite::create(fourColors());
    sprite->setAnchorPoint({0, 0});
    sprite->setScale(50);
    // This keeps the left column, red over blue, and the sprite shrinks to it: 50 wide and 100
    // high on the screen, so that place 75 across stays black.
    sprite->setTextureRect({0, 0, 1, 2});
    EXPECT_EQ(sprite->getContentSize(), (Size{1, 2}));
    Image image = shown(sprite);
    EXPECT_EQ(colorAt(image, 25, 75), red);
    EXPECT_EQ(colorAt(image, 75, 75), dark);
}

TEST(SpriteBatch, LendsItsTextureAndBlendToAllBelow) {
    auto* batch = SpriteBatch::create(fourColors());
    batch->setBlend(Blend::additive());
    auto* child = Sprite::create(picture(1, {red}));
    // Without a texture of its own it draws from the batch's. It also takes on the child's scale,
    // so both cover the same 50 by 50.
    auto* grandchild = Sprite::create();
    grandchild->setTextureRect({1, 0, 1, 1});  // green, of the batch's texture
    child->addChild(grandchild);
    child->setAnchorPoint({0, 0});
    grandchild->setAnchorPoint({0, 0});
    child->setScale(50);
    batch->addChild(child);
    // Adding (255, 0, 0) and (0, 255, 0) gives yellow; with ordinary blending the green would
    // cover the red.
    EXPECT_EQ(colorAt(shown(batch), 25, 25), yellow);
}

TEST(NineSlice, KeepsItsCornersWhileTheRestStretches) {
    // Each corner is one red unit, edges are green, the middle is blue.
    auto* frame = SpriteFrame::create(picture(3, {red, green, red, green, blue, green, red, green, red}), Rect(0, 0, 3, 3));
    auto* slice = NineSlice::create(frame, {1, 1, 1, 1});
    slice->setAnchorPoint({0, 0});
    // On the screen the slice is 200 by 100 and a border of 1 becomes 10 pixels, so the place 15,
    // 5 is green already. Were the picture stretched as a whole, the corner would be 66 wide and
    // still red there.
    slice->setContentSize({20, 10});
    slice->setScale(10);
    Image image = shown(slice);
    const std::tuple<float, float, Color4> cases[] = {{5, 5, red},    {195, 95, red}, {15, 5, green},  {185, 95, green},
                                                      {5, 85, green}, {15, 15, blue}, {185, 85, blue}, {205, 50, dark}};
    for (auto [x, y, color] : cases) EXPECT_EQ(colorAt(image, x, y), color) << x << ", " << y;
}

TEST(ProgressTimer, ShowsItsShareFromEachSide) {
    struct Case {
        ProgressWay way;
        float percent;
        std::vector<bool> quarters;  // upper left, upper right, lower left, lower right
    };
    // A sweep starts at the top: 25 % clockwise fills the upper right quarter, and 75 % leaves the
    // upper left one empty. A share above 100 shows the same as 100.
    const Case cases[] = {
        {ProgressWay::LeftToRight, 50, {true, false, true, false}},
        {ProgressWay::RightToLeft, 50, {false, true, false, true}},
        {ProgressWay::BottomToTop, 50, {false, false, true, true}},
        {ProgressWay::TopToBottom, 50, {true, true, false, false}},
        {ProgressWay::Clockwise, 25, {false, true, false, false}},
        {ProgressWay::Clockwise, 75, {false, true, true, true}},
        {ProgressWay::CounterClockwise, 25, {true, false, false, false}},
        {ProgressWay::Clockwise, 100, {true, true, true, true}},
        {ProgressWay::Clockwise, 0, {false, false, false, false}},
        {ProgressWay::LeftToRight, 250, {true, true, true, true}},
    };
    auto* frame = SpriteFrame::create(picture(1, {red}), Rect(0, 0, 1, 1));
    for (auto& [way, percent, expected] : cases) {
        SCOPED_TRACE(fmt::format("way {}, {} %", int(way), percent));
        auto* timer = ProgressTimer::create(frame, way);
        timer->setScale(100);
        timer->setPosition(100, 100);
        timer->setPercentage(percent);
        auto colors = quarters(shown(timer), {100, 100});
        for (size_t i = 0; i < 4; ++i) EXPECT_EQ(colors[i] == red, expected[i]) << i;
    }
}

TEST(ProgressTimer, KeepsTheShapeOfItsEndsWhenStretched) {
    struct Case {
        ProgressWay way;
        float percent;
        std::vector<std::pair<float, Color4>> colors;  // by the place along a bar that is 100 long and 20 thick
    };
    // From the right, 5 % covers 95 to 100, so 97 shows the green end and 90 nothing.
    const Case cases[] = {
        {ProgressWay::LeftToRight, 100, {{5, red}, {15, blue}, {85, blue}, {95, green}}},
        {ProgressWay::LeftToRight, 50, {{5, red}, {45, blue}, {55, dark}}},
        {ProgressWay::RightToLeft, 5, {{90, dark}, {97, green}}},
    };
    // Stretched evenly over 100, the four columns would be 25 wide and place 15 would still be
    // red. The blue expected there needs narrower ends, such as the 10 that come of growing with
    // the thickness, 20 / 2 = 10 for a column.
    auto* frame = SpriteFrame::create(picture(4, {red, blue, blue, green, red, blue, blue, green}), Rect(0, 0, 4, 2));
    for (auto& [way, percent, colors] : cases) {
        auto* bar = ProgressTimer::create(frame, way);
        bar->setAnchorPoint({0, 0});
        bar->setContentSize({100, 20});
        bar->setPercentage(percent);
        Image image = shown(bar);
        for (auto [place, color] : colors) EXPECT_EQ(colorAt(image, place, 10), color) << percent << " %, at " << place;
    }
}

TEST(CenteredRow, KeepsThePictureAndItsPriceInTheMiddle) {
    auto* row = CenteredRow::create();
    row->setGap(10);
    row->setPosition(200, 100);
    auto *coin = Sprite::create(picture(1, {yellow})), *price = Sprite::create(picture(1, {red}));
    coin->setScale(20);
    for (auto* part : {coin, price}) row->addChild(part);
    for (float length : {50.f, 90.f}) {
        // The price changes while it is already in the row, so the second length also tests that
        // the row places its parts anew.
        price->setScale(length, 20);
        Image image = shown(row);
        // For length 50 the whole is 80 long and starts at 160: the coin reaches to 180, the gap
        // to 190 and the price to 240. The last place checked is 3 short of that end.
        float left = 200 - (20 + 10 + length) / 2;
        const std::tuple<float, Color4> cases[] = {
            {left - 3, dark}, {left + 10, yellow}, {left + 25, dark}, {left + 35, red}, {left + 27 + length, red}};
        for (auto [x, color] : cases) EXPECT_EQ(colorAt(image, x, 100), color) << length << ", at " << x;
    }
    coin->setVisible(false);
    EXPECT_EQ(colorAt(shown(row), 200, 100), red) << "what is free needs no picture";
    // The price is still 90 long, so in a room of 45 it is halved and spans 177.5 to 222.5: 180 is
    // red and 170 is not.
    row->setContentSize({45, 20});
    EXPECT_EQ(colorAt(shown(row), 180, 100), red);
    EXPECT_EQ(colorAt(shown(row), 170, 100), dark) << "too long for its room, it is made smaller";
}

}  // namespace
