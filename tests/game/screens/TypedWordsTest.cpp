/*
 * Sends what a player writes through lost lines, silent or refusing servers, restarts and crashes,
 * and checks how often it arrives and what its box holds afterwards. Tables of WritingPlace tell
 * how to reach each box, and inEach() runs a test on each of them, counting the place's command at
 * the server's door and clearing up after it. Within a test, write() notes what the box holds,
 * send() taps the buttons, and expect() waits for quiet before it compares both the count and the
 * box with what should be.
 */
#include "engine/widgets/EditBox.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/joining/CreateAllianceView.h"
#include "game/alliance/settings/AllianceChangeFunCell.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/alliance/settings/UpdateAllianceInfoView.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/chat/ChatController.h"
#include "game/chat/KeptWords.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/cards/QoSupermanTip.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/settings/community/SuggestionView.h"
#include "game/settings/community/TestFeedBackView.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/world/navigation/AddFavorite.h"
#include "host/answers/chat/Channels.h"
#include "host/server/Delivery.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/User.h"
#include "host/server/Records.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Talk.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

/// A box in which the player writes something that the server is to have.
struct WritingPlace {
    // Appears in the trace of a failure; one test also writes it into the box as the words
    // themselves.
    const char* name;
    const char* command;  // which carries the words
    std::function<void()> open;
    std::vector<const char*> buttons = {"Send"};  // which send them, one after the other
    // The answer by which the server agrees. Only forms wait for it: they keep the words until then, and close.
    const char* consent = nullptr;
    const char* toBegin = nullptr;  // the text to tap before writing
};

void openRoom() {
    // The room is founded only once, so that each later call opens the same one. The short wait
    // lets it reach the mail store, where it is then looked up.
    if (!MailStore::firstMailOfType(MailType::ChatRoom)) {
        chatRooms().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        chatRooms().createChatRoom("Welcome");
        PlayedGame::pass(0.3f);
    }
    openFullView(MailDialogView::create(MailStore::firstMailOfType(MailType::ChatRoom)));
}

// The order matters: tests below take the kingdom's chat with front() and the chat room with
// back().
const std::vector<WritingPlace> talks = {
    {"the kingdom's chat", "chat.country", [] { openFullView(ChatView::create(ChatChannel::Country)); }},
    {"the horn", "chat.notice", [] { openFullView(ChatView::create(ChatChannel::Country, "", 1)); }, {"Send", "Confirm"}},
    {"the alliance's chat", "al.msg", [] { openFullView(ChatView::create(ChatChannel::Alliance)); }},
    {"an alliance's board", "al.comment", [] { openFullView(ChatView::create(CommentBoard::list, "al_ravens")); }},
    {"a conversation", "mail.send", [] { MailOpening::openMailDialogViewFirst("Osmund", osmund); }},
    {"a chat room", "chat.room.send", openRoom},
};

// The announcement has to stay last, as has the introduction in `longTexts`: the test about
// changed texts takes both with back().
const std::vector<WritingPlace> forms = {
    {"an application", "al.apply.message", [] { openPopup(AllianceApplyInfoView::create("al_wolves")); }, {"Send"}, "{}"},
    {"a celebrity", "celebrity.desc.save", [] { openPopup(QoSupermanTip::create(true, "I build.")); }, {"Save"}, "{}", "Edit"},
    {"an announcement", "al.attr", [] { openPopup(AllianceEditAnnounceView::create("Hear!", true)); }, {"Save"}, "{}", "Hear!"},
};

/// A name is soon typed again: it waits for nobody.
const std::vector<WritingPlace> names = {{"a bookmark",
                                          "world.favo.add",
                                          [] { openPopup(AddFavorite::create(77, "Ford", 0)); },
                                          {"Confirm"},
                                          R"({"point": 77})",
                                          "Ford"}};

/// Where he also writes for long.
const std::vector<WritingPlace> longTexts = {
    {"a suggestion", "suggestion.make", [] { openFullView(SuggestionView::create()); }},
    {"a tester's comment", "feedback.save", [] { openPopup(TestEditView::create(1, "")); }},
    {"a founding", "al.create", [] { openPopup(CreateAllianceView::create()); }},
    {"an introduction",
     "al.attr",
     [] { openFullView(UpdateAllianceInfoView::create(AllianceChangeFunCell::Declaration)); },
     {"Save"},
     "{}",
     "Edit"},
};

