#include "game/ui/text/TextSize.h"
#include "game/unopened/ui/text/DTCursorTextField.h"
#include "game/unopened/ui/text/HtmlLabelTFNode.h"
#include "host/java/Class.h"
#include "tests/engine/widgets/WidgetTest.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using CursorFieldTest = WidgetTest;

TEST_F(CursorFieldTest, CountsBytes) {
    auto* field = DTCursorTextField::textFieldWithPlaceHolder("Name", "Helvetica", 30);
    field->setPosition(300, 300);
    scene->addChild(field);
    // The base class gives the text as drawn, here the placeholder, while getText gives what was
    // typed.
    EXPECT_EQ(field->Label::getString(), "Name");
    field->setLimitNum(5);
    tap({300, 300});
    // The Chinese character takes three bytes in UTF-8 and the letter one, so 4 of 5 are used.
    type("城a");
    type("市");  // would be 7 bytes
    field->setIsPsw(true);
    // There is a star for each byte, not for each character.
    EXPECT_EQ(field->Label::getString(), "****");
    EventDispatcher::shared().keyPressed(Key::Backspace);
    frames(1);
    EXPECT_EQ(field->getText(), "城");
    // A tap beside the field ends the input, so the next letter goes nowhere.
    tap({10, 10});
    type("b");
    EXPECT_EQ(field->getText(), "城");
}

class LinkTest : public WidgetTest {
protected:
    LinkTest() {
        activity.method("downloadApk", [this](std::string url) { opened.push_back(url); });
        label->setPosition(0, 0);
        scene->addChild(label);
    }
    std::vector<std::string> lines() const {
        std::vector<std::string> lines;
        // The lines are grandchildren of the label: its first child holds them.
        for (auto& child : label->getChildren()[0]->getChildren())
            if (auto* line = dynamic_cast<Label*>(child.get())) lines.push_back(line->getString());
        return lines;
    }

    java::Class activity{"org/jor/Qo/Qo"};
    std::vector<std::string> opened;
    // Must be declared before the label, which is created with this width.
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

    // The label's origin is at its bottom left, so the first line's middle lies half a line below
    // the top.
    float top = label->getContentSize().height - height / 2;
    tap({5, top});           // plain text
    tap({width - 2, top});   // the link goes on to the edge
    tap({3, top - height});  // and on the next line
    // Press and release are 12 apart, which counts as a slide and opens nothing.
    down({width - 2, top});
    up({width - 14, top});  // slid
    tap({3, height / 2});
    EXPECT_THAT(opened, ElementsAre("http://one", "http://one"));
}

TEST_F(LinkTest, LeavesBrokenLinksAsTheyStand) {
    for (std::string text : {"<a href=\"x", "<a href=\"x\">y", "</a>", "a\"><"}) {
        label->setTextStr(text);
        std::string whole;
        // A text may be broken into several lines, so they are joined before comparing.
        for (auto& line : lines()) whole += line;
        EXPECT_EQ(whole, text);
    }
}

}  // namespace
