/*
 * Keeps marks in three lists, of mail uids, tabs and partner uids, and turns them into requests
 * for many mails at once. A request carries the uids and the tab codes as joined strings. After a
 * deletion or a taking of rewards, an `end` method brings the held mails into line with the
 * outcome, and `endBatch` then clears the marks and posts that the lists have changed. A marked
 * tab stands for its mails without listing their uids.
 */
#include "game/mail/store/MailSelection.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/commands/MailKeepingCommands.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/MailController.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// The server numbers the tabs that can be marked from 1.
constexpr int tabsBeforeFirst = 1;

template <class T>
bool contains(const std::vector<T>& list, const T& value) {
    return std::ranges::find(list, value) != list.end();
}

template <class T>
void addOnce(std::vector<T>& list, const T& value) {
    if (!contains(list, value)) list.push_back(value);
}

/// Removes what the server has deleted of a tab, and takes the count that it tells. A key is the tab's number for its unread
/// mails, with one more character for all. Says whether any are left.
bool emptyTab(const std::string& key, int count) {
    // Length alone tells the two kinds apart, so a code has one digit: "3" is the unread count of
    // tab 4, and "3" with one more character its total.
    bool isTotal = key.size() > 1;
    auto code = integerOf(isTotal ? key.substr(0, key.size() - 1) : key);
    if (code > MailTab::System - tabsBeforeFirst && code <= MailTab::Moderator - tabsBeforeFirst) {
        int tab = int(code) + tabsBeforeFirst;
        MailRemoval::updateMailCountByType(tab);
        // Both names are references to the counters, so the assignment sets the count itself. The
        // removal before it leaves the counts alone.
        auto [unread, total] = MailCounters::ofTab(tab);
        (isTotal ? total : unread) = count;
    }
    return count > 0;
}

void endBatch() {
    // Clears the live marks, since an `end` method may be running on a copy.
    mailSelection().clearOpMails();
    MailStore::postListsChanged();
}

}  // namespace

MailSelection& mailSelection() { return *MailController::getInstance(); }

void MailSelection::enterEditMode() { post(News::mailSelectionOpened, IntValue::create(1)); }

void MailSelection::leaveEditMode() {
    // Mode and marks are reset before the news, so that listeners find the final state.
    selectMode = false;
    clearOpMails();
    post(News::mailSelectionChanged);
    post(News::mailSelectionOpened, IntValue::create(0));
}

void MailSelection::addToOpMails(const std::string& uid, int tab) {
    // A uid takes precedence: a tab given with it is ignored.
    if (!uid.empty()) addOnce(opMailUids, uid);
    else if (tab > MailTab::System) addOnce(opMailTypes, tab);
}

void MailSelection::removeFromOpMails(const std::string& uid, int tab) {
    if (!uid.empty()) std::erase(opMailUids, uid);
    else std::erase(opMailTypes, tab);
}

bool MailSelection::isInOpMails(const std::string& uid, int tab) const {
    // A mail in a marked tab counts as marked, even after `removeFromOpMails` with its uid.
    return contains(opMailTypes, tab) || contains(opMailUids, uid);
}

void MailSelection::addFromUidsToOpMail(const std::string& partnerUid) {
    if (!partnerUid.empty()) addOnce(opFromUids, partnerUid);
}

void MailSelection::removeFromUidFromOpMails(const std::string& partnerUid) { std::erase(opFromUids, partnerUid); }

void MailSelection::clearOpMails() {
    opMailUids.clear();
    opFromUids.clear();
    opMailTypes.clear();
}

void MailSelection::removeAllOpMails() {
    // Partner uids alone don't suffice for a request.
    if (!canOp()) return;
    (new MailBatchDelCommand(joinedUids(), joinedTabs()))->sendAndRelease();
    for (auto& partnerUid : opFromUids) {
        auto* mail = MailStore::findMail(partnerUid);
        if (ChatServiceVantor::enableNativeMail && mail && mail->type != MailType::ChatRoom)
            ChatServiceVantor::deleteUserMail(partnerUid);
    }
    // A room that goes posts news, on which a list may change the marks.
    for (auto& uid : std::vector(opMailUids)) ChatRooms::deleteChatRoomById(uid);
}

void MailSelection::endRemoveAllOpMails(const Dictionary* left) const {
    bool areSomeLeft = false;
    // `|=` evaluates its right side even when the flag is already set; with a short-circuiting
    // `||`, the first mail kept for its reward would end the removals.
    for (auto& uid : opMailUids) areSomeLeft |= MailRemoval::updateMailCount(uid) == MailRemoval::KeptForReward;
    for (auto& key : left->keys()) areSomeLeft |= emptyTab(key, left->integer(key));
    if (areSomeLeft) CCCommonUtils::flyWarning(textFor(Text::savedMailsWereKept));

    // A marked tab whose count is now 0 is asked for again from the start.
    for (int tab : opMailTypes)
        if (MailStore::getCountByType(tab) == 0) MailRequests::reloadMailMore(MailList::ofTab(tab), 0);
    endBatch();
}

void MailSelection::endRewardAllOpMails() const {
    for (auto& [uid, mail] : state().mailList)
        if (!mail->rewardId.empty() && isInOpMails(uid, mail->tabType)) mail->rewardStatus = 1;
    endBatch();
}

void MailSelection::readAllOpMails() {
    if (canOp()) (new MailReadAllCommand(joinedUids(), joinedTabs()))->sendAndRelease();
}

std::string MailSelection::joinedUids() const { return joined(opMailUids, ","); }

std::string MailSelection::joinedTabs() const {
    // Works on a copy, so that the marks keep the game's own numbers: tabs 2 and 4 go out as
    // "1,3", and `emptyTab` adds the 1 back.
    auto codes = opMailTypes;
    for (int& code : codes) code -= tabsBeforeFirst;
    return joined(codes, ",");
}

// Nothing in the game calls these.

bool MailSelection::canOpReward() {
    std::erase_if(opMailUids, [](auto& uid) {
        auto* mail = MailStore::findMail(uid);
        // A uid that the store doesn't hold keeps its mark, as nothing is known of its reward.
        return mail && !mail->hasRewardToTake();
    });
    return canOp();
}

void MailSelection::rewardAllOpMails() {
    if (canOpReward()) (new MailBatchRewardCommand(joinedUids(), joinedTabs()))->sendAndRelease();
}
