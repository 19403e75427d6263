/*
 * Keeps a text in `m_text` and offers two ways to write it. A tap attaches the box to the shared
 * keyboard, which calls `insertText` and `deleteBackward`; `showEditView` opens a bar with an edit
 * box of its own, whose text is taken over at the end. Both ways end in `keypressedBtnOK`. Changes
 * to the text go through `setString`, which keeps it valid and within the limit, and `showText`
 * brings it to the screen.
 */
#include "game/unopened/ui/text/CCEditText.h"

#include "engine/base/Events.h"
#include "engine/base/Unicode.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Director.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/text/Utf8Utils.h"
#include "game/base/WindowSize.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/News.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <utf8.h>

using namespace engine;

namespace {

constexpr float margin = 10;
constexpr float barHeight = 55;
constexpr float barPlace = 220;  // where nothing covers the screen
constexpr int barTag = 400000;
constexpr int inFront = 1000;

}  // namespace

CCEditText* CCEditText::create(Size size, std::string_view frameName, bool multiLine, bool inputBar) {
    auto* box = make<CCEditText>(multiLine, inputBar);
    box->setBackground(frameName);
    box->setContentSize(size);
    return box;
}

CCEditText::CCEditText(bool multiLine, bool inputBar)
    : m_hasInputBar(inputBar), m_background(NineSlice::create()), m_shown(make<WrittenText>(multiLine)) {
    addChild(m_background);
    addChild(m_shown);
    setTouchEnabled(true);
    setTakesQuickTaps(true);
    // The keyboard's height may be known or change only after a bar is open, so the bars are moved
    // again then.
    Events::shared().add(TextInput::keyboardWillShow, this, [this](Object*) { standOnKeyboard(); });
}

void CCEditText::setBackground(std::string_view frameName) { m_background->setFrame(CCLoadSprite::loadResource(frameName)); }

void CCEditText::setContentSize(Size size) {
    Widget::setContentSize(size);
    m_background->setContentSize(size);
    m_background->setPosition(size.width / 2, size.height / 2);
    // The text hangs from the top left corner: a box of 200 x 60 puts it at (10, 55) with room for
    // 180 x 50.
    m_shown->setPosition(margin, size.height - margin / 2);
    m_shown->setRoom({std::max(0.f, size.width - 2 * margin), std::max(0.f, size.height - margin)});
}

void CCEditText::setFontName(std::string_view name) {
    m_shown->getLabel()->setFont(name);
    showText();
}

void CCEditText::setSystemFontSize(float size) {
    m_shown->getLabel()->setFontSize(size);
    showText();
}

void CCEditText::setFontColor(Color3 color) { m_shown->getLabel()->setColor(color); }

void CCEditText::enablePasswordMode(bool password) {
    m_keyboard.secret = password;
    showText();
}

void CCEditText::setEnabled(bool enabled) {
    Widget::setEnabled(enabled);
    // A disabled box must not stay attached to the keyboard, so any writing ends here.
    if (!enabled) destory();
}

void CCEditText::setString(std::string_view text) {
    if (text == m_text) return;
    // Broken UTF-8 is replaced before the text is cut, so that the cut works on whole characters.
    // A limit of 0 or less means none. A limit set later does not shorten a text that is already
    // there until the next change.
    std::string valid = utf8::replace_invalid(text);
    m_text = m_maxLength > 0 ? beginningOf(valid, size_t(m_maxLength)) : valid;
    showText();
}

void CCEditText::showText() {
    // One star stands for each character, not each byte. Stars and cursor exist in the shown copy
    // alone; `m_text` stays as written.
    std::string shown = m_keyboard.secret ? std::string(size_t(Utf8Utils::strlen(m_text)), '*') : m_text;
    if (m_isActive) shown += '|';
    m_shown->show(shown, m_isActive);
    if (m_barText) m_barText->show(shown, true);
}

bool CCEditText::isFull() const { return m_maxLength > 0 && Utf8Utils::strlen(m_text) >= m_maxLength; }

void CCEditText::insertText(std::string_view text) {
    // A line break on its own closes the keyboard, even in a box of several lines. Within a longer
    // piece of text it is inserted.
    if (text == "\n") return TextInput::shared().detach(this);
    if (isFull()) return logInfo("input char count is exceed max length");
    // What is too long is cut by `setString`: with a limit of 5, "xyz" after "abc" gives "abcxy".
    setString(m_text + std::string(text));
}

void CCEditText::deleteBackward() {
    if (!m_text.empty()) setString(Utf8Utils::withoutLast(m_text));
}

/// Whether a tap is the box's. While the keyboard is open, one anywhere is: it closes the keyboard.
bool CCEditText::hitTest(Vec2 world) const { return m_isActive || Widget::hitTest(world); }

void CCEditText::onTouch(TouchEvent event, Touch*) {
    if (event != TouchEvent::Ended) return;
    // `m_isActive` is not touched here: it follows when the keyboard reports that it was attached
    // or detached.
    if (m_isActive) TextInput::shared().detach(this);
    else TextInput::shared().attach(this);
}

void CCEditText::onKeyboardAttached() {
    m_isActive = true;
    if (m_hasInputBar) showInputBar();
    if (m_beforeInput) m_beforeInput->runWith(this);
    // Comes last, so that the cursor appears, the new input bar gets its text, and a text set by
    // the callback is shown.
    showText();
}

Rect CCEditText::getInputRect() const { return worldTransform().apply(Rect({}, getContentSize())); }

