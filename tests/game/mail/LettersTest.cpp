/*
 * Plays the writing of letters, gifts and chat rooms over good and bad lines, and checks that
 * nothing is sent twice and nothing unsent is lost. A test fills the boxes of a new letter, taps
 * the send picture while the server is slow, cut off or silent, then opens a fresh letter. What
 * typed() finds there tells whether the game kept the draft, and the sent record tells what really
 * went out. Boxes are counted over everything shown, so the old view is closed before the next one
 * is opened.
 */
#include "engine/system/Json.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/chat/service/GameHost.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/mail/letters/ChooseUserView.h"
#include "game/mail/letters/MailGiftItemView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/News.h"
#include "game/mail/store/MailConversations.h"
#include "game/models/mail/MailInfo.h"
#include "game/net/NetController.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/mail/Chat.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "host/java/Machine.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Restart.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

using Letters = Story;

// The boxes of a new letter
void writeReceiver(std::string_view name) { typeInto<InputFieldMultiLine>(0, name); }
// Boxes are addressed by their order on the screen: 0 holds the receiver, 1 the words.
void writeWords(std::string_view text) { typeInto<InputFieldMultiLine>(1, text); }

// Sends nothing yet. The tests set up the state of the line either before or after this, and then
// tap the send picture themselves.
void beginLetterTo(std::string_view name) {
    openFullView(MailWritePopUpView::create());
    writeReceiver(name);
    writeWords("Make haste");
}

// Receivers of a room come from the phone's own part through a native call, with names for the box
// and ids joined by a bar. The words are written only after a pause, when the choice has had time
// to show.
void beginLetterToCouncil() {
    openFullView(MailWritePopUpView::create());
    java::callNative(GAME_HOST(selectChatRoomMember), "", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
    PlayedGame::hurry(1.5f);
    writeWords("At dawn");
}

// Puts a bar after each box, so an empty new letter reads "||" and a full one "osmund|Make
// haste|". If no letter is open the result is empty, which differs from "||".
std::string typed() {
    std::string all;
    for (auto* box : allShown<InputFieldMultiLine>()) all += box->getText() + "|";
    return all;
}

// The same steps are played with a receiver the server accepts and with one it refuses. Only the
// refused letter may turn up again in a new one.
TEST_F(Letters, ALetterOnItsWayIsNotWrittenAnewUnlessItComesBack) {
    auto sendAndLeave = [&](const char* name) {
        beginLetterTo(name);
        // The delay of 2 outlasts the half second before she leaves, so the new letter is opened
        // while the first is still under way. It has to be empty then, or she could send the same
        // words twice.
        server.delay = 2;
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
        popups().removeAllPopupView();
        openFullView(MailWritePopUpView::create());
        EXPECT_EQ(typed(), "||");
        // Waiting 3 outlasts the delay of 2, so the answer is in before the letter is opened once
        // more.
        hurry(3);
        server.delay = 0;
        popups().removeAllPopupView();
        openFullView(MailWritePopUpView::create());
    };
    sendAndLeave("osmund");
    EXPECT_EQ(typed(), "||");
    popups().removeAllPopupView();
    sendAndLeave("rowena");
    EXPECT_EQ(typed(), "rowena|Make haste|") << "she can't write to herself";
}

// Plays four rounds, from staying or leaving and from a request that arrives or does not. The
// draft depends on arrival alone; whether the view is still open depends on both.
TEST_F(Letters, ALetterWhoseAnswerIsLostIsNotWrittenAnewUnlessItNeverArrived) {
    for (bool leaves : {false, true}) {
        for (bool arrives : {false, true}) {
            SCOPED_TRACE(fmt::format("leaves {}, arrives {}", leaves, arrives));
            beginLetterTo("osmund");
            auto line = arrives ? PoorLine() : PoorLine::unanswered(server, "mail.send");
            loseAnswerTo(server, [&] {
                tapPicture("icon_op_mail.png");
                if (leaves) popups().removeAllPopupView();
            });
            line.heal();
            // The view stays open in one round of four: when she did not leave and the letter did
            // not arrive. Had it arrived, the view must have closed by itself even though the
            // answer was lost.
            EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !leaves && !arrives);
            popups().removeAllPopupView();
            openFullView(MailWritePopUpView::create());
            EXPECT_EQ(typed(), arrives ? "||" : "osmund|Make haste|");
            // Emptying the boxes before closing keeps this round's draft from turning up in the
            // next.
            for (auto* box : allShown<InputFieldMultiLine>()) box->setText("");
            popups().removeAllPopupView();
            skip(120);
        }
    }
}

