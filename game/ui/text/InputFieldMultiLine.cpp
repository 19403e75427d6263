/*
 * Lets the player write in a box that has one label for each line it shows. Typing, deleting and
 * keys go through `edit`, which redraws and then, if the characters differ, posts the length and
 * calls the hearer. Drawing has a fixed order: `breakLines` finds where the lines start, `grow`
 * fits the box to their number, and `showLines` fills the labels from `m_firstShown` on. While the
 * keyboard is attached, `m_isEditing` lets the cursor show and a listener waits for taps
 * elsewhere.
 */
#include "game/ui/text/InputFieldMultiLine.h"

#include "engine/base/Events.h"
#include "engine/base/Unicode.h"
#include "engine/draw/ColorLayer.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ScrollView.h"
#include "game/app/SceneController.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/ui/News.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextSize.h"

using namespace engine;

namespace {

constexpr int placeHolderOpacity = 120;
constexpr int beforeTheScene = -1000;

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
    // Needs the font size set above, and must come before `setLineNumber`, which ends in
    // `showLines` and so uses the cursor and the node for the selection.
    box->addCursor();
    box->setLineNumber(1);
    return box;
}

InputFieldMultiLine::InputFieldMultiLine() : m_background(NineSlice::create(nullptr, {15, 15, 15, 15})) {
    m_background->setAnchorPoint({});
    addChild(m_background, -1);
    setTouchEnabled(true);
    setTakesQuickTaps(true);
    listenElsewhere();
    auto& events = Events::shared();
    events.add(TextInput::keyboardWillShow, this, [this](Object*) { avoidKeyboard(); });
    events.add(TextInput::keyboardWillHide, this, [this](Object*) { lower(); });
}

// The listener's functions hold `this`, so it must not outlast a box that goes while the player is
// still writing.
InputFieldMultiLine::~InputFieldMultiLine() { EventDispatcher::shared().removeListener(m_elsewhere); }

/// Ends the writing after a tap elsewhere, which first does what it is meant for: on a phone the screen moves down with the
/// keyboard.
void InputFieldMultiLine::listenElsewhere() {
    m_elsewhere = TouchListener::create();
    m_elsewhere->onBegan = [this](Touch* touch) { return !hitTest(touch->getLocation()); };
    m_elsewhere->onEnded = m_elsewhere->onCancelled = [this](Touch*) { scheduleOnce(&InputFieldMultiLine::endWriting, 0); };
}

void InputFieldMultiLine::addCursor() {
    using namespace actions;
    m_selection = Node::create();
    addChild(m_selection);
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
    // An unknown frame name leaves the former background in place.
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
    if (!enabled) closeIME();
}

void InputFieldMultiLine::setLineNumber(int lines) {
    // Also the number of lines below which `grow` never shrinks the box.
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
        label->setWritten();
        label->setColor(m_fontColor);
        addChild(label);
        m_labels.emplace_back(label);
    }
    placeLines();
}

void InputFieldMultiLine::placeLines() {
    constexpr float border = 4;
    float height = m_labels.empty() ? 0 : (getContentSize().height - 2 * border) / float(m_labels.size());
    // Label 0 is the lowest. In a box 68 high with two labels each gets (68 - 8) / 2 = 30, so
    // their middles lie at 19 and 49. This is why `showLines` counts its rows from the back.
    for (size_t i = 0; i < m_labels.size(); ++i) m_labels[i]->setPosition(margin, border + height * (float(i) + 0.5f));
}

void InputFieldMultiLine::setPlaceHolder(std::string_view text) {
    m_placeHolder = text;
    showText();
}

// Writing

void InputFieldMultiLine::setText(std::string_view text) {
    bool wasEmpty = m_text.empty();
    m_text.set({});
    // `edit` calls the hearer for an inserted text, so the call below is for emptying alone, and a
    // box that was empty already stays silent.
    if (!text.empty()) return insertText(text);
    showText();
    if (!wasEmpty) callHearer();
}

bool InputFieldMultiLine::isBlank() const { return trimmed(getText()).empty(); }

