/*
 * Builds a table that pairs names with functions, and each function opens one popup, dialog or
 * part filled with fixed sample contents. Nothing is shown while the table is built; a view comes
 * into being when its function is called. Short cases are lambdas in the table, while askHowMany()
 * and showBubble() first put together a parent node for controls that cannot be opened alone.
 */
#include "tests/game/screens/Screens.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/dialogs/ConfirmDialogView.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/AllianceIntroTip.h"
#include "game/ui/pictures/Icons.h"

using engine::HorizontalAlignment;

namespace {

constexpr auto title = "The wall";
constexpr auto question = "Shall the masons mend the wall before the night comes?";

// Gives 30 lines of 38 characters, line breaks included, so 1140 in all, for the dialogs that must
// cope with long text.
std::string longAdvice() {
    std::string text;
    for (int line = 0; line < 30; ++line) text += "A wall that burns loses its strength.\n";
    return text;
}

/// A portrait and a slider for a count, as many screens have them.
void askHowMany() {
    auto* view = engine::make<PopupBaseView>();
    // Hangs an empty node in the popup and returns it, so that the portrait and the slider each
    // get a parent with its own size and height.
    auto addPlace = [=](engine::Size size, float y) {
        auto* place = engine::Node::create();
        place->setContentSize(size);
        place->setPositionY(y);
        view->addChild(place);
        return place;
    };
    showPortrait(addPlace({}, 120), "1001", "", 0, 120);
    auto* slider = CountSlider::create(addPlace({520, 60}, 0));
    slider->setRange(1, 9'000'000);
    slider->setCount(2'500'000);
    openPopup(view);
}

void showBubble() {
    auto* place = engine::Node::create();
    place->setContentSize({640, 160});
    auto* tip = AllianceIntroTip::create(true, {160, 122}, "Tap a chest to open it.");
    tip->setPosition(320, 60);
    place->addChild(tip);
    openPart(place);
}

const Screens screens{
    {"CountSlider", askHowMany},
    {"YesNoDialog", [] { YesNoDialog::show(question, [] {})->showCancelButton(); }},
    {"YesNoDialog_gold", [] { YesNoDialog::showButtonAndGold(question, nullptr, "Mend", 120, "At once"); }},
    {"YesNoDialog_time",
     [] {
         // The time comes from a function; a constant answer of 7200 keeps the screen the same
         // however long it stays open.
         YesNoDialog::showTime(
             question, nullptr, [] { return 7200; }, 120);
     }},
    {"YesNoDialog_queue", [] { YesNoDialog::showQueueConfirm(question, nullptr, "Needed: ", "Left: ", 7200, 600, "Rent", 250); }},
    {"YesNoDialog_muteTime", [] { YesNoDialog::show(question, [] {})->showMuteTimeNode(); }},
    {"YesNoDialog_long", [] { YesNoDialog::showYesDialog(longAdvice()); }},
    {"YesNoDialog_quit", [] { YesNoDialog::showQuitDialog(nullptr); }},
    {"ConfirmDialogView",
     [] {
         // The shortage, too, is handed over as a function. Resources not named in the braces keep
         // their default values.
         openPopup(ConfirmDialogView::create([] { return Shortage{{.wood = 20, .iron = 1500, .food = 300}, 12}; }, nullptr));
     }},
    {"TipsView", [] { openPopup(TipsView::create(question)); }},
    {"TipsNewView", [] { openPopup(TipsNewView::create(title, question, HorizontalAlignment::Left)); }},
    {"TipsVipView", [] { openPopup(TipsVipView::create(title, question)); }},
    {"TipsTextView", [] { openPopup(TipsTextView::create(title, longAdvice())); }},
    {"HelpTopic", [] { CCCommonUtils::showHelpShiftFAQ(HelpTopic::Kingdom); }},
    {"AllianceIntroTip", showBubble},
    {"TipsGuideView", [] { openPopup(TipsGuideView::create(question, 0)); }},
};

}  // namespace