/// A gift has gone when the server has taken its wrapping, whatever the box shows of its receivers.
TEST_F(Letters, AGiftWhoseAnswerIsLostIsNotSentTwice) {
    for (int item : {+ItemId::Gift, +ItemId::AllianceGift, +ItemId::AllianceMove})
        toolOf(item).setCNT(ServerCity(server).addItem(item, 4).integer("count"));
    for (int wrapping : {+ItemId::Gift, +ItemId::AllianceGift}) {
        for (bool arrives : {true, false}) {
            SCOPED_TRACE(fmt::format("wrapping {}, arrives {}", wrapping, arrives));
            openFullView(MailWritePopUpView::createWithGift("", ItemId::AllianceMove, wrapping));
            tapPicture("search_icon.png");
            tapAll({"Osmund"});
            // With the alliance wrapping several receivers can be ticked, so the choice has to be
            // confirmed. With the plain one, tapping the name is enough.
            if (wrapping == ItemId::AllianceGift) tapText("Confirm");
            int before = toolOf(wrapping).getCNT();
            auto line = arrives ? PoorLine() : PoorLine::unanswered(server, "mail.gift.send");
            loseAnswerTo(server, [&] {
                tapPicture("icon_op_mail.png");
                tapAndWait("Confirm");
            });
            line.heal();
            // The flag counts as 1 or 0 here: with 4 wrappings before, 3 must be left if the gift
            // arrived and 4 if it did not.
            EXPECT_EQ(toolOf(wrapping).getCNT(), before - arrives);
            EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !arrives);
            popups().removeAllPopupView();
            skip(120);
        }
    }
}

// Ends the game right after sending and checks what a new gift letter holds after the next login:
// the written words if the request never arrived, a fresh start if it did.
TEST_F(Letters, AGiftThatHasGoneIsNotWrittenAnewThoughThePhoneEndsTheGame) {
    auto write = [] {
        openFullView(MailWritePopUpView::createWithGift("osmund", ItemId::AllianceMove, ItemId::Gift));
        return typed();
    };
    // A gift letter may open with words already in it, so its fresh state is recorded rather than
    // taken to be empty. The text after her addition is recorded in the same way.
    auto anew = write();
    writeWords(" It is for you");
    auto written = typed();
    // The order matters. The first round ends with the restored letter open on the screen, and the
    // second round sends exactly that one.
    for (bool arrives : {false, true}) {
        auto line = arrives ? PoorLine::losing(server) : PoorLine::unanswered(server, "mail.gift.send");
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
        tapAndWait("Confirm");
        loseApp(*this, 3600);
        line.heal();
        logIn();
        dismissGreetings();
        EXPECT_EQ(write(), arrives ? anew : written);
    }
}

// The first order goes out on a line that loses the answer, and then the line is cut. While its
// fate is unknown, a second tap must only bring the notice that the order is on its way.
TEST_F(Letters, AGiftInDoubtIsNotSentAgain) {
    openFullView(MailWritePopUpView::createWithGift("osmund", ItemId::AllianceMove, ItemId::Gift));
    auto line = PoorLine::losing(server);
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(0.5f);
    };
    send();
    tapAndWait("Confirm");
    cutLine(server);
    hurry(25);
    send();
    EXPECT_THAT(screen(), Contains("Your order is on its way."));
    line.heal();
    server.isOpen = true;
    // Once the line is back the game has to find out by itself that the gift arrived. It then
    // closes the letter without a second request, which the count of 1 proves.
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 30));
    EXPECT_EQ(sent.count("mail.gift.send"), 1);
}

// The same rule as for letters, now for a room. The view closes if the room was made although the
// answer got lost, and stays open for another try if the request never arrived.
TEST_F(Letters, AChatRoomWhoseAnswerIsLostIsNotMadeTwice) {
    for (bool arrives : {true, false}) {
        SCOPED_TRACE(fmt::format("arrives {}", arrives));
        beginLetterToCouncil();
        auto line = arrives ? PoorLine() : PoorLine::unanswered(server, "chat.room.mk");
        loseAnswerTo(server, [] { tapPicture("icon_op_mail.png"); });
        line.heal();
        EXPECT_EQ(front<MailWritePopUpView>() != nullptr, !arrives);
        popups().removeAllPopupView();
        skip(120);
    }
}

