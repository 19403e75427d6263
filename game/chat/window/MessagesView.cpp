/*
 * Joins a list of messages with a growing input box below it. `initMessages` builds both once the
 * layout has bound its nodes; after that `placeListAbove` moves only the list's lower edge when
 * the box grows. The list's offset is 0 at the newest message and negative towards older ones, and
 * this decides whether new rows pull the view along. `writeTo` and `leaveBox` tie the box to the
 * kept words of those written to.
 */
#include "game/chat/window/MessagesView.h"

#include "game/chat/OldLines.h"
#include "game/common/texts/NameTexts.h"
#include "game/ui/News.h"

using namespace engine;

namespace {

/// All of it can be read, also where a heading such as "To all members" stands before it.
constexpr int longestLetter = longestShownMessage - 100;

}  // namespace

void MessagesView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_infoList, m_editNode, m_editBg, m_sendBtn)); }

bool MessagesView::initMessages(std::string_view layoutName) {
    if (!setLayout(layoutName)) return false;
    m_list = ListView::create(m_infoList);
    m_list->setDelegate(this);
    // The upper edge is measured once, before anything moves the list. At position 100 with height
    // 600 it is 700; a later bottom of 160 then gives a height of 540.
    m_listTop = m_infoList->getPositionY() + m_infoList->getContentSize().height;
    m_inputBox = InputFieldMultiLine::create(inputSize, "UI_Alliance_TextBox.png", 24);
    m_inputBox->setAnchorPoint({});
    m_inputBox->setLineNumber(2);
    m_inputBox->setShowLineNum(6);
    m_inputBox->setMaxChars(longestLetter);
    m_inputBox->setReturnButton(m_sendBtn);
    m_editNode->addChild(m_inputBox);
    observe(News::textBoxGrew, &MessagesView::fitToInput);
    return true;
}

void MessagesView::showMessages(ListRows rows, const std::string& oldest) {
    // The position must be read before `show` replaces the rows. An empty list counts as being at
    // the newest, so the first rows open at the lower end.
    bool followsNewest = m_list->count() == 0 || isAtNewest();
    bool haveOlderCome = std::exchange(m_oldest, oldest) != oldest;
    float fromNewest = m_list->getContentOffset().y;
    bool isAtOldest = fromNewest < m_list->minContainerOffset().y + 1;
    m_list->show(std::move(rows));
    // Older rows lengthen the list at its top, while the offset counts from the lower end. A
    // reader at the old limit of -500 thus stays at -500 when the limit becomes -900, with the
    // same lines before him; the `max` keeps the offset within a list that became shorter.
    if (followsNewest) scrollToNewest();
    else if (isAtOldest && haveOlderCome) m_list->setContentOffset({0, std::max(fromNewest, m_list->minContainerOffset().y)});
}

// While the player is away from the newest message, the new hold is taken before the previous one
// is dropped.
void MessagesView::scrollViewDidScroll(ScrollView*) { m_keptLines = isAtNewest() ? nullptr : OldLines::keep(); }

void MessagesView::writeTo(const WordsBox& box) {
    // The former box is left before the new one is followed; the same box again is not left first.
    if (std::exchange(m_box, box) != box) leaveBox();
    keptWords().follow(m_inputBox, box);
}

void MessagesView::leaveBox() { KeptWords::leave(m_inputBox); }

float MessagesView::topOfInput() const {
    constexpr float aroundInput = 40;
    return m_inputBox->getContentSize().height + aroundInput;
}

void MessagesView::placeListAbove(float bottom) {
    m_editBg->setContentSize({m_editBg->getContentSize().width, topOfInput() - m_editBg->getPositionY()});
    // Asked before the view size changes, since that shifts the limits that the offset is measured
    // by.
    bool wasAtNewest = isAtNewest();
    m_infoList->setPositionY(bottom);
    m_infoList->setContentSize({m_infoList->getContentSize().width, m_listTop - bottom});
    m_list->setViewSize(m_infoList->getContentSize());
    if (wasAtNewest) scrollToNewest();
}

std::string MessagesView::takeMessage() {
    std::string message = m_inputBox->getText();
    m_inputBox->setText("");
    keepWriting();
    return message;
}

void MessagesView::keepWriting() {
    m_inputBox->closeIME();
    m_inputBox->openIME();
}
