#include "engine/system/HttpClient.h"
#include "engine/system/KeyValueStore.h"
#include "game/base/Settings.h"
#include "game/chat/ChatController.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/models/State.h"
#include "host/server/WebServer.h"
#include "tests/game/chat/SlowService.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class MailServiceTest : public MailFixture {
protected:
    ~MailServiceTest() override { Settings::shared().translationAddress.clear(); }

    SlowService service;

    static std::vector<size_t> sizesOf(const Dictionary* pages) {
        std::vector<size_t> sizes;
        for (size_t index = 0; index < pages->size(); ++index) sizes.push_back(pages->array(index)->size());
        return sizes;
    }
    std::string summaryOf(GetNewMsgCommand* command) {
        CCSafeObject<GetNewMsgCommand> kept = command;
        deliver(command);
        return kept->summary();
    }
    std::string say(std::string_view words) {
        return receive(fmt::format(R"({{"type": 1, "fromUid": "7", "contents": "{}"}})", words));
    }
};

TEST_F(MailServiceTest, AConversationGoesOverInPagesAndIsReadWhenTheChatCloses) {
    for (int i = 0; i < 45; ++i) sendMail(server, json(R"({"type": 1, "fromUid": "7"})"));
    settle();
    auto uid = mails().findConversation("7", MailType::Player)->uid;
    mails().handleMailMessageForOpen(*mails().findMail(uid));
    ChatServiceVantor::enableNativeMail = true;
    say("One more");
    EXPECT_THAT(sizesOf(mails().mailMsgBatches), ElementsAre(20, 20, 5, 1));

    mails().updateMailList();
    settle();
    expectCounts({{0, 1}});

    mails().setOldOpenMailInfo(mails().findMail(uid));
    mails().removeDialogMail(uid, 0);
    EXPECT_FALSE(mails().getOldOpenMailInfo());
}

TEST_F(MailServiceTest, PushedMailsGoToItsListWithWholeContents) {
    mails().setIsNewMailListEnable(true);
    say("Messages don't");
    deliverPush("push.mail", R"({"uid": "a", "type": 2, "contentsLocal": "local"})");
    deliverPush("push.mail", R"({"uid": "b", "type": 2, "contentsLocal": "local", "contentsArr": ["in ", "pieces"]})");
    EXPECT_THAT(sizesOf(mails().mailDataBatches), ElementsAre(1, 1));
    EXPECT_EQ(mails().mailDataBatches->array(0)->dictionary(0)->text("contents"), "local");
    EXPECT_EQ(mails().mailDataBatches->array(1)->dictionary(0)->text("contents"), "in pieces");
}

TEST_F(MailServiceTest, NewMessagesAreSortedAndSummedUp) {
    constexpr auto reply = R"({"rooms": [
        {"type": 0, "id": "k1", "firstSeqId": "1", "lastSeqId": "9", "msg": [{"seqId": 9, "msg": "new"}, {"seqId": 8, "msg": "old"}]},
        {"type": 3, "id": "r1", "members": [{"uid": "7"}], "msg": [{"seqId": 1}]},
        {"type": 2, "msg": [{"type": 1, "fromUid": "7", "chats": [{"uid": "a", "type": 1, "createTime": 8000},
            {"uid": "b", "type": 1, "createTime": 6000}, {"uid": "c", "type": 24, "createTime": 7000}]}]},
        {"type": 4, "msg": [{"type": 21, "createTime": 4000}, {"type": 23, "createTime": 2000}, {"type": 23, "createTime": 1000}]},
        {"type": 4, "msg": [{"type": 5, "createTime": 3000}, {"type": 21, "createTime": 1000}]}]})";
    answerWith("chat.get.new", reply);
    answerWith("chat.get.new.mails", reply);
    player().gmFlag = 2;
    mails().setIsNewMailListEnable(true);
    chat().m_countryMsgs.clear();
    chat().m_lastCountryMsg = {};

    posted.clear();
    EXPECT_EQ(summaryOf(new GetNewMsgCommand("k1|8,broken")), "0|k1|1|9,3|r1|-1|-1");
    EXPECT_GT(posted.count("mailListChange"), 0) << "the open mailbox shows the room's line";
    EXPECT_EQ(chat().m_countryMsgs.front().msg, "old");
    EXPECT_EQ(chat().m_lastCountryMsg.msg, "new");
    EXPECT_EQ(mails().getChatRoomIdArray()->text(0), "r1");
    EXPECT_TRUE(mails().mailDataBatches->empty());

    EXPECT_EQ(summaryOf(new GetNewMailMsgCommand("", "5")),
              "0|k1|1|9,3|r1|-1|-1,2|7|6|-1|7@mod|7|-1,4|mod|1|-1,4|resourcehelp|4|-1,4|resource|3|-1");
    EXPECT_THAT(sizesOf(mails().mailMsgBatches), ElementsAre(2, 1));
    EXPECT_THAT(sizesOf(mails().mailDataBatches), ElementsAre(3, 2));
    EXPECT_EQ(mails().getChatRoomIdArray()->size(), 1u);
}