bool InputFieldMultiLine::hasRoomFor(std::u32string_view sign) const {
    if (m_maxChars > 0 && m_text.size() + sign.size() > size_t(m_maxChars)) return false;
    // The bytes are counted without the new sign: with a limit of 10 and 9 bytes written, a sign
    // of three bytes still goes in and makes 12.
    return !m_countsBytes || m_text.empty() || int(getText().size()) < m_maxChars;
}

void InputFieldMultiLine::insertText(std::string_view text) {
    bool followsBreak = m_text.cursor() > 0 && m_text.characters()[m_text.cursor() - 1] == '\n';
    // Only a break that comes alone is dropped after another one. A longer text may bring empty
    // lines with it.
    if (text == "\n" && followsBreak) return;
    if (text.empty() || text == "\n") m_text.markComposed(0);  // what was composed is final
    if (!text.empty()) write(text, false);
}

void InputFieldMultiLine::write(std::string_view text, bool isComposed) {
    edit([&](EditedText& edited) {
        edited.eraseComposed();
        // Copied when the composed part is gone but the selection is not: if not a single sign
        // goes in, the selected text comes back.
        auto before = edited;
        edited.eraseSelection();
        size_t kept = edited.size();
        auto typed = charactersOf(text);
        if (m_singleLine) std::erase(typed, U'\n');  // pasted names often end with one
        // A sign can be several characters long and goes in whole or not at all. The first one
        // without room ends the loop, even if a shorter one follows.
        for (auto sign : signsOf(typed)) {
            if (!hasRoomFor(sign)) {
                logInfo("input char count is exceed max length");
                break;
            }
            edited.insert(sign);
        }
        if (edited.size() == kept) edited = before;
        else if (isComposed) edited.markComposed(edited.size() - kept);
    });
}

/// Presses the button, or breaks the line on a phone, whose keyboard has no other way to do that.
void InputFieldMultiLine::pressReturn() {
    auto button = m_returnButton.keep();
    // In a single-line box `write` drops the break, so there the text stays as it is.
    if (button && TextInput::shared().getKeyboardRect() == Rect()) m_returnButton->press();
    else insertText("\n");
}

void InputFieldMultiLine::deleteBackward() {
    edit([](EditedText& text) { text.eraseBefore(); });
}

bool InputFieldMultiLine::handleKey(Key key) {
    // Found before the edit, while `m_lineStarts` still describes the text. Home and End thus go
    // to the ends of the line as it is shown, even where it was only wrapped.
    size_t line = lineOf(m_text.cursor());
    bool isHandled = true;
    edit([&](EditedText& text) {
        switch (key) {
            case Key::Up: return text.moveTo(placeBeside(text.cursor(), -1));
            case Key::Down: return text.moveTo(placeBeside(text.cursor(), 1));
            case Key::Home: return text.moveTo(m_lineStarts[line]);
            case Key::End: return text.moveTo(endOf(line));
            default: isHandled = text.handleKey(key, directionOf(line) == Direction::FromRight);
        }
    });
    return isHandled;
}

void InputFieldMultiLine::edit(const std::function<void(EditedText&)>& change) {
    // The characters are compared, not the cursor: moving it redraws the box but tells nobody. The
    // news comes after the drawing, so that whoever hears it finds lines and height up to date.
    auto before = m_text.characters();
    change(m_text);
    showCursor();
    if (m_text.characters() == before) return;
    postLength();
    callHearer();
}

void InputFieldMultiLine::postLength() {
    post(News::textTyped, IntValue::create(int(m_countsBytes ? getText().size() : m_text.size())));
}

void InputFieldMultiLine::callHearer() {
    // Calls a copy, because the hearer may set another one, or remove the box, while it runs.
    if (auto hear = m_hear) hear();
}

// What it shows

void InputFieldMultiLine::showText() {
    // `grow` needs the new line starts, and `showLines` needs the labels that `grow` adds or takes
    // away.
    breakLines();
    grow();
    showLines();
}

