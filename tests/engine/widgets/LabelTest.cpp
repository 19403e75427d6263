/*
 * Checks how labels measure, break, shrink, align and shape their text. Most tests read sizes and
 * line counts right after a setting, without drawing; others look at the vertices that visit
 * leaves in a canvas, or ask the shaping functions directly. The last two go through the window or
 * the director, to see that changes reach the picture and that settings which change nothing
 * don't. Expected widths are mostly measured with widthOf instead of written down.
 */
#include "engine/draw/text/Shaping.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Label.h"
#include "tests/engine/draw/Screen.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Measures the text with no limit on its width. Compare it only with labels of the same font and
// size.
float widthOf(std::string_view text, float size = 20) { return Label::create(text, size)->getContentSize().width; }

TEST(Label, BreaksLines) {
    struct Case {
        const char* text;
        float width;  // in letters "m", or in ideographs where the text has some
        int lines;
    };
    // "mmm mmm" at 4 needs two lines, as the second word would end at 7. Ten letters at 4 break
    // into 4, 4 and 2. A line break at the end opens one more line, so "mm\n\nmm\n" has four,
    // while an empty text has none. In "城堡城堡。" four ideographs would fit, but the last goes down
    // with the full stop, which may not begin a line.
    const Case cases[] = {
        {"", 5, 0},
        {"mm", 0, 1},
        {"mm\nmm", 0, 2},
        {"mm\n\nmm\n", 0, 4},
        {"mmm mmm", 4, 2},
        {"mmm mmm", 8, 1},
        {"mmm    mmm", 3, 2},       // spaces hang over the edge and do not lead the next line
        {"mmmmmmmmmm", 4, 3},       // a long word breaks inside
        {"m mmmmmmmm", 4, 3},       // on a line of its own
        {"mmm", 0.1f, 3},           // each line holds at least a letter
        {"城堡城堡城堡", 3.5f, 2},  // anywhere between ideographs
        {"城堡城堡。", 4.2f, 2},
        {"城城【城】. 城城", 5.1f, 3},  // a full stop stays behind its bracket
        {"城城城. 城城", 3.1f, 3},      // and behind its word
    };
    for (auto& [text, width, lines] : cases) {
        auto* label = Label::create(text, 20);
        // 0xE5 is the first byte of "城" in UTF-8 and doesn't occur in the cases with plain
        // letters.
        bool wide = std::string_view(text).find("\xE5") != std::string_view::npos;
        label->setDimensions({width * widthOf(wide ? "城" : "m"), 0});
        EXPECT_EQ(label->getLineCount(), lines) << '"' << text << "\" at " << width;
        EXPECT_NEAR(label->getContentSize().height, lines * label->getLineHeight(), 0.01f) << text;
    }
}

TEST(Label, FitsTheWidthThatWasMeasuredForIt) {
    for (float size : {7.f, 13.f, 22.5f, 40.f}) {
        const char* text = "Wall of the city, AVAST: 1,234,567";
        auto* label = Label::create(text, size);
        // Exactly the measured width, with nothing to spare: a rounding error between measuring
        // and breaking would push the last word to a second line.
        label->setDimensions({widthOf(text, size), 0});
        EXPECT_EQ(label->getLineCount(), 1) << size;
    }
}

TEST(Label, HasItsSizeAtOnceWhateverChanges) {
    auto* label = Label::create("Barracks", 20);
    // Holds the label by its right edge at 0, so its left edge is minus its width. That shows at
    // once if the box still uses an old size after a change.
    label->setAnchorPoint({1, 0});
    Size first = label->getContentSize();
    EXPECT_GT(first.width, 60);
    EXPECT_NEAR(label->getBoundingBox().minX(), -first.width, 0.01f);

    label->setFontSize(40);
    EXPECT_NEAR(label->getContentSize().width, 2 * first.width, 0.01f);
    EXPECT_NEAR(label->getBoundingBox().minX(), -2 * first.width, 0.01f);
    label->setFont("Arial_Bold_Border.fnt");
    label->setString("Barracks and more");
    EXPECT_NEAR(label->getBoundingBox().minX(), -label->getContentSize().width, 0.01f);

    label->setLineHeight(50);
    EXPECT_FLOAT_EQ(label->getContentSize().height, 50);
    label->setMaxLineWidth(200);
    EXPECT_GT(label->getLineCount(), 1);
    // The limit only breaks lines, and the label stays as wide as its widest one; fixed
    // dimensions, set next, become its size whatever the text needs.
    EXPECT_LE(label->getContentSize().width, 200);
    label->setDimensions({300, 400});
    EXPECT_EQ(label->getContentSize(), (Size{300, 400}));
}

