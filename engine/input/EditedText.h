#pragma once

#include "engine/input/EventDispatcher.h"

#include <string>
#include <string_view>

namespace engine {

/// A text with its writer's cursor, and the part that he has selected, which the next letter replaces. Places count characters.
class EditedText {
public:
    const std::u32string& characters() const { return m_characters; }
    size_t size() const { return m_characters.size(); }
    bool empty() const { return m_characters.empty(); }
    std::string text() const;

    size_t cursor() const { return m_cursor; }
    size_t selectionStart() const { return std::min(m_cursor, m_anchor); }
    size_t selectionEnd() const { return std::max(m_cursor, m_anchor); }
    bool hasSelection() const { return m_cursor != m_anchor; }
    std::string selectedText() const;

    /// The cursor stands behind it then.
    void set(std::u32string characters);
    void insert(char32_t character);
    /// What is selected goes, or else the character beside the cursor.
    void eraseBefore();
    void eraseBehind();
    void eraseSelection();
    /// The cursor goes there; what it passes is selected if the player wants that.
    void moveTo(size_t place, bool selects = false);

    /// The arrows along the line, `Key::Delete`, and what selects. False for any other key.
    bool handleKey(Key key);

private:
    std::u32string m_characters;
    size_t m_cursor = 0, m_anchor = 0;  // the selection lies between them
};

/// Characters of a text from outside; broken ones become U+FFFD.
std::u32string charactersOf(std::string_view text);

}  // namespace engine