/// Brings the cursor's line into view: who writes sees where. Who only reads scrolls away from there.
void InputFieldMultiLine::showCursor() {
    breakLines();
    grow();
    size_t line = lineOf(m_text.cursor());
    m_firstShown = std::clamp(m_firstShown, line + 1 - std::min(line + 1, m_labels.size()), line);
    showLines();
}

void InputFieldMultiLine::showLines() {
    size_t shown = m_labels.size();
    // After a deletion fewer lines may be hidden than before, and the old position would leave
    // empty rows at the end.
    m_firstShown = std::min(m_firstShown, linesHidden());
    bool showsPlaceHolder = m_text.empty() && !m_isEditing;
    m_selection->removeAllChildren();
    for (size_t row = 0; row < shown; ++row) {
        auto& label = m_labels[shown - 1 - row];
        label->setOpacity(showsPlaceHolder ? placeHolderOpacity : 255);
        showLine(m_firstShown + row, label);
    }
    if (showsPlaceHolder) {
        m_labels.back()->setWritten();
        m_labels.back()->setString(m_placeHolder);
    }
    size_t row = lineOf(m_text.cursor()) - m_firstShown;  // beyond all rows, too, for a line before the first
    m_cursor->setVisible(m_isEditing && row < shown);
    if (row < shown) placeCursor(m_labels[shown - 1 - row]);
}

void InputFieldMultiLine::placeCursor(const Label* current) {
    size_t line = lineOf(m_text.cursor());
    // The cursor counts from the start of the text, the label from the start of its line.
    m_cursor->setPosition(current->getPosition() + Vec2{current->getBlock().cursorAt(m_text.cursor() - m_lineStarts[line]), 0});
}

/// Makes the box as high as its lines, between its first height and its greatest.
void InputFieldMultiLine::grow() {
    // A greatest number below the first one counts for nothing: the box then keeps its first
    // height.
    int wanted = std::clamp(int(m_lineStarts.size()), m_firstLines, std::max(m_firstLines, m_maxLines));
    while (getLineNumber() != wanted) {
        // The height of one line, worked out before the number of labels changes, and negative
        // when the box shrinks. A box 68 high with two lines grows by 34 to 102, and going back
        // takes 102 / 3 = 34 away. The news carries the same signed number.
        int change = int(getContentSize().height / float(getLineNumber())) * (getLineNumber() < wanted ? 1 : -1);
        setLineCount(getLineNumber() + (change > 0 ? 1 : -1));
        setContentSize({getContentSize().width, getContentSize().height + float(change)});
        post(News::textBoxGrew, IntValue::create(change));
    }
}

void InputFieldMultiLine::showLine(size_t line, Label* label) {
    if (line >= m_lineStarts.size()) return label->setString("");
    label->setWritten(directionOf(line));
    label->setString(textOf(line));

    if (!m_text.hasSelection()) return;
    size_t start = m_lineStarts[line];
    auto* selected = Node::create();
    selected->setPosition(label->getPosition());
    m_selection->addChild(selected);
    // Places before the line count as its start: for a line that starts at 10, a selection from 6
    // to 14 becomes 0 to 4. Without the `min` the unsigned difference would wrap round.
    auto fromStart = [start](size_t place) { return place - std::min(place, start); };
    showSelection(selected, label->getBlock(), fromStart(m_text.selectionStart()), fromStart(m_text.selectionEnd()),
                  float(m_fontSize));
}

// The finger and the wheel: a text that is longer than the box scrolls line by line.

size_t InputFieldMultiLine::linesHidden() const { return m_lineStarts.size() - std::min(m_lineStarts.size(), m_labels.size()); }

bool InputFieldMultiLine::onTouchBegan(Touch* touch) {
    if (!isEnabled() || !isReachable(this, touch->getLocation()) || !isTouchInside(this, touch)) return false;
    // Keeps both what a tap needs, the place for the cursor, and what scrolling starts from. The
    // text may get shorter before the finger lifts, so `onTouchEnded` limits the place to its
    // length.
    m_landing = {placeAt(touch->getLocation()), m_firstShown};
    m_hasScrolled = false;
    return true;
}