TEST_F(Letters, ARoomIsNotMadeAgainBeforeItIsKnownToBeMissing) {
    beginLetterToCouncil();
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(0.2f);
    };
    auto line = PoorLine::losing(server);
    send();
    line.heal();
    // The slow server leaves a gap between the new connection and the news of whether the room
    // exists. The two taps further down fall into that gap.
    server.delay = 2;
    server.loseConnection();
    EXPECT_TRUE(
        passUntil([] { return std::ranges::any_of(screen(), [](auto& text) { return text.starts_with("No answer"); }); }, 30));
    hurry(0.5f);
    // Both taps come before the game knows about the room. Neither may lead to another request,
    // since the first one did arrive.
    send();
    send();
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 30));
    // Waits longer than the delay of 2, so that a second request would have had time to show up in
    // the count.
    hurry(3);
    EXPECT_EQ(sent.count("chat.room.mk"), 1);
}

TEST_F(Letters, ALetterWaitsOverNightWhoeverHasEndedTheGame) {
    enum { Begun, Sent, SentAndLeft };
    // Six rounds cover three stories with two ways of ending the game. Round 4, for example, has 4
    // % 3 = 1, so the letter was sent and the view left open, and 4 is not below 3, so loseApp
    // ends the game.
    for (int telling = 0; telling < 6; ++telling) {
        int story = telling % 3;
        auto* endApp = telling < 3 ? restartApp : loseApp;
        beginLetterTo("osmund");
        cutLine(server);
        hurry(0.5f);
        if (story != Begun) tapPicture("icon_op_mail.png");
        if (story == SentAndLeft) popups().removeAllPopupView();
        // The time is in seconds, so the game stays closed for eight hours.
        endApp(*this, 8 * 3600);
        server.isOpen = true;
        logIn();
        dismissGreetings();
        openFullView(MailWritePopUpView::create());
        // All six rounds end alike: without a line the letter cannot have gone, so receiver and
        // words must be there again. The message gives the round's number if one fails.
        EXPECT_EQ(typed(), "osmund|Make haste|") << telling;
        for (auto* box : allShown<InputFieldMultiLine>()) box->setText("");
        popups().removeAllPopupView();
    }
}

// A letter that has waited an hour without a line must not go out by itself when the line returns.
// It stays in its box, or comes back in a new one, until she sends it again.
TEST_F(Letters, ALetterThatHasLongWaitedForALineGoesWhenHeSendsItAgain) {
    for (bool hasLeft : {false, true}) {
        beginLetterTo("osmund");
        cutLine(server);
        hurry(0.5f);
        tapPicture("icon_op_mail.png");
        if (hasLeft) popups().removeAllPopupView();
        skip(3600);
        server.isOpen = true;
        // The transport has to be at rest before the count is read; otherwise a count of 0 might
        // only mean that the old order had yet to go.
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
        if (hasLeft) openFullView(MailWritePopUpView::create());
        EXPECT_EQ(typed(), "osmund|Make haste|") << hasLeft;
        EXPECT_EQ(sent.count("mail.send"), 0);
        tapPicture("icon_op_mail.png");
        hurry(1);
        EXPECT_EQ(sent.count("mail.send"), 1);
        EXPECT_FALSE(front<MailWritePopUpView>());
        // The counts are for one round each, so the record is emptied before the next.
        sent.clear();
    }
}

// The answer to the letter gets lost, but a reply from its receiver is waiting when the line
// returns. The game has to take that as proof of arrival, close the view and drop the draft.
TEST_F(Letters, ALetterThatWasAnsweredHasArrived) {
    beginLetterTo("osmund");
    auto line = PoorLine::losing(server);
    tapPicture("icon_op_mail.png");
    cutLine(server);
    line.heal();
    // This happens while the line is cut, so the game learns of the reply only on coming back.
    sendMail(server, recordOf({{"type", +MailType::Conversation}, {"fromUid", osmund}, {"contents", "I come"}}));
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return !front<MailWritePopUpView>(); }, 60));
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
}

// Cancelling while the order still waits for a line takes back both the order and the draft.
// Leaving the view is different: the tests above expect the letter to be kept then.
TEST_F(Letters, ALetterThatIsCancelledWithoutALineNeverGoes) {
    beginLetterTo("osmund");
    cutLine(server);
    hurry(0.5f);
    tapPicture("icon_op_mail.png");
    tapAndWait("Cancel");
    EXPECT_FALSE(front<MailWritePopUpView>());
    server.isOpen = true;
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 60));
    EXPECT_EQ(sent.count("mail.send"), 0);
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
}