TEST_F(MailServiceTest, ItsDeletionsReachTheServer) {
    struct Case {
        int channel, type;
        const char *command, *params;
    };
    for (auto [channel, type, command, params] : {Case{0, 24, "chatMail.delete", R"({"fromUser": "7", "mod": 1})"},
                                                  {0, 31, "mail.delete", R"({"uids": "m", "num": 1})"},
                                                  {1, 21, "chatMail.delete", R"({"type": 21})"},
                                                  {1, 4, "mail.delete", R"({"uids": "m", "num": 1})"}}) {
        store(fmt::format(R"({{"uid": "m", "type": {}}})", type));
        sent.clear();
        mails().deleteMailFromAndroid(channel, type, "m", "7");
        settle();
        EXPECT_TRUE(sent.has(command, params)) << type;
        EXPECT_FALSE(mails().findMail("m"));
    }
}

TEST_F(MailServiceTest, TheServerTranslatesWhatOthersWrote) {
    auto uid = say("Hallo");
    mails().sendMail({.toName = "Osmund", .contents = "Mine"});
    settle();
    state().isTranslationOn = true;
    auto [messageUids, mailUids] = mails().initTranslateMails();
    EXPECT_EQ(messageUids, uid);
    EXPECT_EQ(mails().initTranslateMails().messageUids, "");
    deliver(new MailDialogTranslateCommand(messageUids, "gone," + mailUids));
    EXPECT_EQ(mails().findMail(uid)->dialogs[0]->originalLang, "en");
}

TEST_F(MailServiceTest, WebTranslationsGoOnAfterAFailureAndADeletion) {
    WebServer service([](const std::string& request) {
        if (!request.ends_with("q=Hallo%20Freund")) return WebServer::page("500 Broken", "");
        return WebServer::page("200 OK", R"([[["Hello","Hallo"],["friend","Freund"]],,"de",,,,0.9])");
    });
    Settings::shared().translationAddress = service.url;
    auto first = say("Kaputt"), second = say("Hallo Freund");
    for (auto& uid : {first, std::string("deleted"), second}) mails().m_dialogTranslateQueue.add(uid);
    mails().localTranslate();
    auto& lines = mails().findMail(first)->dialogs;
    ASSERT_TRUE(passUntil([&] {
        HttpClient::shared().finishRequests();
        return !lines[1]->translationMsg.empty();
    }));
    EXPECT_EQ(lines[0]->translationMsg, "");
    EXPECT_EQ(lines[1]->translationMsg, "Hello friend");
    EXPECT_EQ(lines[1]->originalLang, "de");
}

TEST_F(MailServiceTest, OnlyTheJavaChatCanFoundRooms) {
    for (bool isJavaChatOn : {false, true}) {
        ChatServiceVantor::enableNativeChat = isJavaChatOn;
        EXPECT_EQ(MailService::getAllianceMember(), isJavaChatOn);
    }
}

TEST_F(MailServiceTest, AConfirmedAddressIsRemembered) {
    KeyValueStore::shared().set("email_Confirm", 0);
    deliverPush("push.bs");
    EXPECT_EQ(KeyValueStore::shared().integer("email_Confirm"), 1);
    EXPECT_EQ(posted.count("UserBindOK"), 1);
}

}  // namespace
