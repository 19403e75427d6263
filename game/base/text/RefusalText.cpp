/*
 * Cuts a text into sentences and keeps those in which no numbered place is left.
 */
#include "game/base/text/RefusalText.h"

namespace {

/// Whether a place such as "{0}" is left.
bool hasGap(std::string_view text) {
    for (size_t i = 1; i < text.size(); ++i)
        if (text[i - 1] == '{' && std::isdigit(uint8_t(text[i]))) return true;
    return false;
}

}  // namespace

std::string withoutGaps(const std::string& text) {
    if (!hasGap(text)) return text;
    std::string whole;
    for (std::string_view rest = text; !rest.empty();) {
        // A sentence takes the space behind its marks along. Of "No room. Need {0}. Wait." the
        // first and the last stay.
        size_t end = std::min(rest.find_first_not_of(".!?\n ", rest.find_first_of(".!?\n")), rest.size());
        if (!hasGap(rest.substr(0, end))) whole += rest.substr(0, end);
        rest.remove_prefix(end);
    }
    // When nothing was kept, `npos + 1` is 0 and the text stays empty, which `refusalText` looks
    // for.
    whole.erase(whole.find_last_not_of(" \n") + 1);
    return whole;
}
