/*
 * Lets the player write one line of text and shows it through a window that clips what is too
 * long. Input passes through `write` or `edit`, which change `m_text` and call `tellChanged` when
 * the text differs; this renews the label and tells the delegate. `showText` fills the labels and
 * ends in `showCursor`, which scrolls the line and places cursor and selection by the label's
 * layout. `m_former` holds the old text while a new one is awaited. Characters are counted and
 * edited as UTF-32, and turned into UTF-8 for labels and callers.
 */
#include "engine/widgets/EditBox.h"

#include "engine/base/Unicode.h"
#include "engine/draw/ClippingNode.h"
#include "engine/draw/ColorLayer.h"

#include <utf8.h>

namespace engine {

namespace {

constexpr float margin = 14;  // between the box's edge and its text
constexpr float cursorWidth = 2;
constexpr float blinkSeconds = 0.5f;
constexpr int beforeTheScene = -1000;

constexpr std::u32string_view phoneMarks = U"+*#()- ";

bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }

/// Keyboards of many languages write the digits of their own script.
char32_t asLatinDigit(char32_t c) {
    constexpr char32_t zeros[] = {U'٠', U'۰',   U'߀', U'०', U'০', U'੦', U'૦', U'୦', U'௦', U'౦', U'೦',
                                  U'൦', U'෦', U'๐', U'໐', U'༠', U'၀', U'႐', U'០', U'᠐', U'０'};
    // The ten digits of a script follow its zero, so the distance from the zero is the digit's
    // value: '٣' lies 3 after '٠' and gives '3'.
    for (char32_t zero : zeros)
        if (c >= zero && c <= zero + 9) return '0' + (c - zero);
    return c;
}

std::u32string withThousandsParted(std::u32string number) {
    // Steps by four from the end, as each comma adds a character: 1234567 becomes 1234,567, then
    // 1,234,567. A comma needs a digit before it, so -123 stays as it is.
    for (size_t digits = 3; number.size() > digits && isDigit(number[number.size() - digits - 1]); digits += 4)
        number.insert(number.size() - digits, 1, ',');
    return number;
}

}  // namespace

void showSelection(Node* holder, const TextBlock& line, size_t from, size_t to, float height) {
    holder->removeAllChildren();
    for (auto& stripe : line.stripesOf(from, to)) {
        auto* shown = ColorLayer::create(selectionColor, {stripe.right - stripe.left, height});
        shown->setPlacedByCorner(false);
        shown->setAnchorPoint({0, 0.5f});
        shown->setPosition(stripe.left, 0);
        holder->addChild(shown);
    }
}

EditBox* EditBox::create(Size size, NineSlice* background) {
    auto* box = make<EditBox>();
    if (background) {
        box->m_background = background;
        background->setAnchorPoint({});
        background->setPosition(0, 0);
        box->addChild(background, -1);
    }
    box->setContentSize(size);
    return box;
}

EditBox::EditBox()
    : m_window(ClippingNode::create(Size())),
      m_label(Label::create()),
      m_placeholder(Label::create()),
      m_cursor(ColorLayer::create({255, 255, 255}, {cursorWidth, 0})),
      m_selection(Node::create()) {
    m_label->setWritten();
    setTouchEnabled(true);
    setTakesQuickTaps(true);
    m_placeholder->setColor({160, 160, 160});
    m_cursor->setVisible(false);
    m_window->setAnchorPoint({});
    addChild(m_window);
    // The selection is added first, to lie behind the text.
    for (Node* part : {m_selection.get(), static_cast<Node*>(m_placeholder), static_cast<Node*>(m_label), m_cursor.get()}) {
        part->setAnchorPoint({0, 0.5f});
        part->setPlacedByCorner(false);
        m_window->addChild(part);
    }
    m_elsewhere = TouchListener::create();
    m_elsewhere->onBegan = [this](Touch* touch) {
        if (!hitTest(touch->getLocation())) closeKeyboard();
        return false;
    };
}

// The listener's function holds a bare pointer to this box, so it must not outlive it.
EditBox::~EditBox() { EventDispatcher::shared().removeListener(m_elsewhere); }

// The old text is forgotten too, so it can't come back over this one when the keyboard closes.
void EditBox::setText(std::string_view text) {
    auto characters = charactersOf(text);
    m_text.set(std::u32string(m_maxLength > 0 ? beginningOf(characters, size_t(m_maxLength)) : characters));
    m_former.clear();
    showText();
}

std::string EditBox::getText() const {
    // While a new text is awaited, the old one is still the answer.
    auto text = utf8::utf32to8(m_text.empty() ? m_former : m_text.characters());
    return m_keyboard.secret ? text : trimmed(text);
}

void EditBox::setMaxLength(int characters) {
    m_maxLength = characters;
    // Cuts the text only when it is too long, without telling the delegate.
    if (characters > 0 && m_text.size() > size_t(characters)) setText(m_text.text());
}

