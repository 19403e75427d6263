/*
 * Plays random mail actions and states what the game and the server must agree on about the
 * mailbox. The agreement notes tab counters and single mails in two ledgers under the same keys,
 * one for each side. The whims change the mailbox through the game's own commands, so whatever
 * they do has to show on both sides.
 */
#include "game/items/ItemId.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/mail/MailRequests.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailRenewal.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

bool isRoom(const MailInfo& mail) { return mail.type == MailType::ChatRoom; }

/// The game holds only the newest mails, and its chat rooms, which the mailbox knows nothing of.
const Agreement mailbox([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    Mailbox mailbox(server);
    auto* counts = mailbox.counts();
    // With a chat room among the mails the loop starts at System, so the Personal counters are not
    // compared: the mailbox could not match a count that takes in a room.
    for (int tab = MailStore::firstMail(isRoom) ? MailTab::System : MailTab::Personal; tab <= MailTab::Moderator; ++tab) {
        auto [unread, total] = MailCounters::ofTab(tab);
        auto name = Mailbox::counterOf(tab);
        inGame.note("mails", name, fmt::format("{} of {}", unread, total));
        onServer.note("mails", name, fmt::format("{} of {}", counts->integer(name + "R"), counts->integer(name + "T")));
    }
    for (auto& [uid, held] : state().mailList) {
        if (isRoom(*held) || (held->hasEntries() && held->totalNum == 0)) continue;
        if (MailRenewal::getInstance()->isDoubted(*held)) continue;  // its page tells whether it is still there
        inGame.note("mail", uid, fmt::format("saved {}, reward {}", held->save, held->hasRewardToTake()));
        // A mail that the server lacks is noted on the game's side alone. Mails that only the
        // server has are not looked at, since the loop runs over the game's list.
        if (auto* kept = mailbox.find(uid))
            onServer.note("mail", uid,
                          fmt::format("saved {}, reward {}", kept->integer("save"), Mailbox::hasRewardToTake(*kept)));
    }
});

// One turn does one step, and the order decides which: an unread, saved mail with a reward is
// marked read first, then its reward is taken, then it is unsaved, and it is removed last.
const Whim handle("deals with a mail", [](Dice& dice) {
    auto* entry = dice.oneOf(state().mailList);
    if (!entry || isRoom(*entry->second)) return;
    // Holds its own reference, because the steps below may take the mail out of the list that the
    // entry points into.
    CCSafeObject<MailInfo> chosen = entry->second;
    if (chosen->hasEntries())
        return dice.percent(70) ? MailConversations::exitMailDialog(*chosen) : MailRemoval::removeDialogMail(chosen->uid, 0);
    if (chosen->status == 0) return MailStore::markRead(*chosen);
    if (chosen->hasRewardToTake()) return (new MailGetRewardCommand(chosen->uid, chosen->type))->sendAndRelease();
    if (chosen->save != 0) return (new MailCancelSaveCommand(chosen->uid, chosen->type))->sendAndRelease();
    MailRemoval::removeMail(chosen->uid, 0);
});

const Whim tidy("takes all that his mails hold, or gives a present", [](Dice& dice) {
    constexpr int minute = 200201;
    // The second throw splits the remaining 60 percent, so each of the two presents comes in about
    // 30 percent of the turns.
    if (dice.percent(40)) return (new MailReadAllCommand)->sendAndRelease();
    (new MailGiftSendCommand("Osmund", dice.percent(50) ? +ItemId::GiftBox : +ItemId::AllianceGift, minute, "For you"))
        ->sendAndRelease();
});

const Whim letter("writes a mail", [](Dice&) { MailRequests::sendMail({.toName = "Osmund", .contents = "Any news?"}); });

}  // namespace