TEST(Label, ShrinksUntilItFitsItsBox) {
    auto* label = Label::create("Reinforcements are on their way", 30);
    label->setDimensions({180, 40});
    label->setShrinks(true);
    Canvas canvas;
    canvas.begin({640, 960});
    label->setAnchorPoint({0, 0});
    label->setPosition(100, 100);
    label->visit(canvas, {});
    // Without this the loop would pass for a label that draws nothing.
    ASSERT_FALSE(canvas.vertices().empty());
    // The box from 100, 100 to 280, 140, with 3 points more on each side for the edges of the
    // letters.
    for (auto& vertex : canvas.vertices())
        EXPECT_TRUE(Rect(97, 97, 186, 46).contains({vertex.x, vertex.y})) << vertex.x << ' ' << vertex.y;
}

TEST(Label, AlignsWithinItsBox) {
    struct Case {
        HorizontalAlignment horizontal;
        VerticalAlignment vertical;
        Vec2 middle;  // of what is drawn, as a share of the free room
    };
    const Case cases[] = {
        {HorizontalAlignment::Left, VerticalAlignment::Top, {0, 1}},
        {HorizontalAlignment::Center, VerticalAlignment::Center, {0.5f, 0.5f}},
        {HorizontalAlignment::Right, VerticalAlignment::Bottom, {1, 0}},
    };
    // The middle of the text is half its size plus a share of the free room. At the right that is
    // width / 2 + (300 - width), half the text before the edge; at the top the share is 1, since y
    // grows upwards.
    for (auto& [horizontal, vertical, share] : cases) {
        auto* label = Label::create("HHH", 20);
        Size text = label->getContentSize();
        label->setDimensions({300, 200});
        label->setAlignment(horizontal, vertical);
        label->setAnchorPoint({0, 0});
        Canvas canvas;
        canvas.begin({640, 960});
        label->visit(canvas, {});
        // Begins at the first vertex with no size. An empty rectangle at the origin would draw the
        // corner into the result.
        Rect drawn({canvas.vertices()[0].x, canvas.vertices()[0].y}, {});
        for (auto& vertex : canvas.vertices()) drawn = drawn.unite({{vertex.x, vertex.y}, {}});
        EXPECT_NEAR(drawn.midX(), text.width / 2 + share.x * (300 - text.width), 3);
        EXPECT_NEAR(drawn.midY(), text.height / 2 + share.y * (200 - text.height), 3);
    }
}

// Cut off sequences, bytes that can't occur, an overlong zero, half a surrogate pair, stray
// following bytes and control characters. getString returns them unchanged; only what is shown may
// differ.
TEST(Label, SurvivesBrokenText) {
    for (std::string_view text :
         {"\xE5", "\xE5\x9F", "a\xFF\xFE z", "\xC0\x80", "\xED\xA0\x80", "\xF0\x9F\x98", "\x80\x80\x80", "\x01\x02\t\r\n"}) {
        auto* label = Label::create(text);
        label->setDimensions({10, 0});
        EXPECT_GE(label->getLineCount(), 1);
        EXPECT_EQ(label->getString(), text);
    }
    // The broken byte is shown as some sign and not left out.
    EXPECT_GT(widthOf("a\xFFz"), widthOf("az"));
}

TEST(Label, ArabicAndHebrewRunFromRightToLeft) {
    struct Case {
        std::u32string logical;
        Direction direction;
        std::u32string visual;
    };
    // visual lists the characters from left to right as they appear on the screen. The last two
    // cases look alike though their texts are opposite: the direction given outweighs the one that
    // the first letter would suggest.
    const Case cases[] = {
        {U"abc 12", Direction::OfText, U"abc 12"},
        {U"אב 12 ג", Direction::OfText, U"ג 12 בא"},  // numbers keep their direction
        {U"Hi אב!\nok", Direction::OfText, U"Hi בא!\nok"},
        {U"ok אב", Direction::FromRight, U"בא ok"},  // goes on a line that began at the right
        {U"אב ok", Direction::FromLeft, U"בא ok"},
    };
    for (auto& [logical, direction, visual] : cases) {
        std::u32string shown;
        auto levels = levelsOf(logical, direction);
        // Each place that comes back is an index into the text, so there must be one level for
        // each character.
        levels.resize(logical.size());
        for (size_t place : visualOrder(levels.data(), levels.size())) shown += logical[place];
        EXPECT_EQ(shown, visual);
    }
}

