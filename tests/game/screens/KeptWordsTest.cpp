/*
 * Types words into forms and sends each form three times: the server refuses, its answer is lost,
 * and at last it agrees. The words are typed once and must outlast the first two attempts, while
 * the third must leave no field behind. The steps build on each other, so their order matters.
 */
#include "engine/widgets/EditBox.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/navigation/AddFavorite.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

/// A view that asks for words, and sends them with a button.
struct Form {
    const char* command;
    // Makes a new view at each call. A plain function pointer suffices as long as the lambdas
    // capture nothing.
    PopupBaseView* (*create)();
    // The first is null where the field can be tapped at once.
    const char *toBegin, *toSend;  // texts to tap
    // JSON that the server answers when it agrees.
    const char* consent = "{}";
};

const Form forms[] = {
    {"al.apply.message", []() -> PopupBaseView* { return AllianceApplyInfoView::create("al_wolves"); }, nullptr, "Send"},
    {"world.favo.add", []() -> PopupBaseView* { return AddFavorite::create(77, "Ford", 0); }, "Ford", "Confirm",
     R"({"point": 77})"},
    {"celebrity.desc.save", []() -> PopupBaseView* { return QoSupermanTip::create(true, "I build."); }, "Edit", "Save"},
    {"al.attr", []() -> PopupBaseView* { return AllianceEditAnnounceView::create("Hear!", true); }, "Hear!", "Save"},
};

class KeptWords : public Story {
protected:
    static void write(const Form& form, std::string_view words) {
        // Comes before the search for a field, which may appear only after this tap.
        if (form.toBegin) tapAndWait(form.toBegin);
        if (auto* box = shown<EditBox>()) tap(box);
        else tap(shown<InputFieldMultiLine>());
        type(words);
    }
    // Gives an empty string when no field is shown, which is how the test recognises a form that
    // has closed.
    static std::string written() {
        if (auto* box = shown<EditBox>()) return box->getText();
        auto* field = shown<InputFieldMultiLine>();
        return field ? field->getText() : "";
    }
};

TEST_F(KeptWords, StandInTheirBoxUntilTheServerHasThem) {
    constexpr auto words = "By the mill";
    for (auto& form : forms) {
        openAsPopup(form.create());
        write(form, words);
        // Set before the tap, so that the first attempt already meets it.
        refuse(form.command, Text::cannotBeDoneHere);
        tapAndWait(form.toSend);
        popups().removeAllFlyHints();
        // A notice left open would stand between the player and the button that is tapped next.
        if (auto* notice = front<YesNoDialog>()) notice->closeSelf();
        // Looks for a part only, because the text the form began with may stand beside the new
        // words.
        EXPECT_THAT(written(), testing::HasSubstr(words)) << form.command << " is refused";

        loseAnswerTo(server, [&] { tapText(form.toSend); });
        EXPECT_THAT(written(), testing::HasSubstr(words)) << form.command << " is lost";

        // Takes the place of the refusal set above, which would otherwise meet this attempt too.
        answerWith(form.command, form.consent);
        tapAndWait(form.toSend);
        EXPECT_EQ(written(), "") << form.command << " has arrived";
        // Expectations that fail do not stop the loop, so the next form needs a clear screen even
        // then.
        popups().removeAllPopupView();
    }
}

}  // namespace
