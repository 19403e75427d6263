#pragma once

#include "game/base/LocalController.h"

/// A text of which nobody has filled in some places: the sentences that can do without, or that this can't be done.
std::string withoutGaps(const std::string& text);

/// Why the server has refused something, by the code that it gives. A code that has no text is shown as it is.
template <class... Arguments>
std::string refusalText(std::string_view code, const Arguments&... arguments) {
    auto text = textFor(code, arguments...);
    return text.empty() ? std::string(code) : withoutGaps(text);
}
