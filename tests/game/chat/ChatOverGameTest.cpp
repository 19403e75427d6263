/*
 * Plays the game while the screens of the chat service lie over it and the game is paused. Calls
 * from Java go in through callNative() or service.leaveFor(), pushes and mails come from the
 * practice server, and the tests compare what reaches the service with what the game sends. The
 * fixture begins in the city with the chat open and an empty journal. The last tests take the
 * service away and let the game show chat and letters itself.
 */
#include "engine/scene/Director.h"
#include "game/app/GameController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/GameHost.h"
#include "game/chat/window/ChatView.h"
#include "game/hud/UIComponent.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailService.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/NetController.h"
#include "game/texts/Login.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Letters.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/ServiceFixture.h"
#include "tests/game/chat/Talk.h"
#include "tests/game/ui/Reading.h"

using namespace chatservice;
using namespace engine;
using namespace testing;
using java::callNative;

namespace {

// In seconds. Long enough that a player who merely looks away is logged out, as the end of the
// first test proves.
constexpr double elevenMinutes = 660;

/// The player is in the service's screens, and the game behind them in the background.
class ChatOverGameTest : public ServiceFixture {
protected:
    // The order matters: the city must be there and its greetings gone before the chat is laid
    // over it.
    ChatOverGameTest() {
        logIn();
        dismissGreetings();
        openChat();
    }

    void openChat(int channel = ServiceChannel::Country) {
        Bridge::showChatActivityFromGame(channel);
        settle();
        EXPECT_TRUE(service.isOpen && state().isPause);
        // Tests count what is sent after the chat has opened, so anything needed from before must
        // be read before this call.
        sent.clear();
    }
    static void write(const char* text) { callNative(GAME_HOST(sendChatMessage), text, ServiceChannel::Country, 42); }
    static Texts wordsOf(const ChatService::Channel& channel) {
        Texts words;
        for (auto& message : channel.messages) words.push_back(message.msg);
        return words;
    }
};

TEST_F(ChatOverGameTest, HoweverLongHeChatsThePlayerStaysInTheGame) {
    // The service may report its closing before or after the player is back in the game, and
    // neither order may log him out.
    for (bool reportsBeforeReturn : {false, true}) {
        service.reportsBeforeReturn = reportsBeforeReturn;
        // The constructor has opened the chat for the first round. Opening it again for the second
        // also empties the journal, so the rounds are judged apart.
        if (!service.isOpen) openChat();
        skip(elevenMinutes);
        service.close();
        settle();
        EXPECT_FALSE(state().isPause);
        EXPECT_TRUE(isInCity()) << reportsBeforeReturn;
        EXPECT_THAT(sent.names(), AllOf(Contains("login.init"), Not(Contains("logout")))) << "the data are fetched";
    }
    Bridge::showMemberSelectorFromGame();
    settle();
    skip(elevenMinutes);
    service.close();
    settle();
    EXPECT_TRUE(isInCity()) << "nor does the choice of a room's members take him away";

    // The counter-test: the same eleven minutes without the chat do end in a log-out, so the time
    // above was long enough to matter.
    lookAway(*this, elevenMinutes);
    settle();
    EXPECT_TRUE(sent.has("logout")) << "a pause is still one";
}

// Both messages are written while the line is cut and must outlive the end of the app. They go out
// after the first log-in and must not go out again after the next restart.
TEST_F(ChatOverGameTest, WhatHeWritesWithoutALineGoesOutThoughThePhoneEndsTheGame) {
    cutLine(server);
    pass(0.5f);
    write("Who is awake?");
    callNative(GAME_HOST(sendMailMsg), "Osmund", "", "Any news?", "", "", false, 0, "43", osmund);
    pass(0.1f);
    loseApp(*this, 60);
    server.isOpen = true;
    for (int times = 0; times < 2; ++times) {
        sent.clear();
        logIn();
        dismissGreetings();
        // Counting has to wait until nothing is under way any more, or a late second sending would
        // be missed.
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 20));
        // The comparison yields 1 in the first round and 0 in the second, which is the number of
        // sendings expected.
        EXPECT_EQ(sent.count("chat.country"), times == 0);
        EXPECT_EQ(sent.count("mail.send"), times == 0);
        restartApp(*this, 60);
    }
}

