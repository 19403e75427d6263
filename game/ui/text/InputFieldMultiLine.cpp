#include "game/ui/text/InputFieldMultiLine.h"

#include "engine/base/Events.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Director.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/text/Utf8Utils.h"
#include "game/base/WindowSize.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextSize.h"

#include <utf8.h>

using namespace engine;

namespace {

constexpr float margin = 14;
constexpr int placeHolderOpacity = 120;

/// What the player writes on: the full views while one is open, else the scene.
Node* layerInFront() {
    if (!isAnyViewOpen()) return Director::shared().getRunningScene();
    return scenes().getCurrentLayerByLevel(SceneController::FullViewLevel);
}

}  // namespace

InputFieldMultiLine* InputFieldMultiLine::create(Size size, std::string_view backgroundFrame, int fontSize) {
    auto* box = make<InputFieldMultiLine>();
    box->m_fontSize = fontSize;
    box->changeBG(backgroundFrame);
    box->setContentSize(size);
    box->addCursor();
    box->setLineNumber(1);
    return box;
}

InputFieldMultiLine::InputFieldMultiLine() : m_background(NineSlice::create(nullptr, {15, 15, 15, 15})) {
    m_background->setAnchorPoint({});
    addChild(m_background, -1);
    setTouchEnabled(true);
    auto& events = Events::shared();
    events.add(TextInput::keyboardWillShow, this, [this](Object*) { avoidKeyboard(); });
    events.add(TextInput::keyboardWillHide, this, [this](Object*) { lower(); });
}

void InputFieldMultiLine::addCursor() {
    using namespace actions;
    m_cursor = ColorLayer::create(black, {2, float(m_fontSize)});
    m_cursor->setPlacedByCorner(false);
    m_cursor->setAnchorPoint({0, 0.5f});
    m_cursor->setVisible(false);
    m_cursor->runAction(repeatForever(sequence({fadeIn(0.1f), delay(0.6f), fadeOut(0.1f), delay(0.4f)})));
    addChild(m_cursor, 1);
}

void InputFieldMultiLine::setContentSize(Size size) {
    Widget::setContentSize(size);
    m_background->setContentSize(size);
    placeLines();
}

void InputFieldMultiLine::changeBG(std::string_view frameName) {
    if (auto* frame = CCLoadSprite::loadResource(frameName)) m_background->setFrame(frame);
    m_background->setContentSize(getContentSize());
}

void InputFieldMultiLine::setFontColor(Color3 color) {
    m_fontColor = color;
    for (auto& label : m_labels) label->setColor(color);
}

void InputFieldMultiLine::setEnabled(bool enabled) {
    Widget::setEnabled(enabled);
    m_background->setColor(enabled ? white : Color3{128, 128, 128});
}

void InputFieldMultiLine::setLineNumber(int lines) {
    m_firstLines = std::max(1, lines);
    setLineCount(m_firstLines);
    showText();
}

void InputFieldMultiLine::setLineCount(int lines) {
    while (int(m_labels.size()) > lines) {
        m_labels.back()->removeFromParent();
        m_labels.pop_back();
    }
    while (int(m_labels.size()) < lines) {
        auto* label = Label::create({}, writtenFont, float(m_fontSize));
        label->setAnchorPoint({0, 0.5f});
        label->setColor(m_fontColor);
        addChild(label);
        m_labels.emplace_back(label);
    }
    placeLines();
}

void InputFieldMultiLine::placeLines() {
    constexpr float border = 4;
    float height = m_labels.empty() ? 0 : (getContentSize().height - 2 * border) / float(m_labels.size());
    for (size_t i = 0; i < m_labels.size(); ++i) m_labels[i]->setPosition(margin, border + height * (float(i) + 0.5f));
}

void InputFieldMultiLine::setPlaceHolder(std::string_view text) {
    m_placeHolder = text;
    showText();
}

// Writing

void InputFieldMultiLine::setText(std::string_view text) {
    m_text.clear();
    if (text.empty()) showText();
    else insertText(text);
}

bool InputFieldMultiLine::isFull(int characters) const {
    if (m_maxChars > 0 && characters >= m_maxChars) return true;
    return m_countsBytes && !m_text.empty() && int(m_text.size()) >= m_maxChars;
}

void InputFieldMultiLine::insertText(std::string_view text) {
    if (text == "\n" && m_text.ends_with('\n')) return;
    std::string valid = utf8::replace_invalid(text);
    if (m_singleLine) std::erase(valid, '\n');  // pasted names often end with one
    size_t before = m_text.size();
    int characters = Utf8Utils::strlen(m_text);
    for (std::string_view rest = valid; !rest.empty(); ++characters) {
        if (isFull(characters)) {
            logInfo("input char count is exceed max length");
            break;
        }
        m_text += Utf8Utils::takeCharacter(rest);
    }
    showText();
    if (m_text.size() != before) tellLength();
}

