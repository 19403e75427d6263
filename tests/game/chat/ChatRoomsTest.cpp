/*
 * Tests chat rooms, which the game keeps as mails: the lines are the dialogs of a mail in
 * MailStore, and the rooms count in the same unread and total numbers as letters. The player's own
 * deeds go as commands to the practice server, and what others do comes in as pushes through
 * deliverPush(). Commands take effect after settle(), so the tests settle before they look.
 */
#include "engine/system/Json.h"
#include "game/chat/OldLines.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/world/commands/MoveCommands.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/chat/ChatFixture.h"
#include "tests/game/chat/SlowService.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ChatRoomsTest : public ChatFixture {
protected:
    ChatRoomsTest() {
        server.changePlayer(rowena);
        // Without other mails, the numbers of unreadAndAll() come from the rooms alone. This must
        // happen before the log-in hands the mails over.
        server.player()->remove("mails");
        logInWithoutScene();
    }

    std::string makeRoom() {
        // Names are parted by commas, the uids by a bar, in the same order.
        chatRooms().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        chatRooms().createChatRoom("Welcome");
        settle();
        // The server gives the id, so it is known only after settling. It is the first in the
        // list, hence the right one only if no room was there before.
        return chatRooms().getChatRoomIdArray()->text(0);
    }
    /// Another member says something.
    void hear(const char* words, const std::string& roomId) {
        // The doubled braces are fmt's way to write single ones. The words go into the JSON as
        // they are, so they must hold no quotation marks.
        deliverPush(
            "push.chat.room.msg",
            fmt::format(R"({{"roomId": "{}", "senderUid": "{}", "body": {{"type": 4, "msg": "{}"}}}})", roomId, osmund, words));
    }
    static Texts linesIn(const std::string& roomId) {
        Texts lines;
        // The room must be held by the game, since findMail() gives null for an unknown one.
        for (auto& line : MailStore::findMail(roomId)->dialogs) lines.push_back(line->contents);
        return lines;
    }
    static std::pair<int, int> unreadAndAll() {
        auto& counts = state().mailCountObj;
        // Unread first, then all: (1, 1) is one room with news in it.
        return {counts.perR, counts.perT};
    }
};

TEST_F(ChatRoomsTest, ARoomIsMadeFilledRenamedAndLeft) {
    auto id = makeRoom();
    ChatRooms::inviteChatRoomMembers(listOf({boxed(osric)}), id);
    ChatRooms::kickChatRoomMembers(listOf({boxed(edda)}), id);
    ChatRooms::modifyChatRoomName("War council", id);
    ChatRooms::sendChatRoomMsg("At dawn", id);
    ChatRooms::quitChatRoom(id);
    // Sent after leaving, so it must be missing from the lines below.
    ChatRooms::sendChatRoomMsg("Too late", id);
    settle();
    EXPECT_THAT(linesIn(id), ElementsAre("You invited Osmund, Edda to the room.", "Welcome", "You invited Osric to the room.",
                                         "You removed Edda from the room.", R"(You renamed the room to "War council".)",
                                         "At dawn", "You left the room."));
    // The two fields differ: oldName keeps the name of the room, while title follows its last
    // line.
    EXPECT_EQ(MailStore::findMail(id)->oldName, "War council");
    EXPECT_EQ(MailStore::findMail(id)->title, "You left the room.");
    EXPECT_EQ(unreadAndAll(), std::pair(0, 1)) << "her own words and deeds are no news to her";

    hear("Well met", id);
    EXPECT_EQ(unreadAndAll(), std::pair(1, 1));
    ChatRooms::removeChatRoomDialog(id, 0);
    EXPECT_FALSE(MailStore::findMail(id));
    EXPECT_EQ(unreadAndAll(), std::pair(0, 0));
}

TEST_F(ChatRoomsTest, ARoomFirstMetInAReplyKeepsItsMessagesInOrder) {
    auto id = makeRoom();
    for (int i = 3; i <= 30; ++i) ChatRooms::sendChatRoomMsg(std::to_string(i), id);
    settle();
    // The game forgets the room while the server keeps it, as if the player were new on this
    // device.
    state().mailList.clear();
    state().mailCountObj = {};

    ChatRooms::initChatRoomList();
    settle();
    EXPECT_THAT(linesIn(id), ElementsAre("30"));
    ChatRooms::getChatRoomMsgRecord(id);
    settle();
    EXPECT_TRUE(sent.has("chat.room.msg", R"({"seqId": "10", "count": 20})"));
    chat().getNewMsg("");
    settle();
    auto lines = linesIn(id);
    ASSERT_EQ(lines.size(), 21u);
    for (size_t i = 0; i < lines.size(); ++i) EXPECT_EQ(lines[i], std::to_string(i + 10));
    EXPECT_EQ(MailStore::findMail(id)->title, "30");
    EXPECT_EQ(MailStore::findMail(id)->oldName, "Council");
    EXPECT_EQ(unreadAndAll(), std::pair(0, 1));

    sent.clear();
    ChatRooms::getChatRoomMsgRecord(id);
    settle();
    EXPECT_THAT(sent.names(), IsEmpty()) << "its first page is full";
}