TEST_F(ChatOverGameTest, WhatHasLostItsMomentIsNotSaidByItself) {
    // One reason is enough in each round: an hour away in the same kingdom, or just a minute away
    // but in another kingdom.
    for (auto [secondsAway, kingdom] : {std::pair(3600, 1), {60, 2}}) {
        cutLine(server);
        pass(0.5f);
        write("Who is awake?");
        callNative(GAME_HOST(sendHornMessage), "Hear me", true, 42);
        pass(0.1f);
        loseApp(*this, secondsAway);
        userOf(server).set("serverId", kingdom);
        server.isOpen = true;
        sent.clear();
        logIn();
        // The player must be told that his lines were dropped. The whole scene is searched, before
        // the greetings are dismissed.
        EXPECT_TRUE(passUntil([] {
            auto texts = textsOn(Director::shared().getRunningScene());
            return std::ranges::count(texts, textFor(Text::chatLinesWereNotSent)) > 0;
        }));
        dismissGreetings();
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 20));
        EXPECT_EQ(sent.count("chat.country") + sent.count("chat.notice"), 0) << kingdom;
        // The next round needs the open chat that the constructor gave the first one.
        openChat();
    }
}

TEST_F(ChatOverGameTest, WhatOthersSayIsReadAtOnce) {
    sendMail(server, json(R"({"type": 1, "fromUser": "7", "fromName": "Ann", "contents": "Are you there?"})"));
    settle();
    EXPECT_THAT(wordsOf(service.conversations["7"]), ElementsAre("Are you there?"));

    callNative(GAME_HOST(createChatRoom), "Osmund", osmund, "Council", "Welcome");
    settle();
    auto room = chatRooms().getChatRoomIdArray()->text(0);
    callNative(GAME_HOST(sendChatRoomMsg), room, "At dawn", "42");
    settle();
    // Contains, not ElementsAre, because the room also holds the lines from its making.
    EXPECT_THAT(wordsOf(service.conversations[room]), Contains("At dawn"));
}

TEST_F(ChatOverGameTest, ARoomThatIsDeletedThereStaysAwayUntilItsNextLine) {
    // After this the game has to act on a room that it no longer holds in memory, though the
    // service still shows it.
    auto startAnew = [this] {  // the service keeps the rooms, the game does not
        service.close();
        settle();
        restartApp(*this, 60);
        logIn();
        dismissGreetings();
        openChat();
    };
    auto deleteIt = [](std::string room) { callNative(GAME_HOST(deleteSingleMail), 0, MailType::ChatRoom, room, ""); };
    auto deleteMarked = [](std::string room) { callNative(GAME_HOST(deleteMutiMail), room, std::to_string(MailType::ChatRoom)); };
    using Deletion = void (*)(std::string);
    // Two ways to delete, each with a room that the game holds and with one that it does not, make
    // four rounds.
    for (auto [deleteRoom, isHeldByGame] :
         {std::pair<Deletion, bool>(deleteIt, true), {deleteIt, false}, {deleteMarked, true}, {deleteMarked, false}}) {
        callNative(GAME_HOST(createChatRoom), "Osmund", osmund, "Council", "Welcome");
        settle();
        auto* rooms = chatRooms().getChatRoomIdArray();
        // Takes the newest room, since the rooms of earlier rounds have come back with their last
        // line and stand before it.
        auto room = rooms->text(rooms->size() - 1);
        if (!isHeldByGame) startAnew();
        // The service has dropped its own copy by the time the game hears of the deletion.
        service.conversations.erase(room);
        deleteRoom(room);
        settle();
        service.close();
        // Gives the game three seconds in which a room that was not really deleted could return.
        hurry(3);
        EXPECT_FALSE(MailStore::findMail(room));
        openChat();
        callNative(GAME_HOST(sendChatRoomMsg), room, "At dawn", "42");
        settle();
        EXPECT_TRUE(MailStore::findMail(room));
    }
}

