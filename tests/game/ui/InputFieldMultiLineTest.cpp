/*
 * Tests a text box of several lines by sending it taps, keys, text and wheel turns, then comparing
 * its text, its visible lines and its size. The fixture puts one box into a scene and records the
 * notifications about length and height. The taps rely on the geometry: a row is 30 high and the
 * box starts at y 100, so two rows lie at 100 to 130 and 130 to 160.
 */
#include "game/base/CCSafeNotificationCenter.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "game/ui/text/TextSize.h"
#include "tests/engine/widgets/WidgetTest.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

struct FieldListener : Object {
    FieldListener() {
        auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
        center->addObserver(this, &FieldListener::onLength, "msg_input_text_event");
        center->addObserver(this, &FieldListener::onLine, "msg_input_add_line");
    }
    void onLength(Object* length) { lengths.push_back(dynamic_cast<Value*>(length)->integer()); }
    void onLine(Object* change) { changes.push_back(dynamic_cast<Value*>(change)->integer()); }
    std::vector<int> lengths, changes;
};

class InputFieldTest : public WidgetTest {
protected:
    InputFieldTest() {
        box->setLineNumber(2);
        box->setShowLineNum(3);
        box->setAnchorPoint({});
        box->setPosition(50, 100);
        scene->addChild(box);
    }
    static void erase(int count) {
        for (int i = 0; i < count; ++i) EventDispatcher::shared().keyPressed(Key::Backspace);
        frames(1);
    }
    /// What the player sees, from the top.
    std::vector<std::string> lines() const {
        // Sorted by falling height, so the top label comes first; two labels at the same height
        // would count as one.
        std::map<float, std::string, std::greater<>> found;
        for (auto& child : box->getChildren())
            if (auto* label = dynamic_cast<Label*>(child.get())) found[label->getPositionY()] = label->getString();
        std::vector<std::string> lines;
        for (auto& [y, text] : found) lines.push_back(text);
        return lines;
    }

    // Declared before the box, so that it already listens when the box is created.
    Ref<FieldListener> listener = make<FieldListener>();
    // The width is measured from a sample, so the line breaks follow the font: "the northern
    // gate", 17 signs, does not fit.
    InputFieldMultiLine* box = InputFieldMultiLine::create({textSize("sixteen letters.", 20).width + 22, 60}, "", 20);
};

TEST_F(InputFieldTest, GrowsLineByLineThenScrollsAndShrinksAgain) {
    tap({60, 130});
    ASSERT_TRUE(box->getIsEditing());
    type("the northern gate ");
    EXPECT_THAT(lines(), ElementsAre("the northern", "gate "));
    type("at dawn or later");
    EXPECT_THAT(lines(), ElementsAre("the northern", "gate at dawn", "or later"));
    // Three rows of 30. That is the limit given to setShowLineNum, so the next line scrolls the
    // first one out and sends no further change of height.
    EXPECT_EQ(box->getContentSize().height, 90);
    type("\nnow");
    EXPECT_THAT(lines(), ElementsAre("gate at dawn", "or later", "now"));
    // Takes away "now", the line break and "or later": 3 + 1 + 8 = 12. The space before them
    // stays, since wrapping removes nothing from the text.
    erase(12);
    EXPECT_THAT(lines(), ElementsAre("the northern", "gate at dawn "));
    EXPECT_THAT(listener->changes, ElementsAre(30, -30));
    EXPECT_EQ(box->getText(), "the northern gate at dawn ");

    box->setText("");
    type("Donaudampfschifffahrt");
    EXPECT_EQ(lines()[0] + lines()[1], "Donaudampfschifffahrt") << "a word that is too long breaks inside";
    EXPECT_FALSE(lines()[1].empty());
}

TEST_F(InputFieldTest, KeepsItsLimits) {
    struct Case {
        int maxChars;
        bool countsBytes, singleLine;
        std::vector<std::string> typed;
        std::string text;
    };
    // Of the limit of 4, a Chinese sign takes one place, or two when bytes are counted, not the
    // three it has in UTF-8. Breaks vanish in a single line, a second break in a row is dropped,
    // and an invalid byte becomes the replacement character.
    const Case cases[] = {
        {4, false, false, {"城市之墙高"}, "城市之墙"},      {4, true, false, {"城市之墙高"}, "城市"},
        {9, false, true, {"one", "\n", "two\n"}, "onetwo"}, {9, false, false, {"a", "\n", "\n", "b"}, "a\nb"},
        {9, false, false, {"a\xff"}, "a\xEF\xBF\xBD"},
    };
    box->openIME();
    for (auto& [maxChars, countsBytes, singleLine, typed, text] : cases) {
        box->setText("");
        box->setMaxChars(maxChars);
        box->setcalCharLen(countsBytes);
        box->setOnlySingleLine(singleLine);
        for (auto& piece : typed) type(piece);
        EXPECT_EQ(box->getText(), text);
    }
    box->setcalCharLen(false);
    box->setText("城市");
    erase(1);
    EXPECT_EQ(box->getText(), "城");
    EXPECT_EQ(listener->lengths.back(), 1);
}

