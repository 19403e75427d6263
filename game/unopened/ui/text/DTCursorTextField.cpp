/*
 * Keeps what was written apart from what the label shows: showText turns the text into itself,
 * stars or the placeholder and moves the cursor. A tap on the field attaches it to TextInput,
 * whose calls then change the text; a tap elsewhere or a line break detaches it.
 */
#include "game/unopened/ui/text/DTCursorTextField.h"

#include "engine/scene/Actions.h"
#include "game/base/text/Utf8Utils.h"

using namespace engine;

DTCursorTextField* DTCursorTextField::textFieldWithPlaceHolder(std::string_view placeHolder, std::string_view fontName,
                                                               float fontSize) {
    auto* field = make<DTCursorTextField>();
    field->m_placeHolder = placeHolder;
    field->setFont(fontName);
    field->setFontSize(fontSize);
    // Replaces the constructor's cursor, whose height came from the earlier font size.
    field->initCursorSprite(fontSize);
    field->showText();
    return field;
}

DTCursorTextField::DTCursorTextField() {
    setWritten();
    initCursorSprite(getFontSize());
    setTouchEnabled(true);
    setTakesQuickTaps(true);
    setSwallowsTouches(false);  // it hears of touches elsewhere, which close the keyboard
}

void DTCursorTextField::initCursorSprite(float height) {
    if (m_cursor) m_cursor->removeFromParent();
    m_cursor = ColorLayer::create({255, 0, 255}, {4, height});
    m_cursor->setPlacedByCorner(false);
    m_cursor->setAnchorPoint({0, 0.5f});
    // A cursor rebuilt while the keyboard is attached must show at once, as onKeyboardAttached has
    // already passed.
    m_cursor->setVisible(TextInput::shared().getTarget() == this);
    m_cursor->runAction(actions::repeatForever(actions::sequence({actions::fadeOut(0.25f), actions::fadeIn(0.25f)})));
    addChild(m_cursor);
    showText();
}

void DTCursorTextField::setCursorColor(Color3 color) {
    setColor(color);
    m_cursor->setColor(color);
}

void DTCursorTextField::setIsPsw(bool isPassword) {
    m_isPassword = isPassword;
    showText();
}

void DTCursorTextField::setString(std::string_view shownText, std::string_view wholeText) {
    m_text = wholeText;
    showText();
    // With an empty whole text the placeholder stays and shownText is ignored. The next showText
    // replaces shownText.
    if (!m_text.empty()) Label::setString(shownText);
}

void DTCursorTextField::showText() {
    // One star for each byte, so the text's byte count also marks the end of the stars. With the
    // placeholder it is 0, which puts the cursor in front.
    Label::setString(m_text.empty() ? m_placeHolder : m_isPassword ? std::string(m_text.size(), '*') : m_text);
    m_cursor->setPosition(getBlock().cursorAt(m_text.size()), getContentSize().height / 2);
}

void DTCursorTextField::insertText(std::string_view text) {
    if (text == "\n") return closeIME();
    // What doesn't fit is refused whole, not cut: with 8 of 10 bytes used, 2 more go in but 3
    // don't. A negative limit counts as 0.
    if (m_text.size() + text.size() > size_t(std::max(0, m_limit))) return;
    m_text += text;
    showText();
}

void DTCursorTextField::deleteBackward() {
    m_text = Utf8Utils::withoutLast(m_text);
    showText();
}

Rect DTCursorTextField::getRect() const {
    Size size = getContentSize();
    // A size of 200 x 40 with its anchor in the middle gives -100, -20, 200, 40.
    return {-size.width * getAnchorPoint().x, -size.height * getAnchorPoint().y, size.width, size.height};
}

bool DTCursorTextField::isInTextField(const Touch* touch) const {
    Size size = getContentSize();
    Vec2 anchor{size.width * getAnchorPoint().x, size.height * getAnchorPoint().y};
    // Subtracting the anchor brings the point into the frame that getRect uses.
    return getParent() && getRect().contains(toNode(touch->getLocation()) - anchor);
}

bool DTCursorTextField::onTouchBegan(Touch*) { return true; }

void DTCursorTextField::onTouchEnded(Touch* touch) {
    constexpr float longestTap = 20;
    // A drag neither opens nor closes the keyboard.
    if (!touch->isTap(longestTap)) return;
    if (isReachable(this, touch->getLocation()) && isInTextField(touch)) openIME();
    else closeIME();
}