TEST_F(ChatRoomsTest, ReadingAllMailsReadsTheRoomsToo) {
    auto id = makeRoom();
    hear("Well met", id);
    ASSERT_EQ(unreadAndAll(), std::pair(1, 1));
    deliver(new MailReadAllCommand);
    EXPECT_EQ(unreadAndAll(), std::pair(0, 1));
    EXPECT_EQ(MailStore::findMail(id)->unread, 0);
}

TEST_F(ChatRoomsTest, OnlyTheNewestLinesAreHeld) {
    auto* line = json(fmt::format(R"({{"roomId": "r", "senderUid": "{}", "body": {{"type": 4, "msg": "Hi"}}}})", osmund));
    // Runs once more than mostHeld. The oldest line has to go, yet the unread number counts it
    // too. The line has no seqId, so the repeats are not taken for one and the same.
    for (size_t i = 0; i <= OldLines::mostHeld; ++i) chatRooms().addLine(line, ChatRooms::Arrival::Push);
    EXPECT_EQ(linesIn("r").size(), OldLines::mostHeld);
    EXPECT_EQ(MailStore::findMail("r")->unread, int(OldLines::mostHeld) + 1);
}

TEST_F(ChatRoomsTest, WhatOthersDoIsWorded) {
    // The uid 100000417 is the player himself and becomes "you". A type may come as a number or as
    // text, an entry that is no record is passed over, and an unknown type or an empty body gives
    // no words.
    for (auto [body, words] :
         {std::pair{R"("type": 1, "msg": [{"uid": "7", "name": "Ivo"}, {"uid": "100000417", "name": "R"}])",
                    "Ivo invited You to the room."},
          {R"("type": "2", "msg": [{"uid": "100000417", "name": "R"}])", "Ivo removed you from the room."},
          {R"("type": 2, "msg": ["noise", {"uid": "8", "name": "Maud"}])", "Ivo removed Maud from the room."},
          {R"("type": 9, "msg": "?")", ""},
          {"", ""}}) {
        auto json = fmt::format(R"({{"senderUid": "7", "senderName": "Ivo", "body": {{{}}}}})", body);
        EXPECT_EQ(RoomMessage(ChatRooms::parseChatRoomJsonMsg(json)).contents(), words);
    }
    // Broken JSON yields an empty record, not null, so the result can be used without a check.
    EXPECT_TRUE(ChatRooms::parseChatRoomJsonMsg("{broken")->empty());
}

TEST_F(ChatRoomsTest, PushesReachTheJavaChatUnlessBlockedOrSwitchedOff) {
    SlowService service;
    constexpr auto said = R"({"roomId": "r", "senderUid": "7", "vipEndTime": "1798000001", "body": {"type": 4, "msg": "Hi"}})";
    ChatServiceVantor::enableNativeMail = true;
    // Being invited makes the game ask for the members of the room, and that command needs an
    // answer.
    answerWith("chat.room.members", "{}");
    deliverPush("push.chat.room.msg", R"({"roomId": "r", "body": {"type": 1, "msg": [{"uid": "100000417"}]}})");
    EXPECT_TRUE(sent.has("chat.room.members", R"({"id": "r"})"));
    deliverPush("push.chat.room.msg", said);
    EXPECT_EQ(MailStore::findMail("r")->dialogs.back()->vipEndTime, 1798000001);
    // The push names no time of its own, so the moment of its arrival is taken, give or take two
    // seconds.
    EXPECT_NEAR(MailStore::findMail("r")->createTime, unixTime(), 2);

    chatRooms().setChatRoomEnable(false);
    deliverPush("push.chat.room.msg", said);
    // Switched on again, so that the next push is held back by the blocked sender alone.
    chatRooms().setChatRoomEnable(true);
    state().chatShieldInfo.addToList(recordOf({{"other", "7"}}));
    deliverPush("push.chat.room.msg", said);
    EXPECT_EQ(posted.count(News::mailsChanged), 0);
    // Of four pushes, the invitation and the first "Hi" wait for the Java chat, one in each batch.
    // The third came while rooms were off, the fourth from a blocked player.
    EXPECT_THAT(takeSizes(mailService().mailMsgBatches), ElementsAre(1, 1));
}