// Follows one draft through its life: refused while a box is empty, kept when the view is closed
// with the back key, dropped once sent, and dropped when cancelled.
TEST_F(Letters, ALetterWaitsUntilItIsSent) {
    auto send = [] {
        tapPicture("icon_op_mail.png");
        hurry(1);
    };
    openFullView(MailWritePopUpView::create());
    send();
    EXPECT_THAT(screen(), Contains("Choose who is to get this message."));
    // The spaces are there on purpose. The draft keeps them as typed, while the request further
    // down carries the bare name.
    writeReceiver(" osmund ");
    send();
    EXPECT_THAT(screen(), Contains("Write your message first."));
    writeWords("Shall we ride at dawn?");
    press(Key::Back);  // puts the keyboard away
    press(Key::Back);
    hurry(1);
    EXPECT_FALSE(front<MailWritePopUpView>());

    // A letter opened for a given receiver starts without the waiting draft, and closing it
    // unwritten leaves that draft as it was.
    openFullView(MailWritePopUpView::create("Baldur"));
    EXPECT_EQ(typed(), "Baldur||");
    popups().removeAllPopupView();
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), " osmund |Shall we ride at dawn?|");
    send();
    auto* conversation = MailConversations::findConversation(osmund, MailType::Player);
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "osmund"})"));
    ASSERT_TRUE(conversation);
    // The conversation bears the name as the server spells it, with a capital, not as it was
    // typed.
    EXPECT_EQ(conversation->oldName, "Osmund");

    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||");
    writeReceiver("rowena");
    writeWords("Dear me");
    send();
    EXPECT_THAT(screen(), Contains("You can't write to yourself."));
    // A refusal leaves the view open with the words in it, so she can correct the receiver.
    EXPECT_EQ(typed(), "rowena|Dear me|");

    tapText("Cancel");
    hurry(1);
    openFullView(MailWritePopUpView::create());
    EXPECT_EQ(typed(), "||") << "what is given up waits no longer";
}

// The chosen members count only as long as the box still shows them. Typing over the names turns
// the room back into a plain letter.
TEST_F(Letters, ARoomIsMadeForThoseInTheBoxAndNobodyElse) {
    auto choose = [](const char* names, const char* uids) {
        java::callNative(GAME_HOST(selectChatRoomMember), "", names, uids);
        hurry(1.5f);
    };
    auto send = [] {
        writeWords("At dawn");
        tapPicture("icon_op_mail.png");
        hurry(1);
    };
    constexpr auto council = "Osmund, Edda and Baldur", councillors = "100000102|100000103|100000250";
    openFullView(MailWritePopUpView::create());
    choose(council, councillors);
    press(Key::SelectAll);
    tap(allShown<InputFieldMultiLine>().at(0));
    press(Key::SelectAll);
    // Replaces the selected names. No room may be asked for now, although three members had been
    // chosen, and the mail goes to the typed name alone.
    type("Osric");
    send();
    EXPECT_EQ(sent.count("chat.room.mk"), 0);
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Osric"})"));

    openFullView(MailWritePopUpView::create());
    choose(council, councillors);
    // The phone's part reports a room of its own while the letter is open. That must neither close
    // the letter nor change the three members chosen before.
    java::callNative(GAME_HOST(createChatRoom), "Ann", "7", "Hall", "Hi");
    hurry(1);
    // Forgets what the native call may have sent, so the check below sees only what the letter
    // itself sends.
    sent.clear();
    ASSERT_TRUE(front<MailWritePopUpView>());
    send();
    EXPECT_TRUE(sent.has("chat.room.mk", R"({"members": ["100000102", "100000103", "100000250"]})"));

    openFullView(MailWritePopUpView::create());
    // The same call with nobody chosen must not make the letter one for a room: the receiver typed
    // afterwards gets a mail.
    java::callNative(GAME_HOST(createChatRoom), "Ann", "7", "Hall", "Hi");
    hurry(1);
    sent.clear();
    writeReceiver("Osric");
    send();
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Osric"})"));
}

