#pragma once

#include "game/base/LocalController.h"

/// Why the server has refused something, by the code that it gives. A code that has no text is shown as it is.
template <class... Arguments>
std::string refusalText(std::string_view code, const Arguments&... arguments) {
    auto text = textFor(code, arguments...);
    return text.empty() ? std::string(code) : text;
}