/// Others say a lot where these words go.
void talkMuch(PracticeServer& server, const std::string& command, int lines = 45) {
    auto osmundHimself = lordOf(server, osmund).value();
    // The command decides where the lines go: to the alliance's chat, the kingdom's, a
    // conversation or the first chat room. For a command without a branch, such as al.comment,
    // nothing is added.
    for (int line = 1; line <= lines; ++line) {
        auto words = fmt::format("Line {}", line);
        if (command == "al.msg") say(server, ChatChannel::Alliance, osmund, words);
        else if (command.starts_with("chat.country") || command == "chat.notice")
            say(server, ChatChannel::Country, osmund, words);
        else if (command == "mail.send")
            sendMail(server, recordOf({{"type", +MailType::Conversation}, {"fromUid", osmund}, {"contents", words}}));
        else if (command == "chat.room.send")
            addLine(server, *roomOf(server, chatRooms().getChatRoomIdArray()->text(0)), osmundHimself,
                    *recordOf({{"time", std::to_string(unixTime())},
                               {"body", recordOf({{"type", +RoomMessage::Said}, {"msg", words}})}}));
    }
}

/// Whatever happens on the way, what the player has written either reaches the server, once, or stands in its box again.
class TypedWordsTest : public Story {
protected:
    using Test = std::function<void(const WritingPlace&)>;

    // Several tests send two lines within seconds, which a pause between posts would hold up.
    TypedWordsTest() { chat().m_postInterval = 0; }

    void inEach(const std::vector<WritingPlace>& places, const Test& test) {
        for (auto& place : places) {
            SCOPED_TRACE(place.name);
            if (place.consent) answerWith(place.command, place.consent);
            m_arrived = 0;
            // Lets each command through and counts only the one that carries this place's words.
            // The count starts at 0 for each place, not for each sending.
            server.doorkeeper = [&](const std::string& command, Reply&) {
                m_arrived += command == place.command;
                return true;
            };
            place.open();
            settle();
            test(place);
            // The lambda refers to this round's place, so it must not outlast the round.
            server.doorkeeper = nullptr;
            // Words left in the field would be kept as a draft and stand there when a later test
            // opens the same place.
            if (auto* field = shown<InputFieldMultiLine>()) field->setText("");
            popups().removeAllPopupView();
            popups().removeAllFlyHints();
            skip(120);  // or the game would put off its next catching up
        }
    }
    void inEachPlace(const Test& test) {
        inEach(talks, test);
        inEach(forms, test);
        inEach(names, test);
    }

    void write(const WritingPlace& place, std::string_view words = "Long thought about") {
        if (place.toBegin) tapAndWait(place.toBegin);
        // Looks for the multi-line field first, just as box() does. Were the two to choose
        // differently, m_written would come from another box than the one typed in.
        if (auto* field = shown<InputFieldMultiLine>()) tap(field);
        else tap(shown<EditBox>());
        pass(0.1f);
        type(words);
        // Read back from the box rather than taken from `words`, as a box that began with a text
        // may hold more than was typed.
        m_written = box();
    }
    static void send(const WritingPlace& place) {
        // The horn needs two taps, "Send" and then "Confirm", so the order of the buttons counts.
        for (auto* button : place.buttons) tapText(button);
    }
    static std::string box() {
        if (auto* field = shown<InputFieldMultiLine>()) return field->getText();
        auto* line = shown<EditBox>();
        // Where there is no box the result is empty too, so expect() can also check a form that
        // has closed.
        return line ? line->getText() : "";
    }