TEST_F(InputFieldTest, OnlyTheFirstTapPutsInTheDefaultText) {
    box->setPlaceHolder("Write here");
    EXPECT_EQ(lines()[0], "Write here");
    box->setDefaultText("Dear all, ");
    tap({60, 130});
    type("come!");
    tap({500, 400});
    EXPECT_FALSE(box->getIsEditing());
    // Without a focused box typed text goes nowhere, and the next tap adds no second greeting.
    type("lost");
    tap({60, 130});
    EXPECT_EQ(box->getText(), "Dear all, come!");
    // Once emptied by hand, the box shows its placeholder again, yet the default text does not
    // come back with the next tap.
    EventDispatcher::shared().keyPressed(Key::SelectAll);
    erase(1);
    tap({500, 400});
    EXPECT_EQ(lines()[0], "Write here");
    tap({60, 130});
    EXPECT_EQ(box->getText(), "");

    box->setEnabled(false);
    tap({60, 130});
    EXPECT_FALSE(box->getIsEditing());
}

TEST_F(InputFieldTest, TheCursorGoesThroughTheLines) {
    box->setMaxChars(40);
    box->openIME();
    type("the northern gate at dawn or later");
    for (Key key : {Key::Up, Key::Up, Key::Home}) EventDispatcher::shared().keyPressed(key);
    type("at ");
    EXPECT_EQ(lines()[0], "at the");
    EXPECT_EQ(box->getText(), "at the northern gate at dawn or later");
    // End stops before the space at which the line is wrapped, so the new break comes in front of
    // it.
    EventDispatcher::shared().keyPressed(Key::End);
    type("\n");
    EXPECT_EQ(box->getText(), "at the\n northern gate at dawn or later");
    tap({60, 105});
    EventDispatcher::shared().keyPressed(Key::SelectAll);
    type("now");
    EXPECT_THAT(lines(), ElementsAre("now", ""));
}

TEST_F(InputFieldTest, ATextThatIsLongerThanItsBoxScrollsUnderTheFingerAndTheWheel) {
    box->setText("one\ntwo\nthree\nfour\nfive\nsix");
    ASSERT_THAT(lines(), ElementsAre("four", "five", "six"));
    // The finger goes down 65, a little over two rows of 30, and the text follows it: "two"
    // replaces "four" on top.
    drag({60, 170}, {60, 105});
    EXPECT_THAT(lines(), ElementsAre("two", "three", "four"));
    EXPECT_FALSE(box->getIsEditing()) << "he only reads";
    // A notch is two lines, and fractions add up: the first quarter moves half a line and leaves
    // "one", the second makes it "two". Turns of 5 and -9 stop at the ends; with three of six
    // lines shown, "four" is the last that can be on top.
    for (auto [notches, first] : {std::pair(5.f, "one"), {-0.25f, "one"}, {-0.25f, "two"}, {-9.f, "four"}, {1.f, "two"}}) {
        EventDispatcher::shared().wheelTurned({60, 130}, notches);
        frames(1);
        EXPECT_EQ(lines()[0], first);
    }
    // Three rows reach up to 190, so y 175 is the row of "two"; a tap right of its text puts the
    // cursor at its end.
    tap({200, 175});
    type("!");
    EXPECT_THAT(lines(), ElementsAre("two!", "three", "four"));
    EventDispatcher::shared().wheelTurned({60, 130}, -9);
    frames(1);
    EXPECT_EQ(lines()[2], "six");
    type("?");
    EXPECT_EQ(lines()[0], "two!?") << "who writes sees where";
    box->setText("short");
    drag({60, 130}, {60, 105});
    EXPECT_TRUE(box->getIsEditing());
}

TEST_F(InputFieldTest, ALineFromRightToLeftIsWrittenOnFromItsLeft) {
    box->setText("שלום\nשלום");
    // The left edge is the end of such a line, and the right edge its beginning.
    tap({66, 145});
    type("א");
    tap({200, 115});
    type("א");
    EXPECT_EQ(box->getText(), "שלוםא\nאשלום");
    // The cursor stands one letter from the right and keeps that place in the line above.
    EventDispatcher::shared().keyPressed(Key::Up);
    type("ב");
    EXPECT_EQ(box->getText(), "שבלוםא\nאשלום") << "above the cursor";
}

