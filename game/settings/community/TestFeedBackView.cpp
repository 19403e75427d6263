/*
 * Lets a tester name his server and himself, pick a topic and write a comment on it. A tap on a
 * row opens TestEditView, which reports its text as news when it closes; the controller stores it,
 * and the list is drawn again from the controller's entries. Nothing reaches the server until
 * onOkClick() calls sendCmd(). The list itself is not requested here: the view waits for it if the
 * controller has none yet.
 */
#include "game/settings/community/TestFeedBackView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/net/Waiting.h"
#include "game/settings/community/TestFeedBackController.h"
#include "game/settings/News.h"
#include "game/texts/lord/Community.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr auto askForServerAndName = "请输入服务器号和名字";

class TestFeedBackCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    TestFeedBackCell() { setLayout("TestFeedBackCell"); }

    void setData(const Dictionary* topic) {
        m_index = topic->integer("index");
        // Kept for onTapped(), which gives it to the editor as the text to start from.
        m_suggestion = topic->text("suggestion");
        m_infoTTF1->setString(topic->text("content"));
        m_infoTTF2->setString(textFor(m_suggestion.empty() ? Text::feedbackToAnswer : Text::feedbackAnswered));
        m_infoTTF2->setColor(m_suggestion.empty() ? Color3{0, 36, 217} : Color3{163, 34, 3});
        // The row grows with its text: a content 120 high gives a row of 200 and a background of
        // 194.
        float height = m_infoTTF1->getContentSize().height + 80;
        m_sprBG->setContentSize({m_sprBG->getContentSize().width, height - 6});
        setHeight(height);
    }

    void onTapped() override { openPopup(TestEditView::create(m_index, m_suggestion)); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_sprBG, m_infoTTF2, m_infoTTF1)); }

    int m_index = 0;
    std::string m_suggestion;
    CCSafeObject<NineSlice> m_sprBG;
    CCSafeObject<Label> m_infoTTF2, m_infoTTF1;
};

}  // namespace

bool TestFeedBackView::init() {
    if (!setLayout("TestFeedBackView-1")) return false;
    m_list = ListView::create(m_listNode);
    m_list->setBoard(findNode("m_bg1"));
    observe(News::feedbackListCame, &TestFeedBackView::initData);
    observe(News::feedbackTopicClosed, &TestFeedBackView::showTopics);
    if (feedback().getHasInit()) initData();
    else m_wheel = Waiting::showWheel(m_listNode);
    return true;
}

void TestFeedBackView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_serverBox, m_nameBox, m_listNode));
    layout.handler("onCloseBtnClick", this, &TestFeedBackView::onCloseBtnClick);
    layout.handler("onOkClick", this, &TestFeedBackView::onOkClick);
}

void TestFeedBackView::initData() {
    // Lets go of the waiting wheel; when the list was already there, no wheel was made and this
    // does nothing.
    m_wheel = nullptr;
    m_serverBox->setText(feedback().getServerId());
    m_nameBox->setText(feedback().getName());
    showTopics();
}

void TestFeedBackView::showTopics() { m_list->show<TestFeedBackCell>(feedback().getEntries()); }

void TestFeedBackView::onOkClick() {
    // An empty box does not erase the earlier value; it stays in the controller and is judged
    // below.
    if (!m_serverBox->getText().empty()) feedback().setServerId(m_serverBox->getText());
    if (!m_nameBox->getText().empty()) feedback().setName(m_nameBox->getText());
    // The controller's values are checked, not the boxes, because sendCmd() reads them from there.
    // A server number of 0 or an empty name keeps the form open.
    if (integerOf(feedback().getServerId()) == 0 || feedback().getName().empty())
        return CCCommonUtils::flyWarning(askForServerAndName);
    feedback().sendCmd();
    closeSelf();
}

bool TestEditView::init(int index, const std::string& text) {
    if (!setLayout("TestEditView")) return false;
    m_index = index;
    // Remembered so that onExit() can tell an edit from a mere look.
    m_openingText = text;
    closeOnTapOutside(m_touchNode);
    m_input->setMaxChars(500);
    m_input->setLineNumber(6);
    m_input->setShowLineNum(6);
    m_input->setFontColor({0, 0, 0});
    m_input->setPlaceHolder(textFor(Text::tapToWriteIdea));
    keptWords().follow(m_input, feedback().boxFor(index), text);
    return true;
}

void TestEditView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_input));
    layout.handler("onOkClick", this, &TestEditView::onOkClick);
}

void TestEditView::onExit() {
    // Runs however the editor is closed, so there is no way to cancel an edit. Emptied or
    // unchanged text is not reported, and the entry keeps its former comment.
    if (auto text = m_input->getText(); !text.empty() && text != m_openingText) {
        auto* change = Dictionary::create();
        change->set("index", CC_ITOA(m_index));
        change->set("suggestion", text);
        post(News::feedbackWritten, change);
    }
    // Posted even without a change, and after the edit, so that the list is redrawn from an entry
    // that already holds the new text.
    post(News::feedbackTopicClosed, boxed(m_index));
}
