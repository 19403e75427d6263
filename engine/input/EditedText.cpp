#include "engine/input/EditedText.h"

#include <utf8.h>

namespace engine {

std::u32string charactersOf(std::string_view text) { return utf8::utf8to32(utf8::replace_invalid(text)); }

std::string EditedText::text() const { return utf8::utf32to8(m_characters); }

std::string EditedText::selectedText() const {
    return utf8::utf32to8(m_characters.substr(selectionStart(), selectionEnd() - selectionStart()));
}

void EditedText::set(std::u32string characters) {
    m_characters = std::move(characters);
    moveTo(size());
}

void EditedText::insert(char32_t character) {
    eraseSelection();
    m_characters.insert(m_cursor, 1, character);
    moveTo(m_cursor + 1);
}

void EditedText::eraseBefore() {
    if (!hasSelection() && m_cursor > 0) moveTo(m_cursor - 1, true);
    eraseSelection();
}

void EditedText::eraseBehind() {
    if (!hasSelection()) moveTo(m_cursor + 1, true);
    eraseSelection();
}

void EditedText::eraseSelection() {
    size_t start = selectionStart();
    m_characters.erase(start, selectionEnd() - start);
    moveTo(start);
}

void EditedText::moveTo(size_t place, bool selects) {
    m_cursor = std::min(place, size());
    if (!selects) m_anchor = m_cursor;
}

bool EditedText::handleKey(Key key) {
    size_t before = m_cursor - (m_cursor > 0);
    switch (key) {
        case Key::Left: moveTo(hasSelection() ? selectionStart() : before); return true;
        case Key::Right: moveTo(hasSelection() ? selectionEnd() : m_cursor + 1); return true;
        case Key::Home: moveTo(0); return true;
        case Key::End: moveTo(size()); return true;
        case Key::Delete: eraseBehind(); return true;
        case Key::SelectLeft: moveTo(before, true); return true;
        case Key::SelectRight: moveTo(m_cursor + 1, true); return true;
        case Key::SelectToStart: moveTo(0, true); return true;
        case Key::SelectToEnd: moveTo(size(), true); return true;
        case Key::SelectAll:
            moveTo(0);
            moveTo(size(), true);
            return true;
        case Key::Cut: eraseSelection(); return true;
        default: return false;
    }
}

}  // namespace engine