TEST_F(InputFieldTest, ALineIsReadFromTheSideWhereItsTextBegan) {
    box->setText("שלום שלוםש war אב");
    ASSERT_THAT(lines(), ElementsAre("שלום שלוםש", "war אב"));
    // The text began from right to left, so even a line starting with "war" has its beginning on
    // the right, where the x goes in.
    tap({200, 115});
    type("x");
    EXPECT_EQ(box->getText(), "שלום שלוםש xwar אב");
}

TEST_F(InputFieldTest, NoSignIsTorn) {
    const std::string family = "👨‍👩‍👧‍👦";
    box->setMaxChars(10);
    box->openIME();
    // The family is seven code points in one visible sign, so 3 + 7 fill the limit of 10. Later
    // text is refused, and one Backspace removes the seven together.
    type("abc" + family);
    type("de");
    type(family);
    EXPECT_EQ(box->getText(), "abc" + family);
    erase(1);
    EXPECT_EQ(box->getText(), "abc");
}

TEST_F(InputFieldTest, AnUnfinishedWordCountsAndGivesWayToTheNext) {
    auto compose = [&](const char* word) {
        EventDispatcher::shared().textComposed(word);
        frames(1);
        return box->getText();
    };
    box->setMaxChars(4);
    box->openIME();
    type("는 ");
    EXPECT_EQ(compose("ㄱ"), "는 ㄱ");
    EXPECT_EQ(compose("가"), "는 가");
    // Ends the composition, so the next word does not replace "가". With the break the text has 4
    // signs and is full until the break is erased.
    type("\n");
    EXPECT_EQ(compose("ㄴ"), "는 가\n") << "a new line ends the word, and there is no room for another";
    erase(1);
    EXPECT_EQ(compose("ㄴ"), "는 가ㄴ");
    // Closing keeps the unfinished word as text; composing afterwards changes nothing.
    box->closeIME();
    compose("나");
    EXPECT_EQ(box->getText(), "는 가ㄴ");
}

TEST_F(InputFieldTest, ATapElsewhereIsNotLost) {
    auto* other = InputFieldMultiLine::create({200, 60}, "", 20);
    other->setPosition(300, 400);
    scene->addChild(other);
    TextInput::shared().keyboardShown({0, 0, 640, 350});  // the scene stands higher while the first box is written
    // The taps go through toWorld because focusing the first box lifts the scene by 350 - 100 =
    // 250. The tap that ends its editing must still reach the other box.
    tap(box->toWorld({20, 20}));
    EXPECT_EQ(box->toWorld({}).y, 350);
    tap(other->toWorld({100, 30}));
    EXPECT_TRUE(other->getIsEditing());
    tap({600, 900});
    EXPECT_FALSE(other->getIsEditing());
}

TEST_F(InputFieldTest, TheReturnKeySendsWhereShiftBreaksLines) {
    auto* button = make<Control>();
    int sent = 0;
    button->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++sent; });
    scene->addChild(button);
    box->setReturnButton(button);
    box->openIME();
    type("a");
    // Enter presses the button and adds nothing to the text, whereas a break that comes as typed
    // text goes in.
    EventDispatcher::shared().keyPressed(Key::Enter);
    type("\n");
    EXPECT_EQ(box->getText(), "a\n");
    EXPECT_EQ(sent, 1);
    TextInput::shared().keyboardShown({0, 0, 640, 350});
    type("b");
    EventDispatcher::shared().keyPressed(Key::Enter);
    frames(1);
    EXPECT_EQ(box->getText(), "a\nb\n") << "a phone's keyboard has no Shift for that";
}

TEST_F(InputFieldTest, StandsAboveTheKeyboard) {
    box->openIME();
    TextInput::shared().keyboardShown({0, 0, 640, 350});
    EXPECT_EQ(box->toWorld({}).y, 350);
    TextInput::shared().keyboardHidden();
    EXPECT_EQ(scene->getPositionY(), 0);
    EXPECT_FALSE(box->getIsEditing());

    box->setMoveFlag(true);
    box->setAddH(200);
    tap({60, 130});
    EXPECT_EQ(scene->getPositionY(), 0) << "a keyboard on a desk covers nothing";
    // With the move flag the scene rises by the 200 given to setAddH, whatever the keyboard's own
    // height of 150.
    TextInput::shared().keyboardShown({0, 0, 640, 150});
    EXPECT_EQ(scene->getPositionY(), 200);
    box->removeFromParent();
    EXPECT_EQ(scene->getPositionY(), 0);
    EXPECT_EQ(TextInput::shared().getTarget(), nullptr);
}

}  // namespace