void EditBox::setPlaceholder(std::string_view text) {
    m_hint = text;
    showText();
}

void EditBox::setShowsThousands(bool shows) {
    m_showsThousands = shows;
    showText();
}

void EditBox::setPasswordMode(bool password) {
    m_keyboard.secret = password;
    showText();
}

void EditBox::setFont(std::string_view name, float size) {
    for (auto& label : {m_label, m_placeholder}) {
        label->setFont(name);
        label->setFontSize(size);
    }
    showText();
}

void EditBox::setEnabled(bool enabled) {
    constexpr int faint = 110;
    Widget::setEnabled(enabled);
    if (m_background) m_background->setGrey(!enabled);
    m_label->setOpacity(enabled ? 255 : faint);
    if (!enabled) closeKeyboard();
}

void EditBox::setContentSize(Size size) {
    Widget::setContentSize(size);
    if (m_background) m_background->setContentSize(size);
    m_window->setPosition(margin, 0);
    m_window->setContentSize({std::max(0.f, size.width - 2 * margin), size.height});
    m_placeholder->setPosition(0, size.height / 2);
    showText();
}

// Nothing may be written in front of a minus: in "-5" with the cursor at 0, neither a digit nor a
// second minus is accepted.
bool EditBox::isBeforeMinus() const { return m_text.cursor() == 0 && m_text.characters().starts_with('-'); }

/// A digit, or a minus in front of all others.
bool EditBox::fitsNumber(char32_t c) const { return !isBeforeMinus() && (isDigit(c) || (c == '-' && m_text.cursor() == 0)); }

bool EditBox::accepts(char32_t c) const {
    switch (m_keyboard.mode) {
        case InputMode::Number: return fitsNumber(c);
        case InputMode::Decimal:
            return fitsNumber(c) || (c == '.' && !isBeforeMinus() && m_text.characters().find('.') == std::u32string::npos);
        case InputMode::Phone: return isDigit(c) || phoneMarks.find(c) != phoneMarks.npos;
        case InputMode::Email:
        case InputMode::Url: return c > ' ' && c != 0x7f;
        case InputMode::Any: return c >= ' ' && c != 0x7f;
    }
    return false;
}

void EditBox::insertText(std::string_view text) {
    // Only a line break on its own counts as the return key; within a longer text it becomes a
    // blank.
    if (text == "\n") return pressReturn();
    if (text.empty()) return m_text.markComposed(0);
    write(text, false);
}

// Replaces the composed part, then the selection, with the characters the mode accepts. `before`
// is copied between the two erasures, so when nothing can be inserted the selection comes back but
// the outdated composition does not.
void EditBox::write(std::string_view text, bool isComposed) {
    auto former = m_text.characters();
    m_text.eraseComposed();
    auto before = m_text;
    m_text.eraseSelection();
    size_t sizeBefore = m_text.size();
    for (auto typed = typable(text); auto sign : signsOf(typed)) {
        // A sign of several characters goes in whole or not at all. With a limit of 5 and 4
        // characters written, a sign of 2 ends the loop, and what follows it is dropped as well.
        if (m_maxLength > 0 && m_text.size() + sign.size() > size_t(m_maxLength)) break;
        if (std::ranges::all_of(sign, [this](char32_t c) { return accepts(c); })) m_text.insert(sign);
    }
    if (m_text.size() == sizeBefore) m_text = before;  // nothing could be inserted: the selection stays
    else if (isComposed) m_text.markComposed(m_text.size() - sizeBefore);
    // Compares the characters, not the size, since replacing a selection can leave the length
    // unchanged.
    if (m_text.characters() != former) tellChanged();
}

std::u32string EditBox::typable(std::string_view text) const {
    auto characters = charactersOf(text);
    std::ranges::replace_if(
        characters, [](char32_t c) { return c == '\n' || c == '\t'; }, U' ');  // pasted
    bool takesDigits = m_keyboard.mode == InputMode::Number || m_keyboard.mode == InputMode::Decimal ||
                       m_keyboard.mode == InputMode::Phone;
    // Done before `accepts` sees the characters, which knows only the digits 0 to 9.
    if (takesDigits) std::ranges::transform(characters, characters.begin(), asLatinDigit);
    return characters;
}

void EditBox::pressReturn() {
    // The delegate or the button's handlers may let go of the box.
    Ref<EditBox> kept = this;
    closeKeyboard();
    if (auto button = m_returnButton.keep()) m_returnButton->press();
}

void EditBox::deleteBackward() {
    edit([](EditedText& text) { text.eraseBefore(); });
}

bool EditBox::handleKey(Key key) {
    // In a single line, up and down lead to its beginning and its end.
    if (key == Key::Up) key = Key::Home;
    if (key == Key::Down) key = Key::End;
    bool isHandled = false;
    edit([&](EditedText& text) { isHandled = text.handleKey(key, runsRightToLeft(shownText())); });
    return isHandled;
}

