/*
 * Plays keyboard and finger to an edit box and checks its text, its cursor and what its delegate
 * hears. The fixture puts one box in the scene, which reaches from 100 to 300 across and from 75
 * to 125 in height; the points tapped below follow from that. Text comes through type and keys
 * through press, and a frame has to pass before the result is read. Where the cursor matters, its
 * place is read from the box's child nodes.
 */
#include "engine/base/Events.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/EditBox.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;

namespace {

// Writes the calls into one string, each with a space behind it, so that one comparison covers
// both what was told and in which order.
struct EditListener : Object, EditBoxDelegate {
    void editBoxBegan(EditBox*) override { told += "began "; }
    void editBoxChanged(EditBox*, const std::string& text) override { told += text + " "; }
    void editBoxEnded(EditBox*) override { told += "ended "; }
    void editBoxReturned(EditBox*) override { told += "returned "; }
    std::string told;
};

class EditBoxTest : public WidgetTest {
protected:
    // box is a plain pointer that the scene keeps alive from here on; once a test has removed it
    // and a frame has passed, it must not be used.
    EditBoxTest() {
        box->setDelegate(listener);
        box->setPosition(200, 100);
        scene->addChild(box);
    }
    // The keys of one list arrive together, before a single frame.
    static void press(std::initializer_list<Key> keys) {
        for (Key key : keys) EventDispatcher::shared().keyPressed(key);
        frames(1);
    }

    /// Where it stands in the scene.
    float cursor() const {
        // Relies on the box's last child being the window around its text, and on the cursor being
        // the visible part in it that is 2 wide. Without one the answer is -1, which lies left of
        // any place expected here.
        for (auto& part : box->getChildren().back()->getChildren())
            if (part->isVisible() && part->getContentSize().width == 2) return part->toWorld({}).x;
        return -1;
    }

