// How the text of the box is broken into lines, and which place of it lies where.

#include "engine/base/Unicode.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "game/ui/text/TextSize.h"

#include <numeric>
#include <utf8.h>

using namespace engine;

/// Breaks behind blanks, or within a word that is longer than a line.
void InputFieldMultiLine::breakLines() {
    auto& characters = m_text.characters();
    auto advances = ::setLine(getText(), float(m_fontSize)).advances();
    float width = 0;
    m_lineStarts = {0};
    for (size_t i = 0; i < characters.size(); ++i) {
        size_t start = m_lineStarts.back();
        width = characters[i] == '\n' ? 0 : width + advances[i];
        if (characters[i] == '\n') m_lineStarts.push_back(i + 1);
        if (characters[i] == '\n' || i == start || width <= room()) continue;
        size_t blank = characters.rfind(' ', i);
        m_lineStarts.push_back(blank == characters.npos || blank < start ? i : blank + 1);
        width = std::accumulate(&advances[0] + m_lineStarts.back(), &advances[0] + i + 1, 0.f);
    }
}

float InputFieldMultiLine::room() const { return getContentSize().width - 2 * margin; }

/// Where the cursor stands at the line's end.
size_t InputFieldMultiLine::endOf(size_t line) const {
    if (line + 1 == m_lineStarts.size()) return m_text.size();
    size_t start = m_lineStarts[line], next = m_lineStarts[line + 1];
    return next - signsOf(std::u32string_view(m_text.characters()).substr(start, next - start)).back().size();
}

size_t InputFieldMultiLine::lineOf(size_t place) const {
    return size_t(std::ranges::upper_bound(m_lineStarts, place) - m_lineStarts.begin()) - 1;
}

/// Without the blank or line feed behind which it was broken: a blank would push Arabic and Hebrew to the right.
std::string InputFieldMultiLine::textOf(size_t line) const {
    auto& characters = m_text.characters();
    size_t start = m_lineStarts[line], end = characters.size();
    if (line + 1 < m_lineStarts.size()) {
        end = m_lineStarts[line + 1];
        if (characters[end - 1] == ' ' || characters[end - 1] == '\n') --end;
    }
    return utf8::utf32to8(characters.substr(start, end - start));
}

/// A line that goes on another one is read from the same side.
Direction InputFieldMultiLine::directionOf(size_t line) const {
    auto& characters = m_text.characters();
    while (line > 0 && characters[m_lineStarts[line] - 1] != '\n') --line;
    size_t start = m_lineStarts[line];
    auto paragraph = std::u32string_view(characters).substr(start, characters.find('\n', start) - start);
    return runsRightToLeft(paragraph) ? Direction::FromRight : Direction::FromLeft;
}

TextBlock InputFieldMultiLine::setLine(size_t line) const {
    return ::setLine(textOf(line), float(m_fontSize), directionOf(line));
}

size_t InputFieldMultiLine::placeAt(size_t line, float x) const {
    return std::min(m_lineStarts[line] + setLine(line).placeAt(x), endOf(line));
}

size_t InputFieldMultiLine::placeAt(Vec2 world) const {
    Vec2 place = toNode(world);
    float fromTop = (getContentSize().height - place.y) / getContentSize().height * float(m_labels.size());
    size_t line = m_firstShown + size_t(std::max(0.f, fromTop));
    return line < m_lineStarts.size() ? placeAt(line, place.x - margin) : m_text.size();
}

/// Some lines higher or lower; before the first and behind the last one there is only the text's end.
size_t InputFieldMultiLine::placeBeside(size_t place, int lines) const {
    size_t line = lineOf(place);
    if (lines < 0 && line == 0) return 0;
    if (lines > 0 && line + 1 == m_lineStarts.size()) return m_text.size();
    return placeAt(size_t(int(line) + lines), setLine(line).cursorAt(place - m_lineStarts[line]));
}
