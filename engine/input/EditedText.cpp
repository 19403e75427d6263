/*
 * Edits a line of code points by means of a cursor and an anchor, with the selection between them.
 * The erasing methods stretch the anchor over what has to go and leave the rest to
 * `eraseSelection`, which also ends a composition. `moveTo` brings each requested place to a
 * border between signs. The borders are counted from the start of the text on every call, so the
 * cost grows with its length.
 */
#include "engine/input/EditedText.h"

#include "engine/base/Unicode.h"

#include <utf8.h>

namespace engine {

namespace {

/// Where a line is read from its right end, the key to the left leads on.
Key mirrored(Key key) {
    switch (key) {
        case Key::Left: return Key::Right;
        case Key::Right: return Key::Left;
        case Key::SelectLeft: return Key::SelectRight;
        case Key::SelectRight: return Key::SelectLeft;
        default: return key;
    }
}

}  // namespace

std::string EditedText::text() const { return utf8::utf32to8(m_characters); }

std::string EditedText::selectedText() const {
    return utf8::utf32to8(m_characters.substr(selectionStart(), selectionEnd() - selectionStart()));
}

void EditedText::set(std::u32string characters) {
    m_characters = std::move(characters);
    moveTo(size());
}

void EditedText::insert(std::u32string_view characters) {
    // This also clears `m_composed`, so `markComposed` has to follow the insertion.
    eraseSelection();
    m_characters.insert(m_cursor, characters);
    m_cursor = m_anchor = m_cursor + characters.size();
}

void EditedText::eraseComposed() {
    if (m_composed == 0) return;
    // `m_composed` must not exceed the cursor. With the cursor at 7 and 3 composed characters, 4
    // to 7 is erased.
    m_anchor = m_cursor - m_composed;
    eraseSelection();
}

void EditedText::eraseBefore() {
    if (!hasSelection() && m_cursor > 0) {
        // For an e followed by a combining accent, the first call takes the accent and the second
        // the e.
        bool endsWithMark = isWrittenMark(m_characters[m_cursor - 1]);
        m_anchor = endsWithMark ? m_cursor - 1 : beforeSign(m_cursor);
    }
    eraseSelection();
}

void EditedText::eraseBehind() {
    // At the end of the text the anchor meets the cursor, and nothing is erased.
    if (!hasSelection()) m_anchor = behindSign(m_cursor);
    eraseSelection();
}

void EditedText::eraseSelection() {
    size_t start = selectionStart();
    m_characters.erase(start, selectionEnd() - start);
    m_cursor = m_anchor = start;
    m_composed = 0;
}

void EditedText::moveTo(size_t place, bool selects) {
    place = std::min(place, size());
    size_t behind = behindSign(place), before = beforeSign(behind);
    // The nearer border wins, and the one behind on a tie: in a sign from 3 to 7, place 4 goes to
    // 3 and place 5 to 7.
    m_cursor = place - before < behind - place ? before : behind;
    if (!selects) m_anchor = m_cursor;
    m_composed = 0;
}

size_t EditedText::behindSign(size_t place) const {
    size_t end = 0;
    for (auto sign : signsOf(m_characters))
        if ((end += sign.size()) > place) break;
    return end;
}

size_t EditedText::beforeSign(size_t place) const {
    size_t start = 0;
    for (auto sign : signsOf(m_characters)) {
        // Stops at the last border strictly before `place`, so a cursor already on a border moves
        // back a whole sign.
        if (start + sign.size() >= place) break;
        start += sign.size();
    }
    return start;
}

bool EditedText::handleKey(Key key, bool isReadFromRight) {
    switch (isReadFromRight ? mirrored(key) : key) {
        // An arrow without selecting first collapses a selection to its edge and moves no further.
        case Key::Left: moveTo(hasSelection() ? selectionStart() : beforeSign(m_cursor)); return true;
        case Key::Right: moveTo(hasSelection() ? selectionEnd() : behindSign(m_cursor)); return true;
        case Key::Home: moveTo(0); return true;
        case Key::End: moveTo(size()); return true;
        case Key::Delete: eraseBehind(); return true;
        case Key::SelectLeft: moveTo(beforeSign(m_cursor), true); return true;
        case Key::SelectRight: moveTo(behindSign(m_cursor), true); return true;
        case Key::SelectToStart: moveTo(0, true); return true;
        case Key::SelectToEnd: moveTo(size(), true); return true;
        case Key::SelectAll:
            // Sets the anchor to the start, which the second move leaves there.
            moveTo(0);
            moveTo(size(), true);
            return true;
        // Only erases, so `selectedText` has to be read before this.
        case Key::Cut: eraseSelection(); return true;
        default: return false;
    }
}

}  // namespace engine
