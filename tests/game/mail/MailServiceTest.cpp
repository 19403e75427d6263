/*
 * Checks how mails pass between the game's store and the chat service, which takes them in
 * batches. Mails come in through the fixture's receive() or as pushes, the service sorts them into
 * message or mail batches, and the tests compare the sizes and contents of these. The way back is
 * covered too: deletions that start on the service's side must reach the server and the store. The
 * switches of ChatServiceVantor are static, so a test sets them itself before the step that
 * depends on them.
 */
#include "game/mail/MailService.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"
#include "tests/game/chat/SlowService.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class MailServiceTest : public MailFixture {
protected:
    SlowService service;
};

// The 45 letters are handed over in pages of 20, 20 and 5. The letter that arrives once native
// mail is on follows as a batch of its own.
TEST_F(MailServiceTest, AConversationGoesOverInPagesAndIsReadWhenTheChatCloses) {
    constexpr auto message = R"({"type": 1, "fromUid": "7"})";
    for (int i = 0; i < 45; ++i) sendMail(server, json(message));
    settle();
    auto uid = MailConversations::findConversation("7", MailType::Player)->uid;
    mailService().handleMailMessageForOpen(*MailStore::findMail(uid));
    ChatServiceVantor::enableNativeMail = true;
    receive(message);
    EXPECT_THAT(sizesOf(mailService().mailMsgBatches), ElementsAre(20, 20, 5, 1));

    mailService().updateMailList();
    settle();
    expectCounts({{0, 1}});

    mailService().setOldOpenMailInfo(MailStore::findMail(uid));
    MailRemoval::removeDialogMail(uid, 0);
    // The remembered mail has to be forgotten along with its conversation, or the service would
    // keep hold of one that was removed.
    EXPECT_FALSE(mailService().getOldOpenMailInfo());
}

// The letter of type 1 adds nothing to these batches; each of the two pushes makes a batch of one.
// Contents that come in pieces are joined and take the place of contentsLocal, which serves only
// when there are none.
TEST_F(MailServiceTest, PushedMailsGoToItsListWithWholeContents) {
    mailService().setIsNewMailListEnable(true);
    receive(R"({"type": 1, "fromUid": "7", "contents": "Messages don't"})");
    deliverPush("push.mail", R"({"uid": "a", "type": 2, "contentsLocal": "local"})");
    deliverPush("push.mail", R"({"uid": "b", "type": 2, "contentsLocal": "local", "contentsArr": ["in ", "pieces"]})");
    EXPECT_THAT(sizesOf(mailService().mailDataBatches), ElementsAre(1, 1));
    EXPECT_EQ(mailService().mailDataBatches->array(0)->dictionary(0)->text("contents"), "local");
    EXPECT_EQ(mailService().mailDataBatches->array(1)->dictionary(0)->text("contents"), "in pieces");
}

// The type decides what is named in the request: the partner for a moderator's conversation, the
// type for the help folder, and the uid for the other two. In each case the mail must leave the
// store as well.
TEST_F(MailServiceTest, ItsDeletionsReachTheServer) {
    struct Deletion {
        int tab, type;
        const char *command, *request;
    };
    for (auto& deletion : {Deletion{MailTab::Personal, MailType::Moderator2, "chatMail.delete", R"({"fromUser": "7", "mod": 1})"},
                           {MailTab::Personal, MailType::ChatRoom, "mail.delete", R"({"uids": "m", "num": 1})"},
                           {MailTab::Reports, MailType::ResourceHelpFolder, "chatMail.delete", R"({"type": 21})"},
                           {MailTab::Reports, MailType::Battle, "mail.delete", R"({"uids": "m", "num": 1})"}}) {
        store(fmt::format(R"({{"uid": "m", "type": {}}})", deletion.type));
        sent.clear();
        MailRemoval::deleteMailFromAndroid(deletion.tab, deletion.type, "m", "7");
        settle();
        EXPECT_TRUE(sent.has(deletion.command, deletion.request)) << deletion.type;
        EXPECT_FALSE(MailStore::findMail("m"));
    }
}

TEST_F(MailServiceTest, OnlyTheJavaChatCanFoundRooms) {
    for (bool isJavaChatOn : {false, true}) {
        ChatServiceVantor::enableNativeChat = isJavaChatOn;
        EXPECT_EQ(MailService::getAllianceMember(), isJavaChatOn);
    }
}

}  // namespace