TEST_F(ChatOverGameTest, ChoosingTheMembersOfARoomIsLikeChatting) {
    service.close();
    settle();
    Bridge::showMemberSelectorFromGame();
    settle();
    EXPECT_TRUE(service.isOpen && state().isPause);
    callNative(GAME_HOST(getMultiUserInfo), osmund);
    settle();
    EXPECT_EQ(service.users[osmund].userName, "Osmund");

    // The same account has logged in elsewhere. The service must close, because the pop-up that
    // says so belongs to the game beneath.
    server.push("user.same");
    settle();
    EXPECT_FALSE(service.isOpen);
    EXPECT_TRUE(front());
}

TEST_F(ChatOverGameTest, ALineThatBreaksIsMadeAnewForTheChat) {
    // Waits up to 20 seconds, since a line said during the break arrives only after the game has
    // connected again.
    auto isRead = [&](const char* text) {
        return passUntil([&] { return std::ranges::count(wordsOf(service.country), text) > 0; }, 20);
    };
    server.loseConnection();
    settle();
    say(server, ChatChannel::Country, osmund, "Who is awake?");
    EXPECT_TRUE(isRead("Who is awake?"));
    server.loseConnection();
    settle();
    say(server, ChatChannel::Country, edda, "So am I");
    // Written straight after Edda's line, without settling, so that his own words and hers both
    // meet the new connection.
    write("Good");
    for (auto* text : {"Good", "So am I"}) EXPECT_TRUE(isRead(text)) << text;
    EXPECT_TRUE(service.isOpen);
}

TEST_F(ChatOverGameTest, AnOpenConversationShowsWhatCameWhileTheLineWasBroken) {
    auto send = [&](const char* text) {
        sendMail(server, recordOf({{"type", 1}, {"fromUser", "7"}, {"fromName", "Ann"}, {"contents", text}}));
        settle();
    };
    send("Are you there?");
    service.leaveFor("sendMail", "7", "Ann");
    settle();
    server.loseConnection();
    settle();
    send("Hello?");
    // Comparing the whole list checks the order too, and that the first message is not shown twice
    // after the new log-in.
    EXPECT_TRUE(passUntil([&] { return wordsOf(service.conversations["7"]) == Texts{"Are you there?", "Hello?"}; }, 20));
}

TEST_F(ChatOverGameTest, WhatWasWrittenWithoutANetworkIsSentLater) {
    // The network goes first, so that the lost connection cannot be replaced at once.
    server.hasNetwork = false;
    server.loseConnection();
    write("Hold the gate");
    hurry(60);
    EXPECT_TRUE(service.isOpen) << "nothing has called him away";
    service.close();
    pass(0.1f);
    server.hasNetwork = true;
    EXPECT_TRUE(passUntil([&] { return sent.has("chat.country", R"({"msg": "Hold the gate"})"); }, 40));
    // The journal has not been emptied since the chat was opened, so this also covers the minute
    // without a network: one line written, one sent.
    EXPECT_EQ(sent.count("chat.country"), 1);
}

TEST_F(ChatOverGameTest, ALogOutClosesTheChatAndNothingIsSaidAsTheNextLord) {
    LogoutCommand::logOutHere();
    settle();
    EXPECT_FALSE(service.isOpen);
    EXPECT_FALSE(state().isPause);

    // From here on the service still hands over a line, a horn message, a mail and a jump to a
    // place, though nobody is logged in. None of them may wait for the next lord, and the jump may
    // not lead away from the gate.
    sent.clear();
    write("Still me");
    callNative(GAME_HOST(sendHornMessage), "Hear me", true, 42);
    callNative(GAME_HOST(sendMailMsg), "Ann", "", "It is me", "", "", false, 0, "42", "7");
    service.leaveFor("gotoCoordinate", "100", "200");
    settle();
    EXPECT_TRUE(isInScene(SceneController::Loading));

    logIn(newcomer);
    hurry(3);
    for (auto* command : {"chat.country", "chat.notice", "mail.send"}) EXPECT_EQ(sent.count(command), 0) << command;
    EXPECT_TRUE(isInCity());
}

