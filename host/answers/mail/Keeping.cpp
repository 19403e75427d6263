/*
 * Saves, marks and deletes the player's mails. A request names its mails by uid or, for
 * "chatMail", by group or conversation. Deletion follows two paths: where the player picks certain
 * mails, `mayDelete` refuses with a reason, while the sweeping requests use `deleteWhatMayGo`,
 * which passes over protected mails without a word. The handlers hold no mails between requests;
 * each looks them up anew through a `Mailbox`.
 */
#include "game/base/text/Strings.h"
#include "game/models/mail/MailTypes.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace Refusal {
constexpr auto MailHasReward = Text::mailStillHasReward;
constexpr auto MailIsSaved = Text::mailIsSaved;
constexpr auto SavedMailsFull = Text::savedMailsAreFull;
}  // namespace Refusal

namespace {

/// The group or the conversation that a "chatMail" request is about.
Dictionary* mailOfEntries(PracticeServer& server, const Dictionary& request) {
    Mailbox mailbox(server);
    // The presence of "type" decides, not its value. Without it, the request means the
    // conversation with "fromUser". Callers have to expect null.
    if (request.has("type")) return mailbox.group(request.integer("type"));
    return mailbox.conversationWith(request.text("fromUser"), request.flag("mod"));
}

void save(PracticeServer& server, Dictionary* mail, bool saves, Reply& reply) {
    if (!mail) return reply.refuse(Refusal::NotFound);
    // The mail itself isn't counted, so saving one that is already saved works even when the limit
    // is reached.
    auto saved = std::ranges::count_if(Mailbox(server).all(),
                                       [&](auto& other) { return other.get() != mail && other->flag("save"); });
    // With a limit of 50, a mail is refused when 50 others are saved; with 49 it becomes the
    // fiftieth. Taking the mark off is never held up by the limit.
    if (saves && saved >= server.settings().dictionary("mail")->integer("k3")) return reply.refuse(Refusal::SavedMailsFull);
    mail->set("save", int(saves));
}

/// Refuses a mail that has to stay. The reward for a new version is lost to a player who can't install that.
bool mayDelete(const Dictionary* mail, Reply& reply) {
    // A null mail passes, since there is nothing left to protect.
    if (!mail || Mailbox::mayBeDeleted(*mail)) return true;
    if (mail->integer("type") == MailType::Announcement && !mail->flag("save")) return true;
    // The reward is named first when a mail is both saved and has one, so the player may meet the
    // other reason on his next try.
    return reply.refuse<bool>(Mailbox::hasRewardToTake(*mail) ? Refusal::MailHasReward : Refusal::MailIsSaved);
}

/// Deletes the message or the report that has this uid, and its mail with the last one. False when none has it.
bool deleteEntry(Mailbox& mailbox, const std::string& uid) {
    for (auto& mail : mailbox.all()) {
        auto* entries = Mailbox::entriesOf(*mail);
        auto* entry = entries ? findRecord(*entries, "uid", uid) : nullptr;
        if (!entry) continue;
        entries->remove(entry);
        // Which entries are unread isn't known here, so the count is only capped: 3 unread with 2
        // entries left becomes 2.
        mail->set("unread", std::min(mail->integer("unread"), int(entries->size())));
        if (entries->empty()) mailbox.remove(*mail);
        // Leaves at once, as the mail may just have been removed from the mailbox that the loop
        // goes through.
        return true;
    }
    return false;
}

/// Deletes mails. What is gone already counts as deleted. A conversation shares its uid with its first message: "num" is 1 for a
/// message.
void deleteListed(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    auto uids = CCCommonUtils::splitString(request.text("uids"), ",");
    // All mails are checked before the first is deleted, so a refusal leaves the whole selection
    // in place.
    for (auto& uid : uids)
        if (!mayDelete(mailbox.find(uid), reply)) return;
    for (auto& uid : uids) {
        // Skipping the rest matters: the conversation may have the same uid and would be deleted
        // along with its message. If no entry matches, the uid is tried as a mail after all.
        if (request.integer("num") == 1 && deleteEntry(mailbox, uid)) continue;
        if (auto* mail = mailbox.find(uid)) mailbox.remove(*mail);
    }
}

// Stricter than `mayDelete`: an unsaved announcement that isn't free to go can be deleted singly,
// but stays here.
void deleteWhatMayGo(Mailbox& mailbox, const std::vector<Mailbox::Mail>& mails) {
    for (auto& mail : mails)
        if (Mailbox::mayBeDeleted(*mail)) mailbox.remove(*mail);
}

void deleteSelected(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Mailbox mailbox(server);
    deleteWhatMayGo(mailbox, mailbox.selectedBy(request));
    reply.set("mailObj", mailbox.overview());

    // Counted after the deletion, so that the reply shows what is left.
    auto* counts = mailbox.counts();
    auto& left = recordAt(*reply.params, "RetObj");
    for (auto& code : CCCommonUtils::splitString(request.text("types"), ",")) {
        auto number = integerOf(code);  // of a tab, less one
        // Codes outside the range are skipped without a refusal. For a code within it, such as
        // "2", the counters of tab 3 are sent under "2" and "2T".
        if (number < MailTab::System || number >= MailTab::Moderator) continue;
        auto counter = Mailbox::counterOf(int(number) + 1);
        left.set(code, counts->integer(counter + "R"));
        left.set(code + "T", counts->integer(counter + "T"));
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("mail.save", [&server](const Dictionary& request, Reply& reply) {
        save(server, Mailbox(server).find(request.text("uid")), true, reply);
    });
    server.on("mail.cancel.save", [&server](const Dictionary& request, Reply& reply) {
        save(server, Mailbox(server).find(request.text("uid")), false, reply);
    });
    server.on("chatMail.save", [&server](const Dictionary& request, Reply& reply) {
        save(server, mailOfEntries(server, request), request.flag("flag"), reply);
    });
    // A group or conversation that doesn't exist is passed over in silence, as there is nothing to
    // mark.
    server.on("chatMail.read", [&server](const Dictionary& request, Reply&) {
        if (auto* mail = mailOfEntries(server, request)) Mailbox::markRead(*mail);
    });
    // A missing mail counts as deleted and brings no refusal; otherwise `mayDelete` has already
    // put the reason into the reply.
    server.on("chatMail.delete", [&server](const Dictionary& request, Reply& reply) {
        auto* mail = mailOfEntries(server, request);
        if (mail && mayDelete(mail, reply)) Mailbox(server).remove(*mail);
    });
    server.on("mail.delete", deleteListed);
    server.on("mail.delete.batch", deleteSelected);
    server.on("mail.delete.all", [&server](const Dictionary&, Reply&) {
        Mailbox mailbox(server);
        deleteWhatMayGo(mailbox, mailbox.all());
    });
});

}  // namespace
