#include "engine/draw/SpriteFrame.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/ui/text/CCEditText.h"
#include "game/ui/text/TextSize.h"
#include "game/unopened/ui/text/DTCursorTextField.h"
#include "game/unopened/ui/text/HtmlLabelTFNode.h"
#include "host/java/Class.h"
#include "tests/engine/widgets/Finger.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

class GameTextTest : public WidgetTest {
protected:
    GameTextTest() { FrameCache::shared().addSheet("Common/Common_1.plist"); }

    template <class Kind>
    Kind* shown(Kind* node) {
        node->setPosition(300, 300);
        scene->addChild(node);
        return node;
    }
    static void press(Key key) {
        EventDispatcher::shared().keyPressed(key);
        frames(1);
    }
    // Reads what is drawn in the box, which differs from getText() once the password mode puts
    // asterisks there. Without such a child the result is empty.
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
    auto* bar = scene->getChildByTag(400000);
    ASSERT_TRUE(bar);
    EXPECT_EQ(bar->getPositionY(), 350);
    // The limit of 4 keeps the first four of these five signs. Backspace leaves three, x fills the
    // last place, and y is refused.
    type("城市之墙高");
    press(Key::Backspace);
    type("x");
    type("y");
    tap({300, 300});
    EXPECT_EQ(told, "before 城市之x");
    EXPECT_FALSE(scene->getChildByTag(400000));
    // The box was closed by the second tap, so this text must not reach it.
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
    // One sign to the eye, but seven code points: four people and three joiners. After abcd it
    // would make 11 and is refused whole; after abc it makes exactly 10. Backspace removes it in
    // one go as well.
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
    // The field takes numbers, so the x is dropped and 12 becomes 1234.
    type("3x4");
    press(Key::Enter);
    EXPECT_EQ(scene->getChildrenCount(), 1u) << "the bar is gone";

    tap({300, 300});
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("MNativeSetString", TextValue::create("77"));
    tap({300, 300});
    // Removing the label must leave no bar behind in the scene, hence the count of 0 below.
    label->removeFromParent();
    frames(1);
    EXPECT_EQ(told, "1234 77 ");
    EXPECT_EQ(scene->getChildrenCount(), 0u);
}

TEST_F(GameTextTest, ACursorFieldCountsBytes) {
    auto* field = shown(DTCursorTextField::textFieldWithPlaceHolder("Name", "Helvetica", 30));
    // Named with its class to read the text on display, which is the placeholder while nothing has
    // been typed.
    EXPECT_EQ(field->Label::getString(), "Name");
    field->setLimitNum(5);
    tap({300, 300});
    // Three bytes and one byte make 4 of the 5 allowed. In password mode these two signs show as
    // four asterisks, one for each byte.
    type("城a");
    type("市");  // would be 7 bytes
    field->setIsPsw(true);
    EXPECT_EQ(field->Label::getString(), "****");
    press(Key::Backspace);
    EXPECT_EQ(field->getText(), "城");
    tap({10, 10});
    type("b");
    EXPECT_EQ(field->getText(), "城");
}

class LinkTest : public GameTextTest {
protected:
    LinkTest() {
        activity.method("downloadApk", [this](std::string url) { opened.push_back(url); });
        label->setPosition(0, 0);
        scene->addChild(label);
    }
    /// The lines, then the links as "address left-right" with their lines.
    std::vector<std::string> lines() const {
        std::vector<std::string> lines;
        for (auto& child : label->getChildren()[0]->getChildren())
            if (auto* line = dynamic_cast<Label*>(child.get())) lines.push_back(line->getString());
        return lines;
    }

    java::Class activity{"org/jor/Qo/Qo"};
    std::vector<std::string> opened;
    // Measured from the font in use, so that the places where lines break do not depend on fixed
    // pixel numbers. It must be declared before label, which is created with it.
    float width = textSize("sixteen letters.", 20).width;
    float height = textSize("", 20).height;
    HtmlLabelTFNode* label = HtmlLabelTFNode::create("", 20, width);
};

TEST_F(LinkTest, BreaksTextAndFollowsLinksAcrossLines) {
    label->setTextStr("mmmm <a href=\"http://one\">iiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiiii</a>\n<b>");
    ASSERT_GE(lines().size(), 3u);
    EXPECT_EQ(lines().back(), "<b>");
    EXPECT_TRUE(lines()[0].starts_with("mmmm iii"));
    EXPECT_EQ(label->getContentSize().height, height * float(lines().size()));

    // Heights count from the bottom, so this is the middle of the first line, and height / 2 is
    // the middle of the last.
    float top = label->getContentSize().height - height / 2;
    tap({5, top});           // plain text
    tap({width - 2, top});   // the link goes on to the edge
    tap({3, top - height});  // and on the next line
    down({width - 2, top});
    // The finger has moved by 12 between landing and lifting, so this does not count as a tap on
    // the link.
    up({width - 14, top});  // slid
    tap({3, height / 2});
    EXPECT_THAT(opened, ElementsAre("http://one", "http://one"));
}

TEST_F(LinkTest, LeavesBrokenLinksAsTheyStand) {
    for (std::string text : {"<a href=\"x", "<a href=\"x\">y", "</a>", "a\"><"}) {
        label->setTextStr(text);
        std::string whole;
        // The text may be broken over several lines, so they are joined before comparing; no sign
        // of the broken tag may be lost.
        for (auto& line : lines()) whole += line;
        EXPECT_EQ(whole, text);
    }
}

}  // namespace
