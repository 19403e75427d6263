#pragma once

#include "game/base/LocalController.h"
#include "game/texts/Refusals.h"

/// The sentences of a text in which no place such as "{0}" is left. A refusal may bring a text's key without what belongs in
/// these places, or a number that only happens to be some text's key.
std::string withoutGaps(const std::string& text);

/// Why the server has refused something, by the code that it gives. A code that has no text is shown as it is.
template <class... Arguments>
std::string refusalText(std::string_view code, const Arguments&... arguments) {
    auto text = textFor(code, arguments...), words = withoutGaps(text);
    return text.empty() ? std::string(code) : words.empty() ? textFor(Text::cannotBeDone) : words;
}
