/*
 * Gathers what several screens ask about the player's own alliance and do with it: checks of side
 * and rank, notices to allies, announcements, leaving and removing members. The checks read
 * `player()` and `ownAlliance()` afresh at each call and keep nothing. Leaving and kicking send a
 * command and act on the result only in the callback of `sendAndThen`, by which time the player
 * may have moved to another screen.
 */
#include "game/alliance/OwnAlliance.h"

#include "game/alliance/AllianceRights.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/alliance/territory/AllianceTerritoryView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/ChatController.h"
#include "game/mail/MailOpening.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/Dialogs.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/Whereabouts.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// The player counts as a member himself, so 1 means that nobody else is left.
bool isAlone() { return ownAlliance().curMember <= 1; }

/// Closes all screens, unless the player has gone on to others.
void leavelSuccess(const Whereabouts& place) {
    if (!place.hasGoneOn()) popups().removeAllPopupView();
}

// `Whereabouts` is made when the command is sent, not when the reply comes; that is what lets
// `leavelSuccess` spare screens which the player has opened in between.
void leaveBy(CommandBase* command) {
    command->waitOver();
    sendAndThen(command, [place = Whereabouts()](Dictionary*) { leavelSuccess(place); });
}

void leave(Object*) { leaveBy(new LeaveAllianceCommand); }

void dismiss(Object*) {
    playSoundEffect("determine");
    leaveBy(new DismissAllianceCommand);
}

}  // namespace

bool isOwnAlliance(const std::string& id) { return player().isInAlliance() && id == player().getAllianceId(); }

// Within an alliance only the alliance's id decides and `uid` is not looked at; without one only
// `uid` does.
bool isOwnSide(const std::string& allianceId, const std::string& uid) {
    return player().isInAlliance() ? isOwnAlliance(allianceId) : uid == player().uid;
}

bool isAllianceOfficer() { return player().isInAlliance() && ownAlliance().rank >= AllianceRank::Officer; }
bool isAllianceLeader() { return player().isInAlliance() && ownAlliance().rank == AllianceRank::Leader; }

void tellAllies(const ChatLine& notice) { chat().say(ChatChannel::Alliance, notice.withHint()); }

// True means that the mail is forbidden and the player has already been warned, so a caller has to
// stop then, as `writeToAllies` does.
bool tellIfRankForbidsMail() {
    if (hasRight(RankType::AllMail, ownAlliance().rank)) return false;
    CCCommonUtils::flyWarning(textFor(Text::needsLeaderOrOfficer));
    return true;
}

void writeToAllies() {
    if (!tellIfRankForbidsMail()) MailOpening::openMailDialogViewFirst(textFor(Text::allAllies), player().uid);
}

// Callers may pass the present number plus or minus one without checking it, as anything below 0
// is stored as 0.
void setHelpCount(int calls) {
    ownAlliance().helpcount = std::max(calls, 0);
    post(News::helpCallsCounted);
}

void openOwnTerritory() { openFullView(AllianceTerritoryView::create(world().getOwnCityIndex(), false)); }

void showAnnouncement(const std::string& text, Callback* onRead) {
    constexpr bool alsoOnClose = true;
    // There may be no dialog to return, in which case there is no title to set.
    if (auto* dialog = YesNoDialog::showVariableTitle(text, onRead, textFor(Text::confirm), alsoOnClose))
        dialog->setTitileInfo(textFor(Text::allianceAnnouncement));
}

bool mayAnnounce() { return hasRight(RankType::Announcement, ownAlliance().rank); }

void openAnnouncementToEdit() {
    auto& text = ownAlliance().announce;
    openPopup(AllianceEditAnnounceView::create(text.empty() ? textFor(Text::tapToWriteAnnouncement) : text, true));
}

std::string titleOfLeaving() { return textFor(isAllianceLeader() && isAlone() ? Text::dissolveAlliance : Text::leaveAlliance); }

// A leader with others in the alliance can't leave and is told to transfer the lead first,
// although `titleOfLeaving` still reads as leaving for him. The test for being alone has to stay
// the same in both, or the button would promise something other than what is asked.
void askToLeaveAlliance() {
    if (tellIfInCrossFight()) return;
    if (!isAllianceLeader())
        YesNoDialog::showVariableTitle(textFor(Text::askToLeaveAlliance), Callback::create(nullptr, leave),
                                       textFor(Text::confirm));
    else if (isAlone())
        YesNoDialog::showVariableTitle(textFor(Text::askToDissolveAlliance), Callback::create(nullptr, dismiss),
                                       textFor(Text::confirm));
    else CCCommonUtils::flyWarning(textFor(Text::transferLeadBeforeLeaving));
}

void kickMember(const std::string& uid, const std::string& name) {
    auto* command = new AllianceKickMemberCommand(uid);
    command->waitOver();
    // `uid` and `name` are copied, since the references may be gone when the reply comes. The
    // count is worked out from the one at sending: from 20 it becomes 19, even if other news has
    // already set it to 19 by then, where taking one off the present count would give 18. It never
    // falls below 1.
    sendAndThen(command, [uid, name, before = ownAlliance().curMember](Dictionary*) {
        ownAlliance().curMember = std::max(before - 1, 1);
        tellAllies(Text::memberRemoved, name);
        post(News::memberChanged, TextValue::create(uid));
    });
}