TEST_F(ChatOverGameTest, WhoIsLoggedInElsewhereReadsSoInTheGame) {
    server.push("user.same");
    settle();
    EXPECT_FALSE(service.isOpen);
    EXPECT_FALSE(transport().isConnected());
    EXPECT_TRUE(front());
}

TEST_F(ChatOverGameTest, WhoseAccountIsClosedReadsSoInTheGame) {
    // The lost connection makes the game log in again, and it is this second log-in that is
    // refused.
    refuse("login", "4");
    server.loseConnection();
    hurry(10);
    EXPECT_FALSE(service.isOpen);
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::accountIsClosed)));
}

TEST_F(ChatOverGameTest, AMailThatOnlyTheServiceStillHasIsSaidToBeGone) {
    // The game has no mail with this id, so it shows a pop-up with the explanation instead of the
    // letter.
    service.leaveFor("showMailPopup", "burnt", "", "", true);
    settle();
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::mailIsGone)));
}

TEST_F(ChatOverGameTest, OnlyWhoIsAwayIsNotedAndReadsNothingOfIt) {
    constexpr int away = 987;
    std::map<int, std::string> planned;
    // Replaces the device's side of the notices: planned holds those that are due, by their id,
    // and a cancelled one leaves it.
    java::Class device("org/jor/Qo/Jni");
    device.method("pushNotification", [&](int id, int, std::string body, std::string, std::string) { planned[id] = body; });
    device.method("cancelNotification", [&](int id) { planned.erase(id); });
    // Moving between the game and the chat is not being away, so no notice may be planned by it.
    service.close();
    openChat();
    EXPECT_FALSE(planned.contains(away));
    service.close();
    game.applicationDidEnterBackground();
    ASSERT_TRUE(planned.contains(away));
    // The notice exists, but its text is empty.
    EXPECT_EQ(planned[away], "");
    loseApp(*this, 20);
    EXPECT_FALSE(planned.contains(away)) << "he has opened the game anew";
}

TEST_F(ChatOverGameTest, NoticesEndWithTheNextLord) {
    constexpr int allNotices = -1;
    int ended = 0;
    java::Class device("org/jor/Qo/Jni");
    device.method("cancelNotification", [&](int id) { ended += id == allNotices; });
    // The count runs on over both rounds. Rowena coming back cancels nothing, while another lord
    // causes exactly one call with the id -1.
    for (auto [lord, count] : {std::pair(rowena, 0), {newcomer, 1}}) {
        LogoutCommand::logOutHere();
        settle();
        logInWithoutScene(lord);
        EXPECT_EQ(ended, count) << lord;
    }
}

/// The server leaves chat and mail to a service that this app doesn't have.
struct ChatWithoutServiceTest : Story {
    // Starts with nobody logged in, because the change to the log-in data has to be in place
    // before logIn() asks for them.
    ChatWithoutServiceTest() : Story(nobody) {
        server.onLogIn([](PracticeServer& server, Dictionary& data) {
            giveChatToService(server, data);
            data.dictionary("dataConfig")->dictionary("chat_switch")->set("k3", "1");  // the list of mails, too
        });
        logIn();
        dismissGreetings();
    }
};

TEST_F(ChatWithoutServiceTest, TheGameShowsChatAndLettersItself) {
    tap({320, 116});  // the chat bar
    settle();
    EXPECT_TRUE(front<ChatView>());
    MailOpening::openMailDialogViewFirst("Ann", "7");
    settle();
    EXPECT_TRUE(front<MailDialogView>());
}

TEST_F(ChatWithoutServiceTest, MarkedMailsLeaveTheGamesOwnMailbox) {
    answerWith("mail.delete.batch", "{}");
    // Copied before the deletion, since the mail itself is gone when it is looked up again. The
    // mailbox must hold a battle report for this.
    auto uid = MailStore::firstMailOfType(MailType::Battle)->uid;
    mailSelection().addToOpMails(uid, MailTab::Reports);
    mailSelection().removeAllOpMails();
    settle();
    EXPECT_FALSE(MailStore::findMail(uid));
}

}  // namespace