// Suits changes that only erase or move the cursor: they are noticed by the size, so one that
// swapped characters at equal length would not reach the delegate.
void EditBox::edit(const std::function<void(EditedText&)>& change) {
    size_t before = m_text.size();
    change(m_text);
    if (m_text.size() != before) tellChanged();
    else showCursor();
}

void EditBox::tellChanged() {
    showText();
    m_delegate.call(&EditBoxDelegate::editBoxChanged, this, getText());
}

// A secret text gives nothing away to be copied.
std::string EditBox::selectedText() const { return m_keyboard.secret ? "" : m_text.selectedText(); }

void EditBox::onKeyboardAttached() {
    // Set before `showText`, which leaves out the thousands commas while editing.
    m_editing = true;
    EventDispatcher::shared().addListener(m_elsewhere, beforeTheScene);
    if (m_startsAnew) {
        // The old text moves into `m_former`, which `showText` shows as the placeholder until
        // something is typed.
        m_former = m_text.characters();
        m_text.set({});
    }
    showText();
    m_delegate.call(&EditBoxDelegate::editBoxBegan, this);
}

void EditBox::onKeyboardDetached() {
    m_editing = false;
    EventDispatcher::shared().removeListener(m_elsewhere);
    // `m_former` is emptied first, or `getText` would answer with it and never be empty. If "Anna"
    // was there and only blanks were typed, the trimmed text is empty and "Anna" returns.
    if (auto former = std::exchange(m_former, {}); getText().empty()) m_text.set(std::move(former));
    m_text.moveTo(m_text.cursor());  // selects nothing any more
    showText();
    auto kept = m_delegate.keep();  // for both calls
    m_delegate.call(&EditBoxDelegate::editBoxEnded, this);
    m_delegate.call(&EditBoxDelegate::editBoxReturned, this);
}

Rect EditBox::getInputRect() const { return worldTransform().apply(Rect({}, getContentSize())); }

void EditBox::onTouch(TouchEvent event, Touch* touch) {
    if (event != TouchEvent::Ended) return;
    // Opened before the place is looked up, since attaching can empty the text or remove commas,
    // and the place must be one in the line being edited.
    openKeyboard();
    m_text.moveTo(m_label->getBlock().placeAt(m_label->toNode(touch->getLocation()).x));
    showCursor();
}

// While editing, this must have as many characters as `m_text`, because cursor and selection use
// the same places in both. Stars keep the count; commas would not, so they appear only when nobody
// edits.
std::u32string EditBox::shownText() const {
    if (m_keyboard.secret) return std::u32string(m_text.size(), '*');
    return m_showsThousands && !m_editing ? withThousandsParted(m_text.characters()) : m_text.characters();
}

void EditBox::showText() {
    m_label->setString(utf8::utf32to8(shownText()));
    m_placeholder->setString(m_former.empty() ? m_hint : utf8::utf32to8(m_former));
    m_placeholder->setVisible(m_text.empty());
    showCursor();
}

// Must run after the label has its new string, as everything here is measured from the label's
// layout.
void EditBox::showCursor() {
    Size window = m_window->getContentSize();
    auto& line = m_label->getBlock();
    // Room is kept for the cursor behind the last character.
    float cursor = line.cursorAt(m_text.cursor()), room = window.width - cursorWidth;
    // While editing, the line scrolls on from where it stands to keep the cursor in view;
    // otherwise it goes back to its beginning.
    float left = m_editing ? line.scrolledTo(m_text.cursor(), room, m_label->getPositionX()) : line.scrolledTo(0, room);
    m_label->setPosition(left, window.height / 2);
    // A number without its last digits would read as another one.
    float width = m_label->getContentSize().width;
    bool shrinks = m_showsThousands && !m_editing && width > room && room > 0;
    // A box 200 wide has a window of 172 and room for 170, so a number 340 wide is shown at half
    // size. Never while editing, as the cursor's place is taken unscaled.
    m_label->setScale(shrinks ? room / width : 1);
    m_cursor->setPosition(left + cursor, window.height / 2);
    m_cursor->setContentSize({cursorWidth, m_label->getFontSize()});
    m_cursor->setColor(m_label->getColor());
    m_selection->setPosition(left, window.height / 2);
    showSelection(m_selection, line, m_text.selectionStart(), m_text.selectionEnd(), m_label->getFontSize());
    // Shown again after each change, even if it had just blinked off.
    m_cursor->setVisible(m_editing);
    if (m_editing) schedule(&EditBox::blink, blinkSeconds);
    else unschedule(&EditBox::blink);
}

void EditBox::blink(float) { m_cursor->setVisible(!m_cursor->isVisible()); }

}  // namespace engine
