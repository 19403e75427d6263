#pragma once

#include <string_view>

class YesNoDialog;
namespace engine {
class Callback;
}

/// What a player is asked on his way in: one question at a time.
namespace WayIn {

/// What he has to answer first; null for nothing.
YesNoDialog* openQuestion();
/// Returns null, and asks nothing, while he has another question to answer.
YesNoDialog* ask(std::string_view question, engine::Callback* onAnswer, std::string_view answer, bool alsoOnClose = false);
/// Says why he can't go on, and leads to the support.
void tellFailure(std::string_view text);

}  // namespace WayIn