TEST_F(Letters, AGiftIsChosenFromWhatThePlayerMayGiveAway) {
    // With its flag at 0 an item drops out of the choice. The wrapping is not offered either, so a
    // gift cannot be wrapped in itself.
    toolOf(200202).giftFlag = 0;
    EXPECT_THAT(giftableItems(), testing::AllOf(Contains(200201), Not(Contains(200202)), Not(Contains(ItemId::Gift))));

    // Opens the letter without an item, so that the picture of the empty frame can be tapped to
    // choose one.
    constexpr int notChosen = -1;
    open(MailWritePopUpView::createWithGift("Osmund", notChosen, ItemId::Gift));
    tapPicture("icon_kuang.png");
    hurry(0.3f);
    tapPicture("item_200201.png");
    hurry(0.3f);
    EXPECT_TRUE(front<MailWritePopUpView>());
    EXPECT_THAT(screen(), Contains(toolOf(200201).getName()));
}

TEST_F(Letters, AnAllyWhoHasLeftIsNoLongerChosenForAGift) {
    toolOf(200201).setCNT(3);
    open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    tapPicture("search_icon.png");
    tapAll({"Edda", "Osric", "Osmund", "Confirm"});
    // The names do not stand in the order of tapping, which was Edda, Osric, Osmund. The number in
    // front counts the receivers.
    ASSERT_THAT(typed(), testing::StartsWith("(3)Osric;Edda;Osmund|"));

    // Each case builds on the one before: three receivers, then two, then one, then none. The
    // choice is closed in a different way each time, since one who has left must vanish even if
    // the player cancels.
    struct Case {
        const char* leaver;
        void (*close)();
        const char* others;
    };
    for (auto& [leaver, close, others] :
         {Case{edda, [] { tapText("Confirm"); }, "(2)Osric;Osmund"}, Case{osmund, [] { tapText("Cancel"); }, "(1)Osric"},
          Case{osric, [] { press(Key::Back); }, ""}}) {
        tapPicture("search_icon.png");
        // The member leaves while the choice is open. The game learns of it only through the state
        // it fetches next.
        setMembership(server, leaver, "", 0);
        fetchState();
        close();
        settle();
        EXPECT_TRUE(front<MailWritePopUpView>());
        EXPECT_THAT(typed(), testing::StartsWith(std::string(others) + "|"));
    }
}

// Here the player herself loses her membership while choosing. The message has to come up over the
// list, and confirming it must leave no view behind.
TEST_F(Letters, WhoLeavesTheAllianceChoosesNoMoreAmongItsMembers) {
    open(ChooseUserView::create(USER_SOURCE::Alliance, 0, "", ""));
    setMembership(server, server.uid(), "", 0);
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Text::notInAlliance)));
    tapAndWait("Confirm");
    EXPECT_FALSE(isAnyViewOpen());
}

/// Whether words to many have arrived, nobody can tell afterwards, unless they never went out.
TEST_F(Letters, AGiftThatFoundNoLineWaitsInItsBoxAndNobodyWonders) {
    open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    // Passes on a finished choice without opening the list: ids joined by semicolons, names
    // likewise, and their number.
    post(News::receiversChosen, Ref(parseJson(R"(["100000134;100000135", "Osmund;Baldur", 2])")));
    writeWords("For your wall");
    cutLine(server);
    tapPicture("icon_op_mail.png");
    hurry(0.5f);
    tapAndWait("Confirm");
    // Makes sure that an order is really waiting. Without one, the missing message below would
    // prove nothing.
    ASSERT_TRUE(transport().countUnderWay() > 0);
    hurry(21);
    server.isOpen = true;
    // Waits the full 12 and expects the question not to appear. The order never left the phone, so
    // there is no doubt to tell her about.
    EXPECT_FALSE(passUntil([] { return std::ranges::count(screen(), textFor(Text::wordsMayHaveArrived)) > 0; }, 12));
    EXPECT_THAT(typed(), testing::HasSubstr("For your wall"));
}

TEST_F(Letters, WhoConfirmsHisReceiversBeforeTheListIsThereStillReadsTheirNames) {
    open(MailWritePopUpView::createWithGift("", 200201, ItemId::AllianceGift));
    // The list takes 3 to come, and the first Confirm falls after 1. By the second, another 4 have
    // passed and the names are there.
    server.delay = 3;
    // Two ids are handed in as chosen already, joined by commas. Only Osmund is on the list that
    // arrives, so the number shown is 1.
    openFullView(ChooseUserView::create(USER_SOURCE::Alliance, 0, "", std::string(osmund) + ",100000000"));
    pass(1);
    tapText("Confirm");
    hurry(4);
    tapText("Confirm");
    hurry(1);
    EXPECT_THAT(typed(), testing::HasSubstr("(1)Osmund")) << "the other has left the alliance";
}

}  // namespace