void CCEditText::showInputBar() {
    auto* scene = Director::shared().getRunningScene();
    float width = windowSize().width;
    // The tag is the same for all boxes, so a bar left by another one goes first.
    scene->removeChildByTag(barTag);
    m_inputBar = Node::create();
    m_inputBar->setPosition(0, barPlace);
    auto* frame = CCLoadSprite::createScale9Sprite("UI_Alliance_TextBox.png");
    frame->setContentSize({width - 2 * margin, barHeight});
    frame->setAnchorPoint({});
    frame->setPosition(margin, 0);
    m_inputBar->addChild(frame);
    m_barText = make<WrittenText>(false);
    m_barText->setPosition(2 * margin, barHeight);
    m_barText->setRoom({width - 4 * margin, barHeight});
    m_inputBar->addChild(m_barText);
    scene->addChild(m_inputBar, inFront, barTag);
    // The keyboard may already be up.
    standOnKeyboard();
}

void CCEditText::standOnKeyboard() {
    float top = TextInput::shared().getKeyboardRect().maxY();
    // No keyboard covers the screen, so the bars stay at `barPlace`.
    if (top <= 0) return;
    if (m_inputBar) m_inputBar->setPositionY(top);
    if (m_editView) m_editView->setPositionY(top);
}

// Also runs when the keyboard is detached and when the edit box returns. The finish callback is
// called each time, whether or not the text changed.
void CCEditText::keypressedBtnOK() {
    // Cleared before `showText`, which would otherwise leave the cursor in the final text.
    m_isActive = false;
    if (m_inputBar) m_inputBar->removeFromParent();
    m_inputBar = nullptr;
    m_barText = nullptr;
    // `m_editView` is emptied before anything else happens, so a second call made while the
    // keyboard closes finds no view and does not take the text over again.
    if (auto view = std::exchange(m_editView, {})) {
        setString(m_editBox->getText());
        // The edit box must not report back while it is being closed from here.
        m_editBox->setDelegate(nullptr);
        m_editBox->closeKeyboard();
        view->setVisible(false);
        view->getParent()->runAction(actions::removeSelf());  // a moment later: a tap that closes the bar does nothing else
    }
    showText();
    // Called at the very end, when the text is final and the box no longer counts as being written
    // in.
    if (m_onFinish) m_onFinish->runWith(this);
}

void CCEditText::destory() {
    TextInput::shared().detach(this);
    // Asks for the view first, so that a box with nothing open does not call the finish callback.
    if (m_editView) keypressedBtnOK();
}

void CCEditText::onExit() {
    // Forgotten before the closing, so that leaving the scene does not report a finished text.
    m_onFinish = m_beforeInput = nullptr;
    destory();
}

// The bar over the whole screen

void CCEditText::bindLayout(LayoutBinder& layout) {
    // Loading the layout with this box as its owner fills these members; `showEditView` relies on
    // `m_editBox` afterwards.
    layout.members(BY_NAME(m_OKBtn, m_bg, m_editBox));
    layout.handler("keyPressedBtnOk", this, &CCEditText::keypressedBtnOK);
}

void CCEditText::showEditView() {
    // A second call while the bar is open would lay another one over it.
    if (m_editView) return;
    if (m_beforeInput) m_beforeInput->runWith(this);
    auto* shade = CCModelLayerColor::create();
    shade->setTouchPriority(-1);
    m_editView = CCBLoadFile(editViewName(), shade, this);
    if (!m_editView || !m_editBox) return;
    // The shade holds the view, and so `keypressedBtnOK` removes the view's parent.
    Director::shared().getRunningScene()->addChild(shade, inFront);
    m_editView->setPositionY(barPlace);
    if (m_OKBtn) CCCommonUtils::setButtonTitle(m_OKBtn, textFor(Text::confirm));
    m_editBox->setInputMode(m_keyboard.mode);
    m_editBox->setReturnKey(m_keyboard.returnKey);
    m_editBox->setPasswordMode(m_keyboard.secret);
    // -1, which means any number here, is handed on as 0.
    m_editBox->setMaxLength(std::max(0, m_maxLength));
    m_editBox->setText(m_text);
    // Set before the keyboard opens, so that its return key leads to `keypressedBtnOK`.
    m_editBox->setDelegate(this);
    m_editBox->openKeyboard();
    standOnKeyboard();
}

// The small box

CCEditLabel* CCEditLabel::create(Size size, InputMode mode, bool multiLine) {
    auto* label = make<CCEditLabel>(multiLine);
    label->setInputMode(mode);
    label->setSystemFontSize(20);
    label->setBackground("UI_Alliance_TextBox.png");
    label->setContentSize(size);
    // Text can also arrive whole, as news from the phone's keyboard, instead of through the edit
    // box.
    observe(label, News::phoneKeyboardWrote, &CCEditLabel::handleNativeSetString);
    return label;
}

void CCEditLabel::setHorizontalAlignment(HorizontalAlignment alignment) { getShown()->getLabel()->setAlignment(alignment); }

void CCEditLabel::onTouch(TouchEvent event, Touch*) {
    // Takes the place of the base class's switch: a tap opens the bar and does not attach this box
    // to the shared keyboard.
    if (event == TouchEvent::Ended) showEditView();
}

void CCEditLabel::handleNativeSetString(const std::string& text) {
    // The news is not addressed to one label, so those without an open bar ignore it. The check
    // also ensures that there is an edit box to write to.
    if (!isEditViewOpen()) return;
    // Goes into the edit box and not into `m_text`, because `keypressedBtnOK` reads the final text
    // from there.
    setEditedText(text);
    keypressedBtnOK();
}
