#include "engine/system/Clock.h"
#include "game/chat/ChatController.h"
#include "game/chat/SentWords.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/MailController.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/NetController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "host/server/Delivery.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Writing.h"

using namespace engine;

namespace {

/// A box in which the player writes something that the server is to have.
struct WritingPlace {
    const char* name;
    const char* command;  // which carries the words
    std::function<void()> open;
    std::vector<std::string_view> buttons = {"Send"};  // which send them, one after the other
};

void openRoom() {
    if (!MailStore::firstMailOfType(MailType::ChatRoom)) {
        mails().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        mails().createChatRoom("Welcome");
        PlayedGame::pass(0.3f);
    }
    openFullView(MailDialogView::create(MailStore::firstMailOfType(MailType::ChatRoom)));
}

const WritingPlace places[] = {
    {"the kingdom's chat", "chat.country", [] { openFullView(ChatView::create(ChatChannel::Country)); }},
    {"the horn", "chat.notice", [] { openFullView(ChatView::create(ChatChannel::Country, "", 1)); }, {"Send", "Confirm"}},
    {"the alliance's chat", "al.msg", [] { openFullView(ChatView::create(ChatChannel::Alliance)); }},
    {"an alliance's board", "al.comment", [] { openFullView(ChatView::create(CommentBoard::list, "al_ravens")); }},
    {"a conversation", "mail.send", [] { MailOpening::openMailDialogViewFirst("Osmund", osmund); }},
    {"a chat room", "chat.room.send", openRoom},
};

/// Whatever happens on the way, what the player has written either reaches the server, once, or stands in its box again.
class TypedWordsTest : public Story {
protected:
    TypedWordsTest() { chat().m_postInterval = 0; }

    void inEachPlace(const std::function<void(const WritingPlace&)>& test) {
        for (auto& place : places) {
            SCOPED_TRACE(place.name);
            m_arrived = 0;
            server.doorkeeper = [&](const std::string& command, Reply&) { return m_arrived += command == place.command, true; };
            place.open();
            settle();
            test(place);
            server.doorkeeper = nullptr;
            shown<InputFieldMultiLine>()->setText("");
            popups().removeAllPopupView();
            settle();
        }
    }
    void send(const WritingPlace& place, std::string_view words) {
        write(words);
        for (auto button : place.buttons) tapText(button);
    }
    static std::string box() { return shown<InputFieldMultiLine>()->getText(); }

    /// Another app is in front for some seconds.
    void lookAway(double seconds) {
        game.applicationDidEnterBackground();
        Clock::shared().step(seconds);
        game.applicationWillEnterForeground();
    }
    static void waitForPeace() {
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
        pass(1);
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
    }
    void expectArrived() {
        waitForPeace();
        EXPECT_EQ(m_arrived, 1);
        EXPECT_EQ(box(), "");
    }
    void expectBack(std::string_view words) {
        waitForPeace();
        if (auto* refusal = front<YesNoDialog>()) refusal->keyPressedBtnClose();
        settle();
        EXPECT_EQ(m_arrived, 0);
        EXPECT_EQ(box(), words);
    }

    int m_arrived = 0;  // how often the server has got them
};

}  // namespace

TEST_F(TypedWordsTest, WithoutALineTheyWaitForOneAlsoWhileHeLooksAway) {
    inEachPlace([&](auto& place) {
        server.isOpen = false;
        server.loseConnection();
        pass(0.2f);
        send(place, "Long thought about");
        lookAway(5);
        pass(1);
        server.isOpen = true;
        expectArrived();
    });
}

TEST_F(TypedWordsTest, TheyComeBackWhenTheLineBreaksBeforeTheyArrive) {
    inEachPlace([&](auto& place) {
        server.delay = 5;
        send(place, "Long thought about");
        server.loseConnection();
        server.delay = 0;
        expectBack("Long thought about");
    });
}

TEST_F(TypedWordsTest, TheyDoNotComeBackWhenOnlyTheAnswerIsLost) {
    inEachPlace([&](auto& place) {
        server.carrier = [](auto&&...) {};
        send(place, "Long thought about");
        server.carrier = nullptr;
        server.loseConnection();
        expectArrived();
    });
}

TEST_F(TypedWordsTest, TheyComeBackFromAServerThatStaysSilent) {
    inEachPlace([&](auto& place) {
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            if (command == place.command) reply.withhold();
            return command != place.command;
        };
        send(place, "Long thought about");
        skip(61);
        hurry(5);
        expectBack("Long thought about");
    });
}

TEST_F(TypedWordsTest, TheyWaitForHimOverNightWithWhatHeHasBegun) {
    inEachPlace([&](auto& place) {
        server.isOpen = false;
        server.loseConnection();
        pass(0.2f);
        send(place, "Long thought about");
        write("And now this");
        restartApp(*this, 8 * 3600);
        server.isOpen = true;
        logIn();
        dismissGreetings();
        place.open();
        expectBack("And now this");
        shown<InputFieldMultiLine>()->setText("");
        fetchState();
        EXPECT_EQ(box(), "Long thought about");
    });
}

TEST_F(TypedWordsTest, TheyWaitForNobodyElseOnTheDevice) {
    chat().draftOf(ChatChannel::Country) = "Long thought about";
    for (auto [lord, words] : {std::pair(newcomer, ""), {rowena, "Long thought about"}}) {
        LogoutCommand::logOutHere();
        settle();
        logInWithoutScene(lord);
        EXPECT_EQ(sentWords().takeBack(WordsBox::ofList(ChatChannel::Country)), words);
    }
}

TEST_F(TypedWordsTest, WhatHeHasBegunMeanwhileComesFirst) {
    inEachPlace([&](auto& place) {
        server.delay = 5;
        send(place, "Long thought about");
        server.loseConnection();
        server.isOpen = false;
        write("And now this");
        server.isOpen = true;
        server.delay = 0;
        expectBack("And now this");
        for (auto button : place.buttons) tapText(button);
        settle();
        EXPECT_EQ(box(), "Long thought about");
    });
}

TEST_F(TypedWordsTest, FreshDataLeaveTheBoxAlone) {
    inEachPlace([&](auto&) {
        write("Long thou");
        fetchState();
        EXPECT_EQ(box(), "Long thou");
    });
}

TEST_F(TypedWordsTest, ARefusalBringsThemBack) {
    inEachPlace([&](auto& place) {
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            if (command == place.command) reply.refuse(Refusal::NotAllowed);
            return command != place.command;
        };
        send(place, "Long thought about");
        expectBack("Long thought about");
        popups().removeAllFlyHints();
    });
}