TEST(Label, LettersTakeTheFormThatTheirNeighboursGiveThem) {
    Font& font = Fonts::shared().get("Helvetica");
    auto shaped = [&](std::u32string_view text, bool fromRight) { return shapedLetters(font, text, 0, text.size(), fromRight); };
    EXPECT_EQ(shaped(U"(", true)[0].letter.shape, font.letter(')').shape) << "brackets turn";
    EXPECT_EQ(shaped(U"कि", false)[1].letter.shape, font.letter(U'क').shape) << "the vowel sign stands before its consonant";
    auto joined = shaped(U"ببب", true);
    // The same letter three times: the middle one is joined on both sides and so differs from the
    // first and the last.
    for (int other : {0, 2}) EXPECT_NE(joined[1].letter.shape, joined[other].letter.shape);

    for (auto& [letter, offset, character] : shaped(U"1\uFE0F\u20E3", false)) EXPECT_NE(letter.shape, 0) << "a key's frame";

    // Accents, vowel signs and points stand above or below and add no width, and a skin tone melts
    // into its hand.
    const std::pair<const char*, const char*> asWide[] = {
        {"e\u0301", "é"}, {"👍🏽", "👍"}, {"ที่", "ท"}, {"שָׁ", "ש"}, {"❤️", "❤"}};
    for (auto [text, other] : asWide) EXPECT_NEAR(widthOf(text), widthOf(other), 0.01f) << text;
}

TEST(Label, NoSignIsTornAtALinesEnd) {
    const std::string family = "👨‍👩‍👧‍👦";
    auto* label = Label::create(family + family + family, 20);
    // One sign fits and the next would be cut in half. With half a sign's width below, each still
    // gets a line of its own, as it can't be broken into the people it is joined from.
    label->setDimensions({widthOf(family) * 1.5f, 0});
    EXPECT_EQ(label->getLineCount(), 3);
    label->setDimensions({widthOf(family) * 0.5f, 0});
    EXPECT_EQ(label->getLineCount(), 3);
}

TEST(Label, ThousandLabelsTakeOneDrawCall) {
    Canvas canvas;
    canvas.begin({640, 960});
    for (int i = 0; i < 1000; ++i) {
        // Mixes two fonts and two sizes from label to label, so that a new call for each font or
        // size would show at once.
        auto* label = Label::create("Level " + std::to_string(i), i % 2 ? "Helvetica" : "Arial_Bold.fnt", i % 3 ? 20 : 24);
        label->setPosition(float(i % 600), float(i % 900));
        label->visit(canvas, {});
    }
    EXPECT_EQ(canvas.calls().size(), 1u);
}

TEST(Label, ShowsLettersThatCameLater) {
    auto* label = Label::create("");
    label->setPosition(320, 240);
    auto brightness = [&](const Image& image) {
        double sum = 0;
        // Pixels have four bytes, and the second, green, is enough for light text on black.
        for (size_t i = 0; i < image.pixels.size(); i += 4) sum += image.pixels[i + 1];
        return sum;
    };
    double before = brightness(tests::shown(label));
    EXPECT_EQ(before, 0);
    // Each step brings a letter that the pictures before didn't need. It has to be in the very
    // next capture, so the sum must grow each time.
    for (const char* text : {"H", "HM", "HMW", "HMW@"}) {
        label->setString(text);
        double now = brightness(tests::window().capture());
        EXPECT_GT(now, before + 2000) << text;
        before = now;
    }
    label->setOpacity(128);
    // 128 of 255 is about half, within a tenth of the expected value.
    EXPECT_NEAR(brightness(tests::window().capture()), before / 2, before / 20);
}

TEST(Label, UnchangedSettingsLeaveThePictureAlone) {
    auto& director = Director::shared();
    auto* scene = Scene::create();
    auto* label = Label::create("1,000");
    scene->addChild(label);
    director.runScene(scene);
    director.step();
    director.picture();
    // Taken after the first picture, so that the scene's own arrival isn't counted as a change.
    uint64_t number = director.pictureNumber();

    // These repeat what the label already has; 24, Helvetica and Left have to match the defaults
    // of create.
    label->setString("1,000");
    label->setFontSize(24);
    label->setFont("Helvetica");
    label->setAlignment(HorizontalAlignment::Left);
    director.picture();
    EXPECT_EQ(director.pictureNumber(), number);
    label->setString("1,001");
    director.picture();
    EXPECT_EQ(director.pictureNumber(), number + 1);
    // The director is shared with other tests, so the scene is taken off it again, and the step
    // carries that out.
    director.runScene(nullptr);
    director.step();
}

}  // namespace
