#include "engine/widgets/EditBox.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/chat/ChatController.h"
#include "game/chat/SentWords.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/MailController.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/NetController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/navigation/AddFavorite.h"
#include "host/server/Delivery.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

/// A box in which the player writes something that the server is to have.
struct WritingPlace {
    const char* name;
    const char* command;  // which carries the words
    std::function<void()> open;
    std::vector<const char*> buttons = {"Send"};  // which send them, one after the other
    // Of a form: it keeps the words until the server has agreed, and closes then.
    const char* consent = nullptr;
    const char* toBegin = nullptr;  // the text to tap before writing
};

void openRoom() {
    if (!MailStore::firstMailOfType(MailType::ChatRoom)) {
        mails().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        mails().createChatRoom("Welcome");
        PlayedGame::pass(0.3f);
    }
    openFullView(MailDialogView::create(MailStore::firstMailOfType(MailType::ChatRoom)));
}

const std::vector<WritingPlace> talks = {
    {"the kingdom's chat", "chat.country", [] { openFullView(ChatView::create(ChatChannel::Country)); }},
    {"the horn", "chat.notice", [] { openFullView(ChatView::create(ChatChannel::Country, "", 1)); }, {"Send", "Confirm"}},
    {"the alliance's chat", "al.msg", [] { openFullView(ChatView::create(ChatChannel::Alliance)); }},
    {"an alliance's board", "al.comment", [] { openFullView(ChatView::create(CommentBoard::list, "al_ravens")); }},
    {"a conversation", "mail.send", [] { MailOpening::openMailDialogViewFirst("Osmund", osmund); }},
    {"a chat room", "chat.room.send", openRoom},
};

const std::vector<WritingPlace> forms = {
    {"an application", "al.apply.message", [] { openPopup(AllianceApplyInfoView::create("al_wolves")); }, {"Send"}, "{}"},
    {"a bookmark",
     "world.favo.add",
     [] { openPopup(AddFavorite::create(77, "Ford", 0)); },
     {"Confirm"},
     R"({"point": 77})",
     "Ford"},
    {"a celebrity", "celebrity.desc.save", [] { openPopup(QoSupermanTip::create(true, "I build.")); }, {"Save"}, "{}", "Edit"},
    {"an announcement", "al.attr", [] { openPopup(AllianceEditAnnounceView::create("Hear!", true)); }, {"Save"}, "{}", "Hear!"},
};

/// Whatever happens on the way, what the player has written either reaches the server, once, or stands in its box again.
class TypedWordsTest : public Story {
protected:
    using Test = std::function<void(const WritingPlace&)>;

    TypedWordsTest() { chat().m_postInterval = 0; }

    void inEach(const std::vector<WritingPlace>& places, const Test& test) {
        for (auto& place : places) {
            SCOPED_TRACE(place.name);
            if (place.consent) answerWith(place.command, place.consent);
            m_arrived = 0;
            server.doorkeeper = [&](const std::string& command, Reply&) { return m_arrived += command == place.command, true; };
            place.open();
            settle();
            test(place);
            server.doorkeeper = nullptr;
            if (auto* field = shown<InputFieldMultiLine>()) field->setText("");
            popups().removeAllPopupView();
            popups().removeAllFlyHints();
            skip(120);  // or the game would put off its next catching up
        }
    }
    void inEachPlace(const Test& test) {
        inEach(talks, test);
        inEach(forms, test);
    }

    void write(const WritingPlace& place, std::string_view words = "Long thought about") {
        if (place.toBegin) tapAndWait(place.toBegin);
        if (auto* line = shown<EditBox>()) tap(line);
        else tap(shown<InputFieldMultiLine>());
        pass(0.1f);
        type(words);
        m_written = box();
    }
    static void send(const WritingPlace& place) {
        for (auto* button : place.buttons) tapText(button);
    }
    static std::string box() {
        if (auto* line = shown<EditBox>()) return line->getText();
        auto* field = shown<InputFieldMultiLine>();
        return field ? field->getText() : "";
    }