    Ref<EditListener> listener = make<EditListener>();
    EditBox* box = EditBox::create({200, 50});
};

TEST_F(EditBoxTest, ATapOpensTheKeyboardAndATapElsewhereClosesIt) {
    // Nothing is being edited yet, so this text must not turn up later. The same goes for "c"
    // after the second tap.
    type("lost");
    tap({200, 100});
    EXPECT_TRUE(box->isEditing());
    type("a");
    type("b");
    tap({200, 300});
    type("c");
    EXPECT_EQ(listener->told, "began a ab ended returned ");
    EXPECT_EQ(TextInput::shared().getTarget(), nullptr);
}

TEST_F(EditBoxTest, KeysAndTextActInTheOrderInWhichTheyCame) {
    box->openKeyboard();
    auto& keyboard = EventDispatcher::shared();
    keyboard.textTyped("ab");
    keyboard.keyPressed(Key::Backspace);
    keyboard.textTyped("cd");
    frames(1);
    EXPECT_EQ(box->getText(), "acd");
    // From the end of "acd" two steps lead behind the "a", and Delete takes the "c". The "ü" then
    // makes "aüd", one letter though it has two bytes.
    press({Key::Left, Key::Left, Key::Delete});
    type("ü");
    press({Key::End});
    type("!");
    // At the start there is nothing for Backspace to take.
    press({Key::Home, Key::Backspace});
    EXPECT_EQ(box->getText(), "aüd!");
    press({Key::Enter});
    EXPECT_FALSE(box->isEditing());
}

TEST_F(EditBoxTest, TakesOnlyWhatItsModeAndLengthAllow) {
    struct Case {
        InputMode mode;
        int maxLength;
        std::string typed, text;
    };
    // Signs that don't fit the mode are dropped one by one, not the whole text with them:
    // "-1,2-3x45" loses the comma, the second minus and the "x", and the limit of 4, in which the
    // minus counts, stops it at "-123". A line break turns into a space, a broken byte into
    // U+FFFD, and digits of other scripts into 0 to 9.
    const Case cases[] = {
        {InputMode::Any, 3, "城市之墙", "城市之"},
        {InputMode::Any, 0, "two\nlines\x01", "two lines"},
        {InputMode::Any, 0, "broken \xff", "broken \xEF\xBF\xBD"},
        {InputMode::Number, 4, "-1,2-3x45", "-123"},
        {InputMode::Number, 0, "१२٣４๕", "12345"},
        {InputMode::Decimal, 0, "1.5.2", "1.52"},
        {InputMode::Phone, 0, "+49 (0)30aī", "+49 (0)30"},
        {InputMode::Email, 0, "a b@c.de", "ab@c.de"},
    };
    box->openKeyboard();
    for (auto& [mode, maxLength, typed, text] : cases) {
        // Emptied first, so that neither the last text nor its length has a say in the next case.
        box->setText("");
        box->setInputMode(mode);
        box->setMaxLength(maxLength);
        type(typed);
        EXPECT_EQ(box->getText(), text);
    }
}

TEST_F(EditBoxTest, NothingStandsInFrontOfAMinus) {
    for (auto mode : {InputMode::Number, InputMode::Decimal}) {
        box->openKeyboard();
        box->setInputMode(mode);
        box->setText("5");
        press({Key::Home});
        type("-");
        EXPECT_EQ(box->getText(), "-5");
        press({Key::Home});
        // The cursor stands before the minus, where neither a second minus nor a digit nor a point
        // may go, so all three signs are dropped.
        type("-7.");
        EXPECT_EQ(box->getText(), "-5");
    }
}

TEST_F(EditBoxTest, ATapPutsTheCursorBetweenLetters) {
    box->setText("iiiiiiiiii");
    // 105 is near the left edge, before the first letter; 295 is far behind the last one, as ten
    // narrow letters don't fill the box.
    tap({105, 100});
    type("<");
    tap({295, 100});
    type(">");
    EXPECT_EQ(box->getText(), "<iiiiiiiiii>");
}

// The strings hold their letters in the order of reading, whatever way an editor shows them. A
// line whose first letter is Hebrew or Arabic has its end at the left, so a tap at 112 writes on
// and one at 290 writes in front. "war" makes its line run from the left, and there it is the
// other way round.
TEST_F(EditBoxTest, WhatRunsFromRightToLeftIsWrittenOnFromItsLeft) {
    struct Case {
        std::string text;
        float tapped;
        std::string written;
    };
    const Case cases[] = {
        {"שלום", 112, "שלוםא"},  // behind its end, which stands at the left
        {"שלום", 290, "אשלום"},         {"سلام", 112, "سلاما"}, {"war שלום", 290, "war שלוםא"},  // behind all of the line
        {"war שלום", 112, "אwar שלום"},
    };
    for (auto& [text, tapped, written] : cases) {
        box->setText(text);
        tap({tapped, 100});
        // The new letter is of the script the text ends in, Arabic or Hebrew, so that it runs the
        // same way.
        type(written.ends_with("ا") ? "ا" : "א");
        EXPECT_EQ(box->getText(), written) << "tapped at " << tapped;
    }
}

TEST_F(EditBoxTest, TheCursorStaysBesideTheLetterThatWasTyped) {
    struct Case {
        std::string text;
        bool movesRight;
    };
    for (auto& [text, movesRight] : {Case{"Rowena", true}, {"שלום ", false}, {"سلام", false}, {"हिन्दी", true}}) {
        box->setText(text);
        box->openKeyboard();
        float before = cursor();
        // A short text stands at the left of the box either way. Read from the left it ends some
        // way in, beyond 130; read from the right it ends at the left edge.
        EXPECT_TRUE(movesRight ? before > 130 : before < 120) << text << " ends at " << before;
        for (int letter = 0; letter < 40; ++letter) {
            // substr counts bytes: three are "Row" or one Devanagari letter, two are one Hebrew or
            // Arabic letter. Another number would cut a letter apart. Forty rounds make the text
            // far wider than the box, so it has to move along under the cursor.
            type(text.substr(0, movesRight ? 3 : 2));
            EXPECT_TRUE(cursor() >= 114 && cursor() <= 286) << text << ": the cursor can be seen";
        }
        press({Key::Home});
        EXPECT_TRUE(movesRight ? cursor() < 120 : cursor() > 280) << text << " begins at " << cursor();
        box->closeKeyboard();
    }
}

TEST_F(EditBoxTest, ArrowsGoTheirWayAlongWhatIsShown) {
    for (bool isSecret : {false, true}) {
        box->setPasswordMode(isSecret);  // its stars run from the left whatever they stand for
        for (std::string text : {"Rowena", "שלום"}) {
            box->setText(text);
            // Within the text rather than at its edge, so that there is still room to the left. In
            // Hebrew that way leads towards the end of the text.
            tap({130, 100});
            float tapped = cursor();
            press({Key::Left});
            EXPECT_LT(cursor(), tapped) << text << (isSecret ? " as stars" : "");
            box->closeKeyboard();
        }
    }
}

TEST_F(EditBoxTest, NoSignIsTorn) {
    struct Case {
        std::string sign;
        std::string rest;  // what one press of Backspace leaves of it
    };
    const Case cases[] = {
        {"👨‍👩‍👧‍👦", ""},
        {"🇩🇪", ""},
        {"👍🏽", ""},
        {"❤️", ""},
        {"e\u0301", "e"},
        {"कि", "क"},
        {"ที่", "ที"},
    };
    for (auto& [sign, rest] : cases) {
        int characters = int(charactersOf(sign).size());
        // "a" and two signs are one character more than this allows. Only the last character is
        // too many, but the second sign must go as a whole, as half of it would be another sign.
        box->setMaxLength(2 * characters);
        box->setText("a" + sign + sign);
        EXPECT_EQ(box->getText(), "a" + sign);
        box->openKeyboard();
        type(sign);
        EXPECT_EQ(box->getText(), "a" + sign) << "there is no room for a second one";
        // An emoji goes at once however many characters it is made of, while a letter with marks
        // loses just its last mark: "e" stays of "é".
        press({Key::Backspace});
        EXPECT_EQ(box->getText(), "a" + rest);
        box->setText(sign);
        press({Key::Left});
        type("a");
        EXPECT_EQ(box->getText(), "a" + sign);
        // Unlike Backspace, Delete takes the letter together with its marks.
        press({Key::Delete});
        EXPECT_EQ(box->getText(), "a");
        box->closeKeyboard();
    }
}

TEST_F(EditBoxTest, WhatIsSelectedGivesWayToWhatIsTyped) {
    box->openKeyboard();
    type("Iron wolf");
    press({Key::SelectLeft, Key::SelectLeft});
    EXPECT_EQ(box->selectedText(), "lf");
    type("lves");
    // With a selection, Right goes to its right end rather than one letter on, so the "!" comes
    // last.
    press({Key::SelectToStart, Key::Right});
    type("!");
    EXPECT_EQ(box->getText(), "Iron wolves!");
    press({Key::SelectAll});
    box->setInputMode(InputMode::Number);
    type("x");
    EXPECT_EQ(box->getText(), "Iron wolves!") << "a letter is no number, and replaces nothing";
    type("7");
    // The "7" had replaced the whole selection, which the refused "x" left in place.
    press({Key::SelectAll, Key::Cut});
    EXPECT_EQ(box->getText(), "");
}

TEST_F(EditBoxTest, AnUnfinishedWordCountsAndGivesWayToTheNext) {
    auto& keyboard = EventDispatcher::shared();
    // Sends a word that is still being written, as the keyboards for Korean do. Each call replaces
    // the unfinished word of the call before, and the text returned includes it.
    auto compose = [&](const char* word) {
        keyboard.textComposed(word);
        frames(1);
        return box->getText();
    };
    box->setMaxLength(4);
    box->openKeyboard();
    type("나는");
    EXPECT_EQ(compose("ㄱ"), "나는ㄱ");
    EXPECT_EQ(compose("가"), "나는가");
    // Finished text takes the place of the unfinished word instead of following it: "가" becomes
    // "간".
    type("간");
    EXPECT_EQ(compose("다"), "나는간다");
    EXPECT_EQ(compose("닫"), "나는간닫");
    // Four characters fill the box, since the finished "다" replaces "닫". The next word finds no
    // room and isn't shown.
    type("다");
    EXPECT_EQ(compose("ㄴ"), "나는간다") << "there is no room";
    EXPECT_EQ(compose(""), "나는간다");

    press({Key::Backspace});
    compose("나");
    type("");
    EXPECT_EQ(compose(""), "나는간나") << "an empty text ends the word as it stands";
    press({Key::Backspace});
    compose("다");
    // Closing keeps the unfinished word as text; what is composed afterwards finds no box.
    box->closeKeyboard();
    compose("x");
    EXPECT_EQ(box->getText(), "나는간다");
}

TEST_F(EditBoxTest, AnOldTextCountsUntilANewOneIsTyped) {
    box->setStartsAnew(true);
    box->setText("120");
    tap({200, 100});
    EXPECT_EQ(box->getText(), "120");
    type("7");
    EXPECT_EQ(box->getText(), "7");
    // Left empty, the box goes back to "120". The delegate hears of that as a change before the
    // end, but not of the emptiness in between.
    press({Key::Backspace, Key::Enter});
    EXPECT_EQ(box->getText(), "120");
    EXPECT_EQ(listener->told, "began 7 120 ended returned ");
}

TEST_F(EditBoxTest, ALongNumberIsSeenToItsLastDigit) {
    box->setShowsThousands(true);
    box->setText("123456789123456789");
    Node *window = box->getChildren().back(), *label = nullptr;
    // The window holds other parts too, so the label is known by its having a text.
    for (auto& part : window->getChildren())
        if (auto* text = dynamic_cast<Label*>(&*part); text && !text->getString().empty()) label = text;
    ASSERT_TRUE(label);
    auto right = [](Node* node) { return node->toWorld({node->getContentSize().width, 0}).x; };
    // The content size leaves the scale out and is still too wide, while toWorld counts it in: the
    // number fits because it was scaled down.
    EXPECT_GT(label->getContentSize().width, window->getContentSize().width);
    EXPECT_LE(right(label), right(window));
    box->openKeyboard();
    // While it is edited the text keeps its full size.
    EXPECT_EQ(label->getScaleX(), 1);
    box->closeKeyboard();
    box->setText("12");
    EXPECT_EQ(label->getScaleX(), 1);
}

TEST_F(EditBoxTest, TheReturnKeyPressesItsButtonIfThePlayerCould) {
    auto* button = make<Control>();
    int pressed = 0;
    button->addHandler(ControlEvent::TouchUpInside, nullptr, [&](Object*, ControlEvent) { ++pressed; });
    scene->addChild(button);
    box->setReturnButton(button);
    // The plus turns each lambda into a plain function pointer, as the list needs one common type.
    // Their order counts: the third enables the button again, so that only its hidden parent
    // stands in the way.
    for (auto prepare : {+[](Control*) {}, +[](Control* control) { control->setEnabled(false); },
                         +[](Control* control) {
                             control->setEnabled(true);
                             control->getParent()->setVisible(false);
                         }}) {
        prepare(button);
        box->openKeyboard();
        press({Key::Enter});
        EXPECT_FALSE(box->isEditing());
    }
    // The keyboard closes in all three rounds, but the button is pressed in the first alone.
    EXPECT_EQ(pressed, 1);
}

TEST_F(EditBoxTest, TheKeyboardIsLostWithTheBox) {
    box->openKeyboard();
    press({Key::Back});
    EXPECT_FALSE(box->isEditing());
    box->openKeyboard();
    box->setEnabled(false);
    EXPECT_FALSE(box->isEditing());
    box->openKeyboard();
    box->removeFromParent();
    frames(1);  // the box dies
    EXPECT_EQ(TextInput::shared().getTarget(), nullptr);
    // Text and touch must not reach for the box that is gone.
    type("x");
    tap({10, 10});
}

TEST_F(EditBoxTest, OthersHearWhatTheKeyboardCovers) {
    std::vector<float> heights;
    auto* popup = Node::create();
    scene->addChild(popup);
    // The height is read during the event, so it must be up to date by then: 0 when the keyboard
    // is about to hide.
    for (auto event : {TextInput::keyboardWillShow, TextInput::keyboardWillHide})
        Events::shared().add(event, popup,
                             [&](Object*) { heights.push_back(TextInput::shared().getKeyboardRect().size.height); });
    auto& input = TextInput::shared();
    box->openKeyboard();
    input.keyboardShown({0, 0, 640, 300});
    // The same rectangle again is no news; the greater height after it is.
    input.keyboardShown({0, 0, 640, 300});
    input.keyboardShown({0, 0, 640, 350});
    box->closeKeyboard();
    input.keyboardHidden();
    EXPECT_EQ(heights, (std::vector<float>{300, 350, 0}));

    box->openKeyboard();
    input.keyboardShown({0, 0, 640, 300});
    input.keyboardHidden();  // the player put it away
    EXPECT_FALSE(box->isEditing());
}

}  // namespace
