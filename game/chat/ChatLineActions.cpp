/*
 * Turns what the player does with a chat line or its sender into a command for the server or a
 * screen of the game. Nothing is kept here between calls: what outlasts one lives in `player()`,
 * in `state()` or in the callback that travels with a command. Where the reply matters, the
 * callback opens the next screen or tells of the success.
 */
#include "game/chat/ChatLineActions.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/chat/ModerationCommands.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/equipment/bag/EquipInfoView.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/lord/LordCommands.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/net/SendAndOpen.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// The alliance sits two levels deep, under the same key twice. Both users take null to mean that
// the player has no alliance.
Dictionary* allianceIn(const Dictionary* player) { return player->dictionary("alliance")->as<Dictionary>("alliance"); }

void joinAllianceCallback(const Dictionary* player) {
    if (auto* data = allianceIn(player)) return openFullView(CheckAllianceInfoView::create(allianceFrom(data)));
    ChatServiceVantor::goBackToNewMailList();
    CCCommonUtils::flyWarning(textFor(Text::lordIsInNoAlliance));
}

}  // namespace

int ChatLineActions::getBanTime(int index) { return YesNoDialog::getBannedTime(index); }

void ChatLineActions::banPlayer(const std::string& uid, int timeIndex) {
    int shortest = getBanTime(0);  // also for an unknown index
    // The larger value wins, so nothing below the first choice is sent. If that choice were 3600
    // seconds, an unknown index, which gives 0, would still send 3600.
    if (!uid.empty()) sendAndWait(new ChatBanCommand(uid, std::max(getBanTime(timeIndex), shortest)));
}

bool ChatLineActions::unBanPlayer(const std::string& uid) {
    if (!uid.empty()) sendAndWait(new ChatUnBanCommand(uid));
    // True tells only that a request was made for a uid that is not empty, not that the server has
    // lifted the ban.
    return !uid.empty();
}

void ChatLineActions::shieldPlayer(const std::string& uid) {
    if (!uid.empty()) sendAndWait(new ChatLockCommand(uid));
}

void ChatLineActions::unShieldPlayer(const std::string& uid, const std::string& name) {
    auto& blocked = state().chatShieldInfo;
    // The command names the entry in the block list by its own uuid, not by the player's uid, so
    // the uid must be in the list before `getUuid` is asked. The name is merely required, not
    // sent.
    if (!uid.empty() && !name.empty() && blocked.isShield(uid)) sendAndWait(new ChatUnLockCommand(blocked.getUuid(uid)));
}

void ChatLineActions::reportCustomHeadPic(const std::string& uid) { (new ReportCustomHeadPicCommand(uid))->sendAndRelease(); }

void ChatLineActions::joinAlliance(const std::string& uid) {
    if (!uid.empty()) sendAndOpen(new GetUserInfoCommand(uid), &joinAllianceCallback);
}

void ChatLineActions::joinAllianceBtnClick() {
    auto& isJoining = player().isFromChatJoinAlliance;
    // The flag is raised before the view is created and lowered once it is open. Code that runs
    // during those two steps sees true; whatever the view does later sees false.
    isJoining = true;
    openFullView(JoinAllianceView::create());
    isJoining = false;
}

void ChatLineActions::joinAnnounceInvitation(const std::string& allianceId) {
    sendAndThen(new ApplyAllianceCommand(allianceId), [](auto*) { ChatServiceVantor::onJoinAnnounceInvitationSuccess(); });
}

void ChatLineActions::inviteJoinAlliance(const std::string& uid, const std::string& name, std::function<void()> onInvited) {
    // Captured by value because the reply may come after this function has returned, when
    // references to `name` would no longer hold.
    sendAndThen(new InvitesAllianceCommand(uid), [=](auto*) {
        CCCommonUtils::flyWarning(textFor(Text::invitationSent));
        if (!name.empty()) tellAllies(Text::chatInvitedPlayer, name);
        // The default `onInvited` is empty, and calling an empty `std::function` throws.
        if (onInvited) onInvited();
    });
}

void ChatLineActions::showPlayerInfo(const std::string& uid) {
    // The player's own card works on the live `player()` object; another's is looked up by uid.
    if (uid == player().uid) openFullView(RoleInfoView::create(&player()));
    else RoleInfoView::createInfoByUid(uid);
}

void ChatLineActions::getUserInfoCallback(NetResult* result) {
    if (!result->isSuccess()) return;
    // A new object takes the reply, so the player's own data stays as it is. The alliance fields
    // are filled in only if the reply has an alliance.
    auto* player = make<PlayerInfo>();
    player->updateInfo(result->getParams());
    if (auto* alliance = allianceIn(result->getParams())) {
        player->setAllianceId(alliance->text("uid"));
        player->allianceInfo.updateAllianceInfo(alliance);
    }
    openFullView(RoleInfoView::create(player));
}

void ChatLineActions::viewEquipment(const std::string& equipId) { openPopup(EquipInfoView::createWithEquipId(intOf(equipId))); }

void ChatLineActions::sendMail(const std::string& name, const std::string& uid) { MailOpening::writeBackTo(name, uid); }
