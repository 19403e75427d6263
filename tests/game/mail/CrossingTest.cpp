/*
 * Lets several mail requests overtake each other and checks that game and server agree once all is
 * answered. A case first puts two letters from Ada on the server and hands them to the game, then
 * fires its requests faster than the delayed server answers. A doorkeeper refuses chosen requests,
 * so that the game has to take back what it had already shown. At the end both sides are written
 * as one line of text in the same form and compared.
 */
#include "game/initdata/InitSteps.h"
#include "game/mail/MailRequests.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"
#include "game/net/NetController.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;

namespace {

/// Ada has written twice, and the player does several things with that before the first is answered.
class MailCrossings : public MailFixture {
protected:
    // These are the steps a case is made of. The last three do not come from the player: Ada
    // writes again, the game is given the server's present overview, or the story waits for the
    // answers.
    enum Request { Read, DeleteFirst, DeleteSecond, DeleteAll, Write, FetchContent, HearFromAda, GetFreshData, AwaitAnswers };

    static constexpr auto ada = "7";
    static constexpr auto letter = R"({"type": 1, "fromUid": "7", "fromName": "Ada", "contents": "Good day"})";

    static MailInfo* talk() { return MailConversations::findConversation(ada, MailType::Player); }

    void begin() {
        // The mails of the case before have to go, or their messages would be counted in this one.
        server.player()->remove("mails");
        for (auto& uid : uids) {
            auto* message = json(letter);
            Mailbox(server).keep(*message);
            // The uid is a reference into the array, so this fills uids in the order of writing,
            // and DeleteFirst means the older letter.
            uid = message->text("uid");
        }
        CCCommonUtils::initMails(Mailbox(server).overview());
    }

    void request(Request what) {
        auto* mail = talk();
        // Every step needs the conversation, even those that do not use it, so a case fails here
        // if the game has dropped it too early.
        ASSERT_TRUE(mail);
        switch (what) {
            case Read: return MailConversations::exitMailDialog(*mail);
            case DeleteFirst: return MailRemoval::removeMailDialog(mail->uid, uids[0]);
            case DeleteSecond: return MailRemoval::removeMailDialog(mail->uid, uids[1]);
            case DeleteAll: return MailRemoval::removeDialogMail(mail->uid, 0);
            case Write: MailRequests::sendMail({.toName = "Ada", .contents = "Hail", .getUnread = true}); return;
            case FetchContent: return MailRequests::readMailFromServer(mail->uid, "1");
            case HearFromAda: sendMail(server, json(letter)); return;
            case GetFreshData: return CCCommonUtils::initMails(Mailbox(server).overview());
            case AwaitAnswers: passUntil([] { return transport().isAtRest(); }); return;
        }
    }

    /// The conversation with its counts, and those of its tab.
    static std::string inGame() {
        auto text = fmt::format("{} of {}", counts().perR, counts().perT);
        auto* mail = talk();
        // An emptied conversation is written like a missing one, because the server's side also
        // stops after the counts when it has none.
        if (!mail || mail->isEmpty()) return text;
        text += fmt::format(", {}: {} of {}:", mail->uid, mail->unreadCount(), mail->totalNum);
        for (auto& message : mail->dialogs) text += " " + message->uid;
        return text;
    }
    std::string onServer() {
        Mailbox mailbox(server);
        auto text = fmt::format("{} of {}", mailbox.counts()->integer("perR"), mailbox.counts()->integer("perT"));
        auto* mail = mailbox.conversationWith(ada, false);
        if (!mail) return text;
        auto messages = recordsIn(*mail->array("chats"));
        text += fmt::format(", {}: {} of {}:", mail->text("uid"), mail->integer("unread"), messages.size());
        // The uids are listed in their order, so messages that are the same but differently sorted
        // also fail the comparison.
        for (auto& message : messages) text += " " + message->text("uid");
        return text;
    }

    std::string uids[2];
};

TEST_F(MailCrossings, GameAndServerHoldTheSameMessagesAfterwards) {
    const struct {
        // In refused the requests are numbered from 0 in the order in which they reach the server.
        // In the first case {0} refuses the reading and lets both deletions through.
        const char* story;
        std::vector<Request> requests;
        std::set<int> refused = {};
    } cases[] = {
        {"an emptied conversation has nothing unread", {Read, DeleteFirst, DeleteSecond}, {0}},
        {"what comes back is as unread as before", {Read, DeleteFirst}, {0, 1}},
        {"a conversation keeps its name while the server has a message", {Read, DeleteFirst, Write, DeleteSecond}},
        {"an older answer does not bring back what is deleted", {Read, FetchContent, DeleteFirst}},
        {"the conversation does not go with a message that is deleted twice",
         {DeleteFirst, DeleteFirst, AwaitAnswers, DeleteFirst}},
        {"a message comes back with its conversation", {DeleteFirst, DeleteAll}, {0, 1}},
        {"what was deleted joins what was written since", {Write, DeleteAll}, {1}},
        {"what is unread again has not been deleted", {DeleteFirst, Write, Read}, {2}},
        {"the tab counts no more unread messages than its conversations", {Read, HearFromAda, Write}},
        {"what is read stays so when older data come", {Read, GetFreshData}},
        {"what could not be read is unread once", {Read, GetFreshData}, {0}},
    };
    for (auto& [story, requests, refused] : cases) {
        int answered = 0;
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            bool isOurs = command.starts_with("mail.") || command.starts_with("chatMail.");
            // The number goes up only for mail requests, since && skips the rest for others. Any
            // other command on the way therefore does not shift the numbers in refused.
            bool isRefused = isOurs && refused.contains(answered++);
            if (isRefused) reply.refuse(Refusal::NotAllowed);
            return !isRefused;
        };
        begin();
        // Half a second of delay against a tenth between requests sends even a fourth one after
        // 0.3 seconds, before the first answer. Only AwaitAnswers breaks this.
        server.delay = 0.5f;
        for (auto what : requests) {
            request(what);
            pass(0.1f);
        }
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }));
        EXPECT_EQ(inGame(), onServer()) << story;
        // The doorkeeper refers to the counter and the set of this turn of the loop, so it must
        // not outlive them.
        server.doorkeeper = nullptr;
    }
}

TEST_F(MailCrossings, AReadNoticeStaysReadWhenOlderDataCome) {
    // The letters from Ada are needed here too, because request() insists on a conversation with
    // her.
    begin();
    auto uid = sendMail(server, json(R"({"type": 2, "title": "Well done", "contents": "All walls stand"})"));
    pass(0.1f);
    server.delay = 0.5f;
    MailStore::markRead(*MailStore::findMail(uid));
    // The overview is fetched while the notice of reading is still delayed, so it may still call
    // the mail unread. The game has to keep its own newer status of 1.
    request(GetFreshData);
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }));
    EXPECT_EQ(MailStore::findMail(uid)->status, 1);
    EXPECT_EQ(counts().sysR, Mailbox(server).counts()->integer("sysR"));
}

}  // namespace
