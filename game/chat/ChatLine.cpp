/*
 * Makes a copy of a line with a bracketed hint after its text; the original stays unchanged.
 */
#include "game/chat/ChatLine.h"

ChatLine ChatLine::withHint(std::string_view hintKey) const {
    auto line = *this;
    line.text += "  (" + textFor(hintKey) + ")";
    return line;
}
