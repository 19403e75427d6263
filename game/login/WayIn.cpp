/*
 * Shows a question to the player unless one is already open; the later question is then dropped,
 * not kept for afterwards.
 */
#include "game/login/WayIn.h"

#include "game/base/LocalController.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace WayIn {

static void onGoToHelpShift(Object*) { CCCommonUtils::showHelpShiftFAQ(HelpTopic::LogIn); }

// The cast gives null for a popup of another kind, so such a popup does not hold a question back.
YesNoDialog* openQuestion() { return dynamic_cast<YesNoDialog*>(popups().getCurrentPopupView()); }

YesNoDialog* ask(std::string_view question, Callback* onAnswer, std::string_view answer, bool alsoOnClose) {
    return openQuestion() ? nullptr : YesNoDialog::showVariableTitle(question, onAnswer, answer, alsoOnClose);
}

void tellFailure(std::string_view text) {
    ask(textFor(text), Callback::create(nullptr, onGoToHelpShift), textFor(Text::getSupport));
}

}  // namespace WayIn