TEST_F(ChatRoomsTest, ARoomWithoutNewsIsKnownAfterTheLogInToo) {
    auto id = makeRoom();
    // Tells the server the last line already held, so that it has nothing newer to send. The room
    // must be listed all the same, and once.
    chat().getNewMsg(fmt::format("{}|{}", id, MailStore::findMail(id)->dialogs.back()->seqId));
    settle();
    ASSERT_EQ(chatRooms().getChatRoomIdArray()->size(), 1u);
    EXPECT_EQ(chatRooms().getChatRoomIdArray()->text(0), id);
}

TEST_F(ChatRoomsTest, ARoomThatOneLordRemovesStaysForTheOthersOfTheDevice) {
    server.changePlayer(newcomer);
    server.logInData();  // he has played before
    server.changePlayer(rowena);
    chatRooms().setChatRoomInfo("Council", "Osmund, Lord900", fmt::format("{}|{}", osmund, newcomer));
    chatRooms().createChatRoom("Welcome");
    settle();
    auto id = chatRooms().getChatRoomIdArray()->text(0);
    ChatRooms::removeSlectChatRoom(id);
    // The other lord comes first, so that Rowena's removal also has to outlast a session that is
    // not hers.
    for (auto [lord, isThere] : {std::pair(newcomer, true), {rowena, false}}) {
        LogoutCommand::logOutHere();
        settle();
        logInWithoutScene(lord);
        ChatRooms::initChatRoomList();
        settle();
        EXPECT_EQ(MailStore::findMail(id) != nullptr, isThere) << lord;
    }
}

TEST_F(ChatRoomsTest, ARoomThatIsDeletedWithOtherMailsStaysAway) {
    auto id = makeRoom();
    mailSelection().addToOpMails(id, MailTab::Personal);
    mailSelection().removeAllOpMails();
    settle();
    ASSERT_FALSE(MailStore::findMail(id));
    // Fetching the list anew is what could bring the room back.
    ChatRooms::initChatRoomList();
    settle();
    EXPECT_FALSE(MailStore::findMail(id));
}

TEST_F(ChatRoomsTest, TheRoomsToLeaveAreThoseThatThePlayerIsIn) {
    auto id = makeRoom();
    // Lets somebody be invited to a room or removed from it by the player with the uid 7.
    auto befall = [&](std::string_view roomId, int kind, std::string_view uid) {
        deliverPush("push.chat.room.msg",
                    fmt::format(R"({{"roomId": "{}", "senderUid": "7", "body": {{"type": {}, "msg": [{{"uid": "{}"}}]}}}})",
                                roomId, kind, uid));
    };
    befall("other", RoomMessage::Invited, rowena);
    befall("third", RoomMessage::Invited, rowena);
    befall("third", RoomMessage::Removed, rowena);
    // Edda's removal does not concern the player, who stays in this room. With "third" left again,
    // his own room and "other" remain, in that order.
    befall(id, RoomMessage::Removed, edda);
    answerWith("chat.room.member.quitmult", "{}");
    chatRooms().quitAllChatRoom();
    settle();
    EXPECT_TRUE(sent.has("chat.room.member.quitmult", fmt::format(R"({{"roomids": ["{}", "other"]}})", id)));
}

TEST_F(ChatRoomsTest, WhoMovesToAnotherKingdomIsInNoRoomThere) {
    auto id = makeRoom();
    server.on("cross.world.mv", [](const Dictionary&, Reply& reply) {
        reply.params = json(R"({"uid": "7", "serverInfo": {"ip": "far", "zone": "ZEM2", "port": 9934}})");
    });
    (new WorldCrossCityMoveCommand(8, "item", 2))->sendAndRelease();
    pass(1);
    // Looks at the server's side, because the question is whether the others still see her as a
    // member.
    auto* members = server.world("chat").dictionary("rooms")->dictionary(id)->dictionary("members");
    EXPECT_TRUE(members->has(osmund));
    EXPECT_FALSE(members->has(rowena));
}

TEST_F(ChatRoomsTest, AllRoomsAreLeftOnlyWhenTheServerAgrees) {
    auto id = makeRoom();
    auto line = PoorLine::refusing(server, "chat.room.member.quitmult", Refusal::NotYet);
    chatRooms().quitAllChatRoom();
    settle();
    // Refused, so the room must still be listed. Otherwise the player could not try again, as he
    // does after heal().
    EXPECT_EQ(chatRooms().getChatRoomIdArray()->size(), 1u);

    line.heal();
    chatRooms().quitAllChatRoom();
    settle();
    EXPECT_TRUE(chatRooms().getChatRoomIdArray()->empty());
    // Leaving takes the room off the list but keeps its mail, with a last line that tells of it.
    EXPECT_EQ(linesIn(id).back(), "You left the room.");
}

}  // namespace
