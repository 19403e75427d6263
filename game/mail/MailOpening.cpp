/*
 * Chooses the screen for a mail and opens it, either as a view of the game or in the app's Java
 * part. Single mails go through `createReadingView`, which picks by class and then by type.
 * Conversations and rooms go to the Java part through `mailService()` when the native switch and
 * the player's `android_native_chat` both allow it, and to `MailDialogView` otherwise. The warning
 * about a full mailbox stands apart and keeps its own record of who has seen it.
 */
#include "game/mail/MailOpening.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/hud/UIComponent.h"
#include "game/mail/letters/MailAnnouncePopUp.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/letters/MailGiftReadPopUpView.h"
#include "game/mail/letters/MailReadPopUpView.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/reports/BattleReportMailPopUpView.h"
#include "game/mail/reports/ExplorePopUpView.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/mail/reports/MailResourcePopUpView.h"
#include "game/mail/reports/MonsterAttackPopUpView.h"
#include "game/mail/reports/OccupyMailPopUpView.h"
#include "game/mail/reports/ResourceHelpListView.h"
#include "game/mail/reports/ResourceMailPopUpView.h"
#include "game/mail/reports/scouting/DetectMailPopUpView.h"
#include "game/mail/reports/WorldBossMailView.h"
#include "game/mail/reports/WorldBossRewardMailView.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

namespace {

PopupBaseView* createReadingView(MailInfo* mail, bool isBossReward) {
    hud().loadMailResource();
    // The class is tested before the type, because a group can bear the same type as a single
    // report: a group of monster fights has `MonsterFolder` too and would otherwise open as one
    // attack.
    if (auto* group = dynamic_cast<MailResourceCellInfo*>(mail)) return MailResourcePopUpView::create(group);
    if (auto* group = dynamic_cast<MailMonsterCellInfo*>(mail)) return MailMonsterListView::create(group);
    if (auto* group = dynamic_cast<MailResourceHelpCellInfo*>(mail)) return ResourceHelpListView::create(group);

    switch (mail->type) {
        case MailType::Battle: return BattleReportMailPopUpView::create(mail);
        case MailType::ResourceFolder: return ResourceMailPopUpView::create(mail);
        case MailType::MonsterFolder: return MonsterAttackPopUpView::create(mail);
        case MailType::Occupation: return OccupyMailPopUpView::create(mail);
        case MailType::Exploration: return ExplorePopUpView::create(mail);
        case MailType::Announcement: return MailAnnouncePopUp::create(mail);
        case MailType::Gift: return MailGiftReadPopUpView::create(mail);
        case MailType::WorldBoss:
            if (isBossReward) return WorldBossRewardMailView::create(mail);
            return WorldBossMailView::create(mail);
        // A scout's mail with the flag 1, like a report of stopped scouts below, leaves the switch
        // and opens as a plain letter.
        case MailType::Scout:
            if (mail->itemIdFlag != 1) return DetectMailPopUpView::create(mail);
            break;
        case MailType::ScoutReport:
            if (mail->pointType != stoppedScouts) return DetectMailPopUpView::create(mail);
            break;
        default: break;
    }
    return MailReadPopUpView::create(mail);
}

// Names the room to the Java part first. If its screens are already in front, that is all;
// otherwise the room becomes the open conversation before the screens are shown.
void openRoomInService(MailInfo& room) {
    ChatServiceVantor::setMailInfo(room.chatRoomId, room.uid, room.oldName, MailType::ChatRoom);
    if (ChatServiceVantor::isChatShowing) return;
    mailService().turnTo(room);
    ChatServiceVantor::showChatActivityFromGame();
}

}  // namespace

