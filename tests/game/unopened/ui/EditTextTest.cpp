/*
 * Writes into the game's text boxes by taps and keys and compares what they hold, what they show
 * and when they call back. A tap on a box makes it the target of TextInput, and another tap, there
 * or elsewhere, ends the writing. Typed text goes to the present target, so the order of taps and
 * typing decides what arrives.
 */
#include "engine/draw/SpriteFrame.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/unopened/ui/text/CCEditText.h"
#include "tests/engine/widgets/WidgetTest.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class GameTextTest : public WidgetTest {
protected:
    GameTextTest() { FrameCache::shared().addSheet("Common/Common_1.plist"); }

    template <class Kind>
    Kind* shown(Kind* node) {
        // The taps at (300, 300) in the tests rely on this place.
        node->setPosition(300, 300);
        scene->addChild(node);
        return node;
    }
    static void press(Key key) {
        EventDispatcher::shared().keyPressed(key);
        frames(1);
    }
    // Reads the label that is drawn, which can differ from getText(), as with a password. Without
    // such a child the result is empty.
    static std::string shownText(const CCEditText* box) {
        for (auto& child : box->getChildren())
            if (auto* text = dynamic_cast<WrittenText*>(child.get())) return text->getLabel()->getString();
        return {};
    }
};

TEST_F(GameTextTest, ABoxIsWrittenBetweenTwoTaps) {
    auto* box = shown(CCEditText::create({300, 60}, "UI_Alliance_TextBox.png", false, true));
    std::string told;
    box->setBeforeInputCallBack(Callback::create(nullptr, [&](Object*) { told += "before "; }));
    box->setFinishCallBack(
        Callback::create(nullptr, [&](Object* sender) { told += dynamic_cast<CCEditText*>(sender)->getText(); }));
    box->setMaxLength(4);
    tap({300, 300});
    TextInput::shared().keyboardShown({0, 0, 640, 350});
    // The bar that appears with the keyboard is known by its tag and must stand on top of it, at
    // 350.
    auto* bar = scene->getChildByTag(400000);
    ASSERT_TRUE(bar);
    EXPECT_EQ(bar->getPositionY(), 350);
    // The limit of 4 counts signs, not bytes: the fifth is cut off. Backspace takes the fourth,
    // "x" fills its place and "y" finds none.
    type("城市之墙高");
    press(Key::Backspace);
    type("x");
    type("y");
    tap({300, 300});
    EXPECT_EQ(told, "before 城市之x");
    EXPECT_FALSE(scene->getChildByTag(400000));
    // Nobody is being written to any more, so this must go nowhere.
    type("lost");
    box->enablePasswordMode(true);
    EXPECT_EQ(shownText(box), "****");
    EXPECT_EQ(box->getText(), "城市之x");

    tap({300, 300});
    tap({10, 10});  // elsewhere
    EXPECT_EQ(TextInput::shared().getTarget(), nullptr);
    box->setEnabled(false);
    tap({300, 300});
    EXPECT_EQ(TextInput::shared().getTarget(), nullptr);
}

TEST_F(GameTextTest, ABoxTakesWholeSigns) {
    auto* box = shown(CCEditText::create({300, 60}, "UI_Alliance_TextBox.png"));
    // One sign to the eye, but seven code points: four people and three joiners. After "abcd" that
    // makes 11, too many for 10, and the whole sign is refused. After "abc" it fits exactly, and
    // one Backspace removes all of it.
    const std::string family = "👨‍👩‍👧‍👦";
    box->setMaxLength(10);
    tap({300, 300});
    type("abcd");
    type(family);
    EXPECT_EQ(box->getText(), "abcd");
    press(Key::Backspace);
    type(family);
    EXPECT_EQ(box->getText(), "abc" + family);
    press(Key::Backspace);
    EXPECT_EQ(box->getText(), "abc");
}

TEST_F(GameTextTest, ASmallBoxIsWrittenInABarOfItsOwn) {
    auto* label = shown(CCEditLabel::create({200, 40}, InputMode::Number));
    label->setString("12");
    std::string told;
    label->setFinishCallBack(Callback::create(nullptr, [&](Object*) { told += label->getText() + " "; }));
    tap({300, 300});
    // A box for numbers drops the "x", and the rest is added to "12", giving "1234".
    type("3x4");
    press(Key::Enter);
    EXPECT_EQ(scene->getChildrenCount(), 1u) << "the bar is gone";

    tap({300, 300});
    // Text from the device's own keyboard arrives as a message and replaces the old text as a
    // whole, so "77" does not follow "1234".
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("MNativeSetString", TextValue::create("77"));
    tap({300, 300});
    label->removeFromParent();
    frames(1);
    EXPECT_EQ(told, "1234 77 ");
    // With the label gone, no bar may be left behind in the scene.
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

}  // namespace
