/*
 * Counts and cuts UTF-8 texts by characters. Counting and cutting from the front go through
 * `take`, which moves ahead by the length that `fetch_utf_length` reads from each first byte.
 */
#include "game/base/text/Utf8Utils.h"

#include "engine/base/Unicode.h"
#include "engine/input/EditedText.h"

#include <algorithm>
#include <fmt/format.h>

namespace Utf8Utils {

namespace {

/// Takes up to `count` characters off the front of a text.
std::string_view take(std::string_view& text, int count) {
    size_t length = 0;
    for (; count > 0 && length < text.size(); --count) length += size_t(fetch_utf_length(text.substr(length)));
    auto taken = text.substr(0, length);
    // When the text ends inside a character, `length` goes beyond it. `substr` stops at the end,
    // so the size of the piece is what counts here.
    text.remove_prefix(taken.size());
    return taken;
}

}  // namespace

int fetch_utf_length(std::string_view text) {
    auto lead = text.empty() ? 0 : static_cast<unsigned char>(text.front());
    return lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
}

int strlen(std::string_view text) {
    int count = 0;
    for (; !text.empty(); ++count) take(text, 1);
    return count;
}

std::string utf8sub(std::string_view text, int start, int count) {
    // With "aéb", 1 and 1, this drops "a", and the next line takes both bytes of "é".
    take(text, start);
    return std::string(take(text, count));
}

std::string withoutLast(std::string_view text) {
    engine::EditedText edited;
    edited.set(engine::charactersOf(text));
    edited.eraseBefore();
    return edited.text();
}

// The result points into the caller's text, which must outlive it. It is empty once nothing is
// left.
std::string_view takeCharacter(std::string_view& rest) { return take(rest, 1); }

std::string byteToHexStr(std::string_view bytes) {
    std::string text;
    // As `unsigned char`, a byte from 0x80 on is not written as a negative number.
    for (unsigned char byte : bytes) text += fmt::format(" {:02X}", byte);
    return text;
}

}  // namespace Utf8Utils