    /// Until the game has caught up, and asked what that has led to.
    static void waitForPeace() {
        // Three calm looks in a row are needed, half a second apart, because an answer may lead to
        // further questions; a busy one starts the count anew. After 200 rounds, 100 seconds of
        // the game's time, it gives up waiting without failing.
        for (int waited = 0, calm = 0; calm < 3 && waited < 200; ++waited) {
            hurry(0.5f);
            calm = transport().isAtRest() ? calm + 1 : 0;
        }
    }
    void expect(int arrived, bool areInBox) {
        waitForPeace();
        // A notice about the failure would lie in front of the box that is read next.
        if (auto* notice = front<YesNoDialog>()) notice->closeSelf();
        settle();
        EXPECT_EQ(m_arrived, arrived);
        EXPECT_EQ(box(), areInBox ? m_written : "");
    }

    int m_arrived = 0;  // how often the server has got them
    // Set by write() alone, so it still tells what to expect after a restart or a log-out.
    std::string m_written;
};

}  // namespace

TEST_F(TypedWordsTest, WithoutALineTheyWaitForOneAlsoWhileHeLooksAway) {
    inEachPlace([&](auto& place) {
        cutLine(server);
        pass(0.2f);
        write(place);
        send(place);
        lookAway(*this, 5);
        pass(1);
        server.isOpen = true;
        // Words of a talk go out by themselves once the server is open again: one arrival and an
        // empty box. Where consent is needed nothing is sent later, so there are none and the
        // words stay.
        expect(place.consent ? 0 : 1, place.consent);
    });
}

TEST_F(TypedWordsTest, TheyComeBackWhenTheLineBreaksBeforeTheyArrive) {
    inEachPlace([&](auto& place) {
        write(place);
        // The delay keeps the command on its way until the connection is lost. It is lifted again
        // before expect(), so that catching up is not slowed down as well.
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
        auto line = PoorLine::losing(server);
        send(place);
        // Time enough for the words to reach the server while only the answer is lost. The line is
        // healed before the connection breaks, so that the game can then find out what has
        // arrived.
        pass(0.1f);
        line.heal();
        server.loseConnection();
        // The words have arrived once in either case. A talk leaves its box empty then, but a form
        // has not seen its consent and keeps them.
        expect(1, place.consent);
    });
}