void InputFieldMultiLine::onTouchMoved(Touch* touch) {
    float way = touch->getLocation().y - touch->getStartLocation().y;
    // Once set, it stays set until the next touch: a finger that returns to where it landed is no
    // tap.
    m_hasScrolled |= linesHidden() > 0 && std::abs(way) > ScrollView::deadZone;
    // Reckoned from the landing and not from the last move, so roundings do not add up. In a box
    // 68 high with two labels, a way of 50 upwards is 50 * 2 / 68 = 1.47, and the text moves on by
    // one line.
    if (m_hasScrolled)
        scrollTo(int(m_landing.firstShown) + int(std::round(way * float(m_labels.size()) / getContentSize().height)));
}

void InputFieldMultiLine::onTouchEnded(Touch*) {
    if (m_hasScrolled) return;
    // The first tap uses up the offer of the default text, even if something is written already.
    // Whoever empties the box later does not get it again.
    if (!std::exchange(m_wasTapped, true) && m_text.empty() && !m_defaultText.empty()) setText(m_defaultText);
    else m_text.moveTo(std::min(m_landing.place, m_text.size()));
    openIME();
    showCursor();
}

bool InputFieldMultiLine::onWheel(float notches) {
    constexpr float linesByNotch = 2;
    if (linesHidden() == 0) return false;
    m_turned += notches * linesByNotch;
    // The fraction is kept for the next turn: two turns of 0.3 notches make 0.6 and then 1.2
    // lines, so the second one scrolls by one line and leaves 0.2.
    int lines = int(m_turned);
    m_turned -= float(lines);
    scrollTo(int(m_firstShown) - lines);
    return true;
}

void InputFieldMultiLine::scrollTo(int firstLine) {
    // Clamped as a signed number, since scrolling past the top gives one below 0.
    m_firstShown = size_t(std::clamp(firstLine, 0, int(linesHidden())));
    showLines();
}

// The keyboard

void InputFieldMultiLine::onKeyboardAttached() {
    m_isEditing = true;
    // A tap elsewhere may have asked for the end of the writing just before. Without this it would
    // end what has now begun.
    unschedule(&InputFieldMultiLine::endWriting);
    EventDispatcher::shared().addListener(m_elsewhere, beforeTheScene);
    showCursor();
}

void InputFieldMultiLine::onKeyboardDetached() {
    m_isEditing = false;
    EventDispatcher::shared().removeListener(m_elsewhere);
    m_text.moveTo(m_text.cursor());
    showText();
    lower();
}

Rect InputFieldMultiLine::getInputRect() const { return worldTransform().apply(Rect({}, getContentSize())); }

/// Lifts the screen above a phone's keyboard, which covers its lower part. For one on a desk nothing moves.
void InputFieldMultiLine::avoidKeyboard() {
    if (!m_isEditing) return;
    // Happens once for each showing, as `m_lifted` is set afterwards. A lift of -1 stands for half
    // the window less 30, which is 450 in a window 960 high.
    if (m_moves && !m_lifted) lift(m_lift == -1 ? windowSize().height / 2 - 30 : float(m_lift));
    // Measured after the first lift, so only what is still covered is added. With the keyboard's
    // top at 400 and the box's lower edge at 100, the screen goes up by 300.
    float covered = TextInput::shared().getKeyboardRect().maxY() - toWorld({}).y;
    if (covered > 0) lift(covered);
}

void InputFieldMultiLine::lift(float height) {
    // Chosen once and kept, so that `lower` puts down the same layer even if a view has opened or
    // closed meanwhile.
    if (!m_lifted) m_lifted = layerInFront();
    if (!m_lifted) return;
    m_lifted->setPositionY(m_lifted->getPositionY() + height);
    if (isAnyViewOpen()) post(News::textBoxLifted);
}

void InputFieldMultiLine::lower() {
    // The hiding keyboard and the detached box both come here. The second of them finds nothing
    // lifted and posts no news.
    if (!m_lifted) return;
    // Undoes several lifts at once, which requires that the layer rests at height 0.
    m_lifted->setPositionY(0);
    m_lifted = nullptr;
    if (isAnyViewOpen()) post(News::textBoxLowered);
}