    /// Until the game has caught up, and asked what that has led to.
    static void waitForPeace() {
        for (int waited = 0, calm = 0; calm < 3 && waited < 200; ++waited) {
            hurry(0.5f);
            calm = transport().isAtRest() ? calm + 1 : 0;
        }
    }
    void expect(int arrived, bool areInBox) {
        waitForPeace();
        if (auto* notice = front<YesNoDialog>()) notice->closeSelf();
        settle();
        EXPECT_EQ(m_arrived, arrived);
        EXPECT_EQ(box(), areInBox ? m_written : "");
    }

    int m_arrived = 0;  // how often the server has got them
    std::string m_written;
};

}  // namespace

TEST_F(TypedWordsTest, WithoutALineTheyWaitForOneAlsoWhileHeLooksAway) {
    inEachPlace([&](auto& place) {
        server.isOpen = false;
        server.loseConnection();
        pass(0.2f);
        write(place);
        send(place);
        lookAway(*this, 5);
        pass(1);
        server.isOpen = true;
        expect(place.consent ? 0 : 1, place.consent);
    });
}

TEST_F(TypedWordsTest, TheyComeBackWhenTheLineBreaksBeforeTheyArrive) {
    inEachPlace([&](auto& place) {
        write(place);
        server.delay = 5;
        send(place);
        server.loseConnection();
        server.delay = 0;
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, TheyDoNotComeBackWhenOnlyTheAnswerIsLost) {
    inEachPlace([&](auto& place) {
        write(place);
        server.carrier = [](auto&&...) {};
        send(place);
        pass(0.1f);
        server.carrier = nullptr;
        server.loseConnection();
        expect(1, place.consent);
    });
}

TEST_F(TypedWordsTest, TheyComeBackFromAServerThatStaysSilent) {
    inEachPlace([&](auto& place) {
        server.doorkeeper = [&](const std::string& command, Reply& reply) {
            if (command == place.command) reply.withhold();
            return command != place.command;
        };
        write(place);
        send(place);
        skip(61);
        hurry(5);
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, ARefusalBringsThemBackToBeSentAgain) {
    inEachPlace([&](auto& place) {
        auto countArrivals = std::exchange(server.doorkeeper, [&](const std::string& command, Reply& reply) {
            if (command == place.command) reply.refuse(Refusal::NotAllowed);
            return command != place.command;
        });
        write(place);
        send(place);
        expect(0, true);
        server.doorkeeper = countArrivals;
        send(place);
        expect(1, false);
    });
}

TEST_F(TypedWordsTest, FreshDataLeaveTheBoxAlone) {
    inEachPlace([&](auto& place) {
        write(place);
        fetchState();
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, WhatHeHasBegunMeanwhileComesFirst) {
    inEach(talks, [&](auto& place) {
        write(place);
        server.delay = 5;
        send(place);
        server.loseConnection();
        write(place, "And now this");
        server.delay = 0;
        expect(0, true);
        send(place);
        settle();
        EXPECT_EQ(box(), "Long thought about");
    });
}

TEST_F(TypedWordsTest, WithoutALineTheyWaitOverNightForHimAndNobodyElse) {
    openRoom();
    server.isOpen = false;
    server.loseConnection();
    pass(0.2f);
    inEach(talks, [&](auto& place) {
        write(place, place.name);
        send(place);
    });
    restartApp(*this, 8 * 3600);
    server.isOpen = true;
    logInWithoutScene(newcomer);
    EXPECT_EQ(sentWords().takeBack(WordsBox::ofList(ChatChannel::Country)), "");
    LogoutCommand::logOutHere();
    settle();
    logIn();
    dismissGreetings();
    inEach(talks, [](auto& place) { EXPECT_EQ(box(), place.name); });
}