TEST_F(TypedWordsTest, TheyComeBackFromAServerThatStaysSilent) {
    inEachPlace([&](auto& place) {
        auto line = PoorLine::unanswered(server, place.command);
        write(place);
        send(place);
        // The silence has to last longer than the game is ready to wait for an answer; only then
        // do the words return.
        skip(61);
        hurry(5);
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, ARefusalBringsThemBackToBeSentAgain) {
    inEachPlace([&](auto& place) {
        auto line = PoorLine::refusing(server, place.command, Refusal::NotAllowed);
        write(place);
        send(place);
        // A refused command does not count as arrived, so after the second sending the count is 1,
        // not 2.
        expect(0, true);
        line.heal();
        // Sent without writing again, which shows that the words in the box are fit to go out as
        // they are.
        send(place);
        expect(1, false);
    });
}

TEST_F(TypedWordsTest, FreshDataLeaveTheBoxAlone) {
    inEachPlace([&](auto& place) {
        write(place);
        fetchState();
        // Nothing was sent, so the count stays 0 and only the typed words are at stake.
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, WhatHeHasBegunMeanwhileComesFirst) {
    inEach(talks, [&](auto& place) {
        write(place);
        server.delay = 5;
        send(place);
        server.loseConnection();
        // This call replaces m_written, so the next expect() checks that the returning words have
        // not pushed out the newer ones.
        write(place, "And now this");
        server.delay = 0;
        expect(0, true);
        send(place);
        settle();
        // Once the newer words have been sent and the box is free, the older ones take their place
        // in it.
        EXPECT_EQ(box(), "Long thought about");
    });
}

TEST_F(TypedWordsTest, WhatOthersSaidSinceHidesNothing) {
    inEach(talks, [&](auto& place) {
        // First the words arrive and only the answer is lost, then they never arrive. Both look
        // alike to the player until the game has caught up.
        for (bool arrive : {true, false}) {
            write(place);
            // inEach() resets the count only once for each place, but two sendings are counted
            // here.
            m_arrived = 0;
            auto line = arrive ? PoorLine::losing(server) : PoorLine::unanswered(server, place.command);
            send(place);
            pass(0.1f);
            cutLine(server);
            line.heal();
            // Moves the time on before the others speak, so that their lines are later than his.
            Clock::shared().step(30);
            talkMuch(server, place.command);
            server.isOpen = true;
            expect(arrive ? 1 : 0, !arrive);
            // Needed between the two passes for the same reason as at the end of inEach().
            skip(120);
        }
    });
}

TEST_F(TypedWordsTest, OfTwoEqualLinesOneMayBeLost) {
    inEach(talks, [&](auto& place) {
        write(place, "Aye");
        send(place);
        hurry(3);
        // The first "Aye" has arrived and the second is lost on its way. The equal line that is
        // already there must not be taken for the second, so the count is 1 and the words come
        // back.
        write(place, "Aye");
        server.delay = 5;
        send(place);
        server.loseConnection();
        server.delay = 0;
        expect(1, true);
    });
}

TEST_F(TypedWordsTest, TheyStandThereAgainWhenThePhoneHasEndedTheGameOrHeIsLoggedOut) {
    takeRank(server, AllianceRank::Officer);
    openRoom();
    // The long texts are tried only here and in the test about changed texts; inEachPlace() leaves
    // them out.
    for (auto* places : {&talks, &forms, &longTexts}) {
        for (auto& place : *places) {
            SCOPED_TRACE(place.name);
            place.open();
            settle();
            write(place, "Long thought about");
            // Written once and not typed again, the words must outlast both in turn: first eight
            // hours with the game ended, then a log-out.
            for (bool isEnded : {true, false}) {
                if (isEnded) loseApp(*this, 8 * 3600);
                else LogoutCommand::logOutHere();
                settle();
                logIn();
                dismissGreetings();
                place.open();
                settle();
                // Where a text has to be tapped first, the box with the words appears only after
                // that.
                if (place.toBegin) tapAndWait(place.toBegin);
                EXPECT_EQ(box(), m_written) << isEnded;
            }
            if (auto* field = shown<InputFieldMultiLine>()) field->setText("");
            popups().removeAllPopupView();
        }
    }
}

TEST_F(TypedWordsTest, WithoutALineTheyWaitOverNightForHimAndNobodyElse) {
    openRoom();
    cutLine(server);
    pass(0.2f);
    inEach(talks, [&](auto& place) {
        // Each place gets its own name as its words, so that words returning to the wrong box
        // would be noticed.
        write(place, place.name);
        send(place);
    });
    loseApp(*this, 8 * 3600);
    // Opened only when the game is gone, so that nothing can go out before the night is over.
    server.isOpen = true;
    logInWithoutScene(newcomer);
    // Another player on the same device must not find the words that the first one has left.
    EXPECT_TRUE(keptWords().take(WordsBox::ofList(ChatChannel::Country)).empty());
    LogoutCommand::logOutHere();
    settle();
    // Forgets the commands sent so far, so that only those of the log-in that follows are counted
    // below.
    sent.clear();
    logIn();
    dismissGreetings();
    EXPECT_EQ(sent.count("mread.chat"), 0) << "what has never gone out can't have arrived";
    inEach(talks, [](auto& place) { EXPECT_EQ(box(), place.name); });
}

TEST_F(TypedWordsTest, ACrashBringsBackNothingThatHasArrived) {
    openRoom();
    inEach(talks, [&](auto& place) {
        write(place);
        send(place);
        crashApp(*this, 20);
        logIn();
        dismissGreetings();
        waitForPeace();
        place.open();
        settle();
        EXPECT_EQ(box(), "");
        // The count belongs to the test and outlasts the crash, so a second sending after the
        // restart would make it 2.
        EXPECT_EQ(m_arrived, 1);
    });
}

TEST_F(TypedWordsTest, WhatHasLostItsMomentGoesBackIntoItsBox) {
    openRoom();
    inEach(talks, [&](auto& place) {
        cutLine(server);
        pass(0.2f);
        write(place);
        send(place);
        // Up to here this resembles the first test, but an hour goes by instead of seconds. The
        // words are then no longer sent late; they return to the box with a count of 0.
        skip(3600);
        server.isOpen = true;
        expect(0, true);
    });
}

TEST_F(TypedWordsTest, WordsForOneKingdomAreSaidAndStandInNoOther) {
    auto& atWar = talks.front();
    auto wakeUpIn = [&](int kingdom) {
        // Changed before the game is ended, so that the next log-in already leads to the other
        // kingdom. The server is opened again too, since the line may have been cut in between.
        userOf(server).set("serverId", kingdom);
        loseApp(*this, 8 * 3600);
        server.isOpen = true;
        logIn();
        dismissGreetings();
        waitForPeace();
        atWar.open();
        settle();
    };
    atWar.open();
    settle();
    write(atWar, "Who trades wood?");
    wakeUpIn(2);
    // The draft from the first kingdom must not show in the second. Later each kingdom gives back
    // its own: a draft there, and here words that were sent without a line.
    EXPECT_EQ(box(), "");
    cutLine(server);
    pass(0.2f);
    write(atWar, "Charge!");
    send(atWar);
    wakeUpIn(1);
    EXPECT_EQ(box(), "Who trades wood?");
    wakeUpIn(2);
    EXPECT_EQ(box(), "Charge!");
    // "Charge!" was sent without a line and must not go out later, in either kingdom.
    EXPECT_EQ(sent.count("chat.country"), 0);
}

TEST_F(TypedWordsTest, ADraftGoesWhenTheTextThatItBeganFromHasChanged) {
    takeRank(server, AllianceRank::Officer);
    for (auto& [place, text] : {std::pair(forms.back(), "announce"), {longTexts.back(), "intro"}}) {
        // First the words are only a draft, then they have been sent and the answer is lost. In
        // both cases the text changed on the server wins.
        for (bool isSaved : {false, true}) {
            SCOPED_TRACE(fmt::format("{} {}", text, isSaved));
            place.open();
            settle();
            write(place, "Long thought about");
            if (isSaved) loseAnswerTo(server, [&] { send(place); });
            popups().removeAllPopupView();
            // Differs from round to round, so that the second one changes the text again.
            auto rewritten = fmt::format("The leader's {}", isSaved);
            ownAlliance(server)->set(text, rewritten);
            fetchState();
            place.open();
            settle();
            tapAndWait(place.toBegin);
            EXPECT_EQ(box(), rewritten);
            popups().removeAllPopupView();
        }
    }
}

TEST_F(TypedWordsTest, NobodyReadsThatWordsToARoomAreLostWhichMayHaveArrived) {
    auto& room = talks.back();
    for (auto [before, after, areRoomsTold] : {std::tuple(130, 0, true), {0, 130, true}, {0, 0, false}}) {
        // With 130 lines before his own, his is the latest and can be found. With 130 after it, it
        // is buried, and with the rooms refused the game learns nothing; in both cases it can only
        // doubt.
        bool isFound = after == 0 && areRoomsTold;
        SCOPED_TRACE(fmt::format("{} lines before, {} after, rooms told: {}", before, after, areRoomsTold));
        room.open();
        settle();
        auto line = PoorLine::losing(server);
        talkMuch(server, room.command, before);
        write(room);
        send(room);
        pass(0.1f);
        cutLine(server);
        line.heal();
        Clock::shared().step(30);
        talkMuch(server, room.command, after);
        if (!areRoomsTold) refuse("chat.room.user.rooms", "E100");
        server.isOpen = true;
        auto isTold = [](auto& notice) { return std::ranges::count(screen(), textFor(notice)) > 0; };
        bool isDoubted = false, isDenied = false;
        // A notice may be gone again by the end, so the screen is read each half second for 30
        // seconds, and having seen it once is enough.
        for (int waited = 0; waited < 60; ++waited) {
            hurry(0.5f);
            isDoubted |= isTold(Text::wordsMayHaveArrived);
            isDenied |= isTold(Text::wordsDidNotArrive);
        }
        EXPECT_EQ(isDoubted, !isFound);
        // The server has the words in all three cases, so a notice that they did not arrive would
        // be untrue.
        EXPECT_FALSE(isDenied);
        EXPECT_EQ(box(), isFound ? "" : m_written);
        shown<InputFieldMultiLine>()->setText("");
        popups().removeAllPopupView();
        skip(120);
    }
}
