/*
 * Sends the request to enter an alliance and sorts out what became of it. `applyTo` and
 * `answerCall` share `askToEnter`, which learns the outcome, calls them back, and only then leads
 * a new member on. They differ in what they have at hand: `applyTo` updates and announces a
 * record, while `answerCall` has just an id and a name, and tells the applicant in a dialog.
 */
#include "game/alliance/joining/Applying.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/Whereabouts.h"

using namespace engine;

namespace {

void askToEnter(const std::string& allianceId, std::function<void(bool hasJoined)> onAgreed) {
    auto* command = new ApplyAllianceCommand(allianceId);
    command->waitOver();
    // `place` is taken when the request is sent, so that the answer can tell whether the player
    // has moved on meanwhile.
    sendAndThen(command, [=, place = Whereabouts()](Dictionary*) {
        // The outcome is read from the player's own record: he has joined if his alliance is now
        // the one he asked for, otherwise he has applied.
        bool hasJoined = player().getAllianceId() == allianceId;
        // Must be read before `onAgreed`, which may open or close views itself and so pass for the
        // player's moving on.
        bool hasGoneOn = place.hasGoneOn();
        onAgreed(hasJoined);
        if (hasJoined) enterAlliance(hasGoneOn);
    });
}

}  // namespace

void applyTo(AllianceInfo* alliance, std::function<void(bool)> onAgreed) {
    // The `Ref` keeps the record alive until the answer, whatever becomes of the list or page that
    // it came from.
    askToEnter(alliance->uid, [alliance = Ref(alliance), onAgreed](bool hasJoined) {
        alliance->applied = !hasJoined;
        if (!hasJoined) post(News::applied, alliance.get());
        if (onAgreed) onAgreed(hasJoined);
    });
}

void answerCall(const std::string& allianceId, const std::string& name, std::function<void()> onAgreed) {
    askToEnter(allianceId, [=](bool hasJoined) {
        if (!hasJoined) tellOfApplication(name);
        if (onAgreed) onAgreed();
    });
}

void tellOfApplication(const std::string& allianceName) {
    YesNoDialog::showVariableTitle(textFor(Text::applicationSent, allianceName), nullptr, textFor(Text::allianceApplication));
}

void enterAlliance(bool hasGoneOn) { hasGoneOn ? alliances().greetAlliance() : alliances().joinAllianceSuccess(); }

// The limits count only where `recruit` is 0: a castle level of 10 with power 0 is a restriction
// there, but none where `recruit` is 1.
bool hasRestrictions(const AllianceInfo& alliance) {
    return alliance.recruit == 0 && (alliance.castleRestriction != 0 || alliance.powerRestriction != 0);
}