void MailOpening::openMailReadPop(const std::string& uid) {
    // Holds the mail for the whole method, so that it outlives whatever marking and opening do to
    // the store.
    CCSafeObject<MailInfo> mail = MailStore::findMail(uid);
    if (!mail) return;
    // Must be read before `markRead`, after which the mail no longer tells whether it was new.
    bool wasUnread = mail->status == 0;
    MailStore::markRead(*mail);
    // Letters of moderators open as a conversation and not as a reading view; the tab decides
    // which of the two moderator types it gets.
    if (MailType::isModerators(mail->type)) {
        int type = mail->tabType == MailTab::Moderator ? MailType::Moderator2 : MailType::Moderator;
        openMailDialogViewFirst(mail->oldName, mail->fromUid, {}, type);
    } else if (auto* view = createReadingView(mail, mail->tabType == MailTab::System)) {
        popups().addPopupInViewWithAnim(view);
    }
    // Posted last, and only for a mail that was new, so opening an old one does not make listeners
    // refresh.
    if (wasUnread) post(News::savedMailsChanged);
}

void MailOpening::showMailPopupFromAnroid(MailInfo* mail) {
    if (!mail) return;
    // Sets the status here without `markRead`, so this path itself sends no word to the server.
    mail->status = 1;
    // Whether it is a boss's reward comes from the mail's own flag here, while `openMailReadPop`
    // goes by the tab.
    auto* view = createReadingView(mail, mail->isBossReward);
    if (!view) return;
    view->setIsSystemMail(true);
    openFullView(view);
}

void MailOpening::openConversation(MailInfo& mail) {
    bool isRoom = mail.type == MailType::ChatRoom;
    if (!ChatServiceVantor::enableNativeMail || state().android_native_chat != 1) {
        // The game's own view opens at once; the room's record is only asked for here.
        if (isRoom) ChatRooms::getChatRoomMsgRecord(mail.chatRoomId);
        return openFullView(MailDialogView::create(&mail));
    }
    if (isRoom) return openRoomInService(mail);
    mailService().handleMailMessageForOpen(mail);
    // Has to follow the handing over, which sets the open conversation: this marks that one as
    // seen and then lets go of it.
    mailService().updateMailList();
}

std::string MailOpening::obstacleToWriteTo(const std::string& uid) {
    return uid == player().uid ? textFor(Text::noLetterToOneself) : "";
}

void MailOpening::openMailDialogViewFirst(const std::string& name, const std::string& uid, const std::string& language,
                                          int type) {
    if (ChatServiceVantor::enableNativeChat) ChatServiceVantor::isChatDialogNeedBack = false;
    // Gives a conversation even for a partner without one, so the code below needs no check for
    // null.
    auto& conversation = MailConversations::conversationWith(name, uid, language, type);
    if (ChatServiceVantor::enableNativeChat && state().android_native_chat == 1)
        return mailService().handleMailMessageForOpen(conversation);
    openFullView(MailDialogView::create(&conversation));
    // The server may have the conversation on a page of the mailbox that has not come yet.
    if (conversation.dialogs.empty()) MailRequests::requestMoreMail(uid, conversation.key(), 0);
}

void MailOpening::writeBackTo(const std::string& nameThen, const std::string& uid) {
    // The stored conversation's name wins over the one from the old message, which serves only
    // when there is no conversation yet.
    auto* known = MailConversations::findConversation(uid, MailType::Player);
    openMailDialogViewFirst(known ? known->oldName : nameThen, uid);
}

void MailOpening::showMailWarning() {
    constexpr int many = 300, tooMany = 500;
    int total = state().mailCountObj.total;
    // The insertion stands last because it also records the warning as given. Were it earlier, a
    // player with 299 mails or in the tutorial would be noted without having seen it, and never be
    // warned at 300. The uid as key gives a second lord on the same device his own warning.
    if (total < many || GuideController::share()->isInTutorial() || !warningShown.insert(player().uid).second) return;
    // From 300 to 499 mails the box is filling up; from 500 it is full.
    YesNoDialog::showYesDialog(textFor(total >= tooMany ? Text::mailboxIsFull : Text::mailboxIsFillingUp));
}