void InputFieldMultiLine::deleteBackward() {
    if (m_text.empty()) return;
    m_text = Utf8Utils::withoutLast(m_text);
    showText();
    tellLength();
}

void InputFieldMultiLine::tellLength() {
    post("msg_input_text_event", IntValue::create(m_countsBytes ? int(m_text.size()) : Utf8Utils::strlen(m_text)));
}

/// Breaks behind blanks, or within a word that is longer than a line.
std::vector<std::string> InputFieldMultiLine::breakLines() const {
    float room = getContentSize().width - 2 * margin;
    std::vector<std::string> lines(1);
    for (std::string_view rest = m_text; !rest.empty();) {
        auto character = Utf8Utils::takeCharacter(rest);
        if (character == "\n") {
            lines.emplace_back();
            continue;
        }
        auto& line = lines.back();
        line += character;
        if (line.size() == character.size() || textSize(line, float(m_fontSize)).width <= room) continue;
        size_t blank = line.rfind(' ');
        size_t end = blank == line.npos ? line.size() - character.size() : blank + 1;
        auto next = line.substr(end);
        line.resize(end);
        lines.push_back(next);
    }
    return lines;
}

void InputFieldMultiLine::showText() {
    auto lines = breakLines();
    int wanted = std::clamp(int(lines.size()), m_firstLines, std::max(m_firstLines, m_maxLines));
    while (getLineNumber() != wanted) {
        int change = int(getContentSize().height / float(getLineNumber())) * (getLineNumber() < wanted ? 1 : -1);
        setLineCount(getLineNumber() + (change > 0 ? 1 : -1));
        setContentSize({getContentSize().width, getContentSize().height + float(change)});
        post("msg_input_add_line", IntValue::create(change));
    }

    bool showsPlaceHolder = m_text.empty() && !m_isEditing;
    size_t first = lines.size() - std::min(lines.size(), m_labels.size()), count = lines.size() - first;
    for (size_t i = 0; i < m_labels.size(); ++i) {
        auto& label = m_labels[m_labels.size() - 1 - i];
        label->setString(i < count ? lines[first + i] : "");
        label->setOpacity(showsPlaceHolder ? placeHolderOpacity : 255);
    }
    if (showsPlaceHolder) m_labels.back()->setString(m_placeHolder);
    auto& last = m_labels[m_labels.size() - count];
    m_cursor->setPosition(last->getPosition() + Vec2{textSize(lines.back(), float(m_fontSize)).width, 0});
}

// The keyboard

bool InputFieldMultiLine::onTouchBegan(Touch* touch) {
    bool inside = isReachable(this, touch->getLocation()) && isTouchInside(this, touch);
    if (inside && isEnabled()) {
        if (!std::exchange(m_wasTapped, true) && m_text.empty() && !m_defaultText.empty()) setText(m_defaultText);
        openIME();
        return true;
    }
    bool closes = m_isEditing;
    closeIME();
    return closes && !inside;
}

void InputFieldMultiLine::onKeyboardAttached() {
    m_isEditing = true;
    m_cursor->setVisible(true);
    showText();
}

void InputFieldMultiLine::onKeyboardDetached() {
    m_isEditing = false;
    m_cursor->setVisible(false);
    showText();
    lower();
}

Rect InputFieldMultiLine::getInputRect() const { return worldTransform().apply(Rect({}, getContentSize())); }

/// A phone's keyboard covers the lower part of the screen. For one on a desk nothing moves.
void InputFieldMultiLine::avoidKeyboard() {
    if (!m_isEditing) return;
    if (m_moves && !m_lifted) lift(m_lift == -1 ? windowSize().height / 2 - 30 : float(m_lift));
    float covered = TextInput::shared().getKeyboardRect().maxY() - toWorld({}).y;
    if (covered > 0) lift(covered);
}

void InputFieldMultiLine::lift(float height) {
    if (!m_lifted) m_lifted = layerInFront();
    if (!m_lifted) return;
    m_lifted->setPositionY(m_lifted->getPositionY() + height);
    if (isAnyViewOpen()) post("InputFieldMultiLine.open");
}

void InputFieldMultiLine::lower() {
    if (!m_lifted) return;
    m_lifted->setPositionY(0);
    m_lifted = nullptr;
    if (isAnyViewOpen()) post("InputFieldMultiLine.close");
}
