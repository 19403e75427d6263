#pragma once

#include "engine/input/EventDispatcher.h"

#include <string>
#include <string_view>

namespace engine {

/// A text with its writer's cursor, and the part that he has selected, which the next letter replaces. Places count characters;
/// the cursor stands only between signs that a reader sees as one.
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

    /// Puts other characters in place of the text, with the cursor behind them.
    void set(std::u32string characters);
    void insert(std::u32string_view characters);
    /// Marks the last so many characters before the cursor as not final: a phone's keyboard still puts the word together.
    void markComposed(size_t characters) { m_composed = characters; }
    void eraseComposed();
    /// Erases what is selected, or else the sign before the cursor; of a letter with accents or vowel signs only the last of
    /// these.
    void eraseBefore();
    void eraseBehind();
    void eraseSelection();
    /// Moves the cursor there, or to the next end of a sign; what it passes is selected if the player wants that.
    void moveTo(size_t place, bool selects = false);

    /// Handles the arrows along the line, `Key::Delete`, and what selects. False for any other key. Only who shows the line knows
    /// from which side it is read.
    bool handleKey(Key key, bool isReadFromRight);

private:
    size_t behindSign(size_t place) const;
    size_t beforeSign(size_t place) const;

    std::u32string m_characters;
    size_t m_cursor = 0, m_anchor = 0;  // the selection lies between them
    size_t m_composed = 0;              // until anything else is written or the cursor moves
};

}  // namespace engine
