/*
 * Plays the chat window as its user does, by typing, tapping and pulling, and then reads the
 * screen, the chat's lists and the requests that were sent. ChatWindow opens the view for a
 * channel, an alliance's board or the horn, and has others speak through the server;
 * ChatWindowOfNewcomer does the same for a player without an alliance. Words not yet sent are kept
 * per chat and per board outside the window, which is why many tests close and reopen it. The
 * window needs time to draw and to get answers, so the order of tapping, passing time and checking
 * matters.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/home/AllianceFunView.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/News.h"
#include "game/chat/OldLines.h"
#include "game/chat/window/ChatFunView.h"
#include "game/chat/window/ChatView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailService.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/map/TilePanels.h"
#include "game/world/MapUpdates.h"
#include "game/world/navigation/BookmarkRules.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "host/server/people/Alliances.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Talk.h"
#include "tests/game/chat/Writing.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr int horn = 200011;

class ChatWindow : public Story {
protected:
    using Story::Story;

    // Hides the open of Story, so tests that need another view have to write Story::open. A
    // hornMode of 1 opens the window ready to blow the horn.
    static void open(int mode, std::string_view board = {}, int hornMode = 0) {
        Story::open(ChatView::create(mode, board, hornMode));
    }
    static bool isMenuOpen() { return front<ChatFunView>(); }
    // The chat is told first that it has missed something, so that it goes and asks for these
    // lines. The :: is needed because this method hides the free function of the same name.
    void sayUnheard(int channel, int first, int last) {
        chat().expectMissedLines();
        ::sayUnheard(server, channel, first, last);
    }
    // The fields in more are sent along with the line, such as its post. Time passes afterwards so
    // that an open window can show it.
    void hear(int channel, const char* uid, std::string_view text, std::string_view more = "{}") {
        say(server, channel, uid, text, more);
        pass(0.1f);
    }
};

class ChatWindowOfNewcomer : public ChatWindow {
protected:
    ChatWindowOfNewcomer() : ChatWindow(newcomer) {}
};

}  // namespace

TEST_F(ChatWindow, SpeaksInBothChatsAndKeepsTheDraft) {
    open(ChatChannel::Country);
    write("Good day");
    tapText("Send");
    EXPECT_THAT(screen(), Contains("Good day"));
    // Sending empties the box, and its counter goes back to zero.
    EXPECT_THAT(screen(), Contains("0/500"));

    tapText("Alliance");
    EXPECT_THAT(screen(), Not(Contains("Good day")));
    write("Только для своих");
    // The window is closed with the draft in it and a new one is opened, so the words can't have
    // survived in the window itself.
    press(Key::Back);
    pass(1);
    open(ChatChannel::Alliance);
    tapText("Send");
    EXPECT_TRUE(sent.has("al.msg", R"({"msg": "Только для своих"})"));
}

TEST_F(ChatWindow, WordsForSomeStandInNoOthersBox) {
    // Looks up the box anew each time, since every opening makes another one.
    auto box = [] { return shown<InputFieldMultiLine>()->getText(); };
    open(ChatChannel::Alliance);
    write("We march at dawn");
    tapText("Kingdom");
    EXPECT_EQ(box(), "");
    press(Key::Back);
    pass(1);
    open(CommentBoard::list, "al_lance");
    EXPECT_EQ(box(), "");
    write("Well fought!");
    press(Key::Back);
    pass(1);
    open(CommentBoard::list, "al_wolves");
    EXPECT_EQ(box(), "");
    // Back to the first board: its words must have outlasted the visit to another one, just as the
    // alliance's have below.
    open(CommentBoard::list, "al_lance");
    EXPECT_EQ(box(), "Well fought!");
    open(ChatChannel::Alliance);
    EXPECT_EQ(box(), "We march at dawn");
}

TEST_F(ChatWindow, WordsForFormerAlliesReachNoOthers) {
    open(ChatChannel::Alliance);
    write("We march at dawn");
    alliances().exitAlliance();  // by a push, while he writes
    popups().removeAllPopupView();
    pass(0.5f);
    // Joins other people after leaving. The box belongs to the same channel as before, so the
    // draft would show up here if leaving had not thrown it away.
    player().setAllianceId("al_wolves");
    open(ChatChannel::Alliance);
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "");
}

TEST_F(ChatWindow, WhoIsRemovedFromHisAllianceReadsAndWritesThereNoMore) {
    open(ChatChannel::Alliance);
    hear(ChatChannel::Alliance, edda, "We march at dawn");
    write("I am with you");
    // The removal comes from the server while the window is open. Lines, draft and membership must
    // all go, and the window has to show the invitation to join instead.
    deliverPush("push.al.leave", "{}");
    tapAndWait(textFor(Text::confirm));
    EXPECT_FALSE(player().isInAlliance());
    EXPECT_THAT(screen(), Not(Contains("We march at dawn")));
    EXPECT_THAT(screen(), Contains(textFor(Text::joinAllianceToChat)));
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "");
}

TEST_F(ChatWindow, RefusesToSpeakTooFast) {
    open(ChatChannel::Country);
    // The second line follows within the waiting time between two posts, so it is held back and
    // stays in the box.
    for (auto* text : {"One", "Two"}) {
        write(text);
        tapText("Send");
    }
    EXPECT_EQ(sent.count("chat.country"), 1);
    pass(0.1f);
    type(" more");
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Two more") << "the box still listens";
}

TEST_F(ChatWindow, WhoHasSaidNothingMaySpeakAtOnce) {
    toolOf(horn).setCNT(1);
    open(ChatChannel::Country, "", 1);
    write("Hear me!");
    // Asking for the horn and thinking better of it must not start the waiting time, or the second
    // Send would be refused instead of asking again.
    for (auto* button : {"Send", "Cancel", "Send"}) tapText(button);
    EXPECT_TRUE(front<YesNoDialog>());
    popups().removeAllPopupView();
    open(ChatChannel::Alliance);
    // An empty box sends nothing, so this tap must not start the waiting time either; the real
    // line right after it has to go out.
    tapText("Send");
    write("We march at dawn");
    tapText("Send");
    EXPECT_EQ(sent.count("al.msg"), 1);
}

TEST_F(ChatWindow, ADoubleTapAtTheEndOfTheBoxSendsNoHalfSentence) {
    open(ChatChannel::Country);
    write("We march at");
    pass(0.5f);
    auto* box = shown<InputFieldMultiLine>();
    auto [width, height] = box->getContentSize();
    // One tap lands 5 inside the right edge of the box and the next 15 beyond it. Had the second
    // one sent the words, the box would be empty.
    for (float place : {width - 5, width + 15}) {
        tap(box->toWorld({place, height / 2}));
        pass(0.1f);
    }
    EXPECT_EQ(box->getText(), "We march at");
}

TEST_F(ChatWindow, WhatTheServerRefusesStandsInTheBoxAgain) {
    // Four lines are sent in a row, and the waiting time would turn the later ones away before the
    // server could refuse them.
    chat().m_postInterval = 0;
    // The plus signs turn the enumerators into plain ints, so that all rows have the type of the
    // first.
    for (auto [command, mode, board, hornMode] : {std::tuple("chat.country", +ChatChannel::Country, "", 0),
                                                  {"chat.notice", +ChatChannel::Country, "", 1},
                                                  {"al.msg", +ChatChannel::Alliance, "", 0},
                                                  {"al.comment", CommentBoard::list, "al_ravens", 0}}) {
        refuse(command, Refusal::NotAllowed);
        open(mode, board, hornMode);
        write("Long thought about");
        tapText("Send");
        if (hornMode == 1) tapText("Confirm");
        EXPECT_EQ(sent.count(command), 1);
        EXPECT_THAT(screen(), Contains(textFor(Refusal::NotAllowed))) << command;
        popups().removeAllPopupView();
        pass(0.5f);
        // The same hint is expected in each round, so one left over from this round would satisfy
        // the next check.
        popups().removeAllFlyHints();
        EXPECT_EQ(keptWords().take(WordsBox::ofList(mode, board)).words, "Long thought about") << command;
        // The horn writes in the same box as the kingdom's chat, so the second round would
        // otherwise begin with the words of the first.
        keptWords().write(WordsBox::ofList(mode, board), {});
    }
}

TEST_F(ChatWindow, WordsWaitInTheirBoxBehindAnotherWindowUntilTheyAreSent) {
    open(ChatChannel::Country);
    write("To all");
    // Two letters now lie on top of the chat. Going back uncovers them one by one, and each box
    // must show its own words, not those last typed.
    MailOpening::openMailDialogViewFirst("Osmund", osmund);
    pass(0.5f);
    write("To Osmund");
    MailOpening::openMailDialogViewFirst("Baldur", baldur);
    pass(0.5f);
    for (auto* words : {"To Osmund", "To all"}) {
        popups().goBackPopupView();
        pass(1);
        EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), words);
        tapText("Send");
        pass(1);
        EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "");
    }
}

TEST_F(ChatWindow, TheHornCostsTheItemOrGold) {
    auto& item = toolOf(horn);
    chat().m_postInterval = 0;
    open(ChatChannel::Country, "", 1);
    write("Hear me!");
    tapText("Send");
    tapText("Confirm");
    // One of three horns is used up, and only after the question has been confirmed.
    EXPECT_EQ(item.getCNT(), 2);
    EXPECT_THAT(screen(), Contains("Hear me!"));

    // Without an item the same steps are paid in gold, 50 for a call.
    item.setCNT(0);
    auto gold = player().gold;
    write("Again!");
    tapText("Send");
    tapText("Confirm");
    EXPECT_EQ(player().gold, gold - 50);

    // In seconds. The game knows of the ban itself, so it must refuse without asking the server:
    // the count of requests stays at the two calls before.
    chat().setNoticeBanTime(double(unixTime() + 100));
    write("And again!");
    tapText("Send");
    EXPECT_THAT(textsOn(front()), Contains(HasSubstr("You may not blow the horn")));
    EXPECT_EQ(sent.count("chat.notice"), 2);
}

TEST_F(ChatWindow, WhoThinksBetterOfTheHornKeepsHisWords) {
    open(ChatChannel::Country, "", 1);
    write("Hear me!");
    for (auto* button : {"Send", "Cancel"}) tapAndWait(button);
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Hear me!");
    EXPECT_EQ(sent.count("chat.notice"), 0);
}

TEST_F(ChatWindow, WhoLacksTheGoldForTheHornFindsHisCallAgainAfterTheTreasury) {
    toolOf(horn).setCNT(0);
    player().gold = 1;
    open(ChatChannel::Country, "", 1);
    write("Hear me!");
    // The call costs 50 and the player has 1 gold, so confirming leads to an offer to buy some and
    // no request is sent. The treasury then covers the chat until Back is pressed.
    for (auto* button : {"Send", "Confirm", "Buy gold"}) tapText(button);
    pass(1);
    EXPECT_EQ(sent.count("chat.notice"), 0);
    EXPECT_THAT(screen(), Not(Contains("Hear me!")));
    press(Key::Back);
    pass(1);
    EXPECT_THAT(screen(), Contains("Hear me!"));
}

TEST_F(ChatWindow, TheHornRefusesWhatIsTooLongForIt) {
    std::string call(size_t(chat().getNoticeCharMax()) + 1, 'a');
    // Put into the store rather than typed. Plain lines and the horn share this box, so words too
    // long for the horn may well stand in it when the horn is chosen.
    keptWords().write(WordsBox::ofList(ChatChannel::Country), {call});
    open(ChatChannel::Country, "", 1);
    tapText("Send");
    ASSERT_THAT(screen(), Contains("That message is too long."));
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), call);
}

TEST_F(ChatWindow, KeepsThePlaceWhileOlderAndNewerLinesCome) {
    for (int i = 1; i <= 30; ++i) say(server, ChatChannel::Alliance, edda, fmt::format("Line {}", i));
    pass(0.5f);
    chat().forgetAllianceMessages();
    open(ChatChannel::Alliance);
    EXPECT_THAT(screen(), Contains("Line 30"));

    auto* list = shown<ListView>();
    list->scrollToStart();
    // The reader is at the top, so a new line at the bottom must not move the list.
    hear(ChatChannel::Alliance, edda, "News");
    EXPECT_THAT(screen(), Contains("Line 11"));
    pull(list, -300);
    EXPECT_EQ(list->count(), 31);
    EXPECT_THAT(screen(), testing::AllOf(Contains("Line 11"), Not(Contains("Line 1"))));

    // At the end of the list it is the other way round: the view follows what is new.
    list->scrollToEnd();
    hear(ChatChannel::Alliance, edda, "More news");
    EXPECT_THAT(screen(), Contains("More news"));
}

TEST_F(ChatWindow, ForgetsOldLinesOnceThePlayerReadsThemNoMore) {
    // Fills the list to its limit, so that each further line calls for dropping an old one.
    for (size_t i = 1; i <= OldLines::mostHeld; ++i)
        chat().receiveChat(recordOf({{"type", +ChatChannel::Country}, {"msg", fmt::format("Line {}", i)}}));
    open(ChatChannel::Country);
    auto* list = shown<ListView>();
    // While the reader is at the top, the oldest line stays although the limit is passed. It is
    // dropped with the next line once he has moved to the end, in the first round, or closed the
    // window, in the second.
    for (bool leaves : {false, true}) {
        list->scrollToStart();
        auto oldest = wordsIn(ChatChannel::Country).front();
        hear(ChatChannel::Country, edda, "News");
        EXPECT_THAT(screen(), Contains(oldest));
        if (leaves) popups().removeAllPopupView();
        else list->scrollToEnd();
        pass(0.5f);
        hear(ChatChannel::Country, edda, "More news");
        EXPECT_EQ(wordsIn(ChatChannel::Country).size(), OldLines::mostHeld);
    }
}

TEST_F(ChatWindow, ShowsWhatWasSaidBeforeTheFirstLineThatWasHeard) {
    sayUnheard(ChatChannel::Country, 1, 5);
    hear(ChatChannel::Country, edda, "News");
    sent.clear();
    open(ChatChannel::Country);
    // The fetched lines are put before the one heard live, although they came later.
    EXPECT_THAT(wordsIn(ChatChannel::Country), ElementsAre("Line 1", "Line 2", "Line 3", "Line 4", "Line 5", "News"));
    // Going back and forth between the tabs must not ask again; the two requests are one for each
    // chat.
    tapAll({"Alliance", "Kingdom"});
    EXPECT_EQ(sent.count("chat.get"), 2) << "once for each chat";
}

TEST_F(ChatWindow, TheHudShowsWhatWasSaidBefore) {
    sayUnheard(ChatChannel::Alliance, 1, 3);
    hud().changeChatChannel(ChatChannel::Alliance);
    pass(0.3f);
    EXPECT_THAT(screen(), Contains(HasSubstr("Line 3")));
}

TEST_F(ChatWindow, ALostConnectionCostsNoLines) {
    open(ChatChannel::Alliance);
    hear(ChatChannel::Alliance, edda, "Before");
    // Lines are said while the player hears nothing, and then the state is fetched as after a lost
    // connection, which makes the chat catch up.
    auto loseLineWhile = [&](int first, int last) {
        sayUnheard(ChatChannel::Alliance, first, last);
        fetchState();
    };
    loseLineWhile(1, 2);
    EXPECT_THAT(wordsIn(ChatChannel::Alliance), ElementsAre("Before", "Line 1", "Line 2"));
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Before", "Line 2"}));

    loseLineWhile(3, 33);
    ASSERT_FALSE(wordsIn(ChatChannel::Alliance).empty());
    EXPECT_EQ(wordsIn(ChatChannel::Alliance).front(), "Line 14") << "no line before one that is missing";
    shown<ListView>()->scrollToStart();
    pull(shown<ListView>(), -300);
    // The pull brings the rest from the history: 33 numbered lines and "Before".
    EXPECT_EQ(wordsIn(ChatChannel::Alliance).size(), 34u);
}

TEST_F(ChatWindow, TheKingdomsChatKeepsWhatCantBeFetchedAgain) {
    open(ChatChannel::Country);
    hear(ChatChannel::Country, edda, "Before");
    sayUnheard(ChatChannel::Country, 1, 30);
    fetchState();
    // 30 missed lines don't fit in one page either, but here "Before" stays, unlike in the
    // alliance's list above.
    EXPECT_THAT(wordsIn(ChatChannel::Country), testing::IsSupersetOf({"Before", "Line 30"}));
}

TEST_F(ChatWindow, ABoardSurvivesALostConnection) {
    open(CommentBoard::list, "al_ravens");
    refuse("al.commentview", "not_found");  // what is shown stays until there is something newer
    fetchState();
    // A line in another chat makes the chat report a change while the board is open; the board
    // must not lose its comments over it.
    hear(ChatChannel::Country, edda, "News");
    EXPECT_THAT(screen(), Contains(HasSubstr("our woods")));
}

TEST_F(ChatWindow, ALateAnswerDoesNotFillAnotherBoard) {
    auto readBoard = [] { open(CommentBoard::list, "al_ravens"); };
    auto readAnother = [this] {
        press(Key::Back);
        // The second board gets no comments of its own, so whatever appeared on it could only come
        // from the late answer for the first one.
        refuse("al.commentview", "not_found");
        open(CommentBoard::list, "al_wolves");
    };
    answerLate(server, readBoard, readAnother);
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("our woods"))));
}

TEST_F(ChatWindow, ALateAnswerBringsNothingBackOfAnAllianceThatWasLeft) {
    sayUnheard(ChatChannel::Alliance, 1, 3);
    // Three ways to ask for the alliance's lines, each with an answer that may arrive after the
    // player has left.
    const std::function<void()> requests[] = {
        [] { chat().fetchMissedLines(ChatChannel::Alliance); },
        [] { (new GetMsgBySeqIdCommand(1, 3, ServiceChannel::Alliance, ""))->sendAndRelease(); },
        [] { chat().getNewMsg(""); },
    };
    for (auto& request : requests) {
        // The round before has ended his membership, so he has to be a member again to ask.
        player().setAllianceId("al_ravens");
        answerLate(server, request, [] { alliances().exitAlliance(); });
        // The difference of the addresses is the place in the array, so a failure tells which
        // request it was.
        EXPECT_THAT(wordsIn(ChatChannel::Alliance), testing::IsEmpty()) << &request - requests;
    }
}

TEST_F(ChatWindow, RowsGrowWithTheirTextAndTellTheTimeAfterASilence) {
    auto& lines = chat().m_countryMsgs = std::vector<ChatInfo>(4);
    // The silence is counted from the last row that tells its time, not from the line before. 599
    // after the first is too soon, 700 is enough, and 1200 is only 500 after that one. So rows 0
    // and 2 get a time and are 130 high, against 100 for row 1.
    for (int i = 0; int64_t time : {0, 599, 700, 1200}) lines[size_t(i++)].time = unixTime() - 200'000 + time;
    lines[3].translationMsg = "1\n2\n3\n4";
    TextMeasure measure(ChatCell::fontSize);
    auto rows = ChatCell::rowsOf(ChatChannel::Country, "", measure);
    EXPECT_EQ(rows[0].size.height, 130);
    EXPECT_EQ(rows[1].size.height, 100);
    EXPECT_EQ(rows[2].size.height, 130);
    // The height follows the translation, as that is what is displayed: four lines of text plus 55
    // around them, with no time above.
    EXPECT_NEAR(rows[3].size.height, 4 * measure.heightOf("1", "", 450) + 55, 3);
    EXPECT_EQ(lines[2].timeText, CCCommonUtils::timeStampToDHM(lines[2].time));
}

TEST_F(ChatWindow, ALineOfTodayTellsItsDateTomorrow) {
    open(ChatChannel::Country);
    deliverPush("push.chat", R"({"type": 0, "senderUid": "7", "msg": "Good night"})");
    auto sentAt = chat().m_countryMsgs.back().time = unixTime();
    // Leaves a single line, so that the time found on the screen can't be that of another.
    chat().m_countryMsgs = {chat().m_countryMsgs.back()};
    // The list was changed by hand, so the window has to be told to draw it again.
    post(News::chatChanged);
    EXPECT_THAT(screen(), Contains(CCCommonUtils::timeStampToHour(sentAt)));
    // A day later the hour alone would mislead, so the date has to appear without any new line
    // arriving.
    skip(24 * 60 * 60);
    EXPECT_THAT(screen(), Contains(CCCommonUtils::timeStampToDHM(sentAt)));
}

TEST_F(ChatWindow, RemembersThatTheOriginalIsWanted) {
    open(ChatChannel::Country);
    deliverPush("push.chat",
                R"({"type": 0, "senderUid": "7", "msg": "Danke", "translationMsg": "Thanks", "originalLang": "de"})");
    EXPECT_THAT(screen(), Contains("Thanks"));
    tapText("Translated from: German");
    // A new line draws the list again, which must not undo the choice of the original.
    hear(ChatChannel::Country, edda, "Next");
    EXPECT_THAT(screen(), testing::AllOf(Contains("Danke"), Not(Contains("Thanks"))));
}

TEST_F(ChatWindow, OnlyATranslationCanBeTurnedBack) {
    open(ChatChannel::Country);
    hear(ChatChannel::Country, edda, "Good day");
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::originalWording))));
}

TEST_F(ChatWindow, ASharedPlaceIsATapAway) {
    Vec2 tile = world().getPointByIndex(783618);
    // Each entry holds the kingdom that the map should show and one way to share the place. The
    // last is a line from an ally, whose msgarr carries the two coordinates and then the kingdom.
    const std::pair<int, std::function<void()>> ways[] = {
        {2, [&] { shareWithAlliance(tile, 2); }},
        {1, [&] { shareWithAlliance(tile, 1); }},
        {1, [&] { announceTile(783618, Text::joinMyRallyAt); }},
        {2, [&] { say(server, ChatChannel::Alliance, edda, "Rally!", R"({"post": 8, "msgarr": ["565", "652", "2"]})"); }}};
    for (auto& [kingdom, share] : ways) {
        // Lifts the wait between two shares, which would otherwise stop the later rounds.
        state().lastShareTime = 0;
        share();
        settle();
        popups().removeAllFlyHints();
        open(ChatChannel::Alliance);
        tapText(wordsIn(ChatChannel::Alliance).back());
        ASSERT_TRUE(passUntil([] { return WorldMapView::instance() && WorldMapView::instance()->panels().getMenu(); }));
        EXPECT_EQ(shownKingdom(), kingdom);
        EXPECT_EQ(world().openTileIndex, -1);
        // The jump to the map has to close the chat window, or it would cover the place.
        EXPECT_FALSE(isAnyViewOpen());
        // The next round waits for a menu to open, and one left from this round would end that
        // wait too early.
        WorldMapView::instance()->panels().closeMenu();
    }
}

TEST_F(ChatWindow, APlaceInTheKingdomsWarIsOutOfReachFromHome) {
    // The same line as above except for the last number: 5001 is a kingdom that can't be visited
    // from here, so the tap gives a hint and the chat stays open.
    say(server, ChatChannel::Alliance, edda, "Rally!", R"({"post": 8, "msgarr": ["565", "652", "5001"]})");
    settle();
    open(ChatChannel::Alliance);
    tapText(wordsIn(ChatChannel::Alliance).back());
    EXPECT_THAT(screen(), Contains(textFor(Text::placeLiesInKingdomWar)));
    EXPECT_TRUE(front<ChatView>());
}

TEST_F(ChatWindow, WhoIsBlockedTakesHisOwnLinesAlongAndNoOthers) {
    for (int i = 1; i <= 60; ++i) say(server, ChatChannel::Alliance, i % 2 ? edda : osric, fmt::format("Line {}", i));
    pass(0.5f);
    chat().forgetAllianceMessages();
    open(ChatChannel::Alliance);
    ASSERT_EQ(wordsIn(ChatChannel::Alliance).size(), 20u);
    auto readAll = [] {
        // 60 lines are three pages of 20, so four pulls from the top are enough to reach the
        // first.
        for (int pulls = 0; pulls < 4; ++pulls) {
            shown<ListView>()->scrollToStart();
            pull(shown<ListView>(), -300);
        }
        return wordsIn(ChatChannel::Alliance);
    };
    ChatLineActions::shieldPlayer(edda);
    settle();
    // Asks for new lines right after the block, as an answer from the server could bring hers
    // back.
    chat().getNewMsg("");  // as when she joins an alliance
    settle();
    EXPECT_THAT(screen(), Not(Contains("Line 59")));
    auto heard = readAll();
    EXPECT_EQ(heard.size(), 30u);
    EXPECT_EQ(heard.front(), "Line 2");

    // The request for the lines is lost, so unblocking can't show her lines yet. The list must
    // then stay as it was rather than become empty.
    auto line = PoorLine::losing(server, "chat.get");
    ChatLineActions::unShieldPlayer(edda, "Edda");
    settle();
    EXPECT_EQ(wordsIn(ChatChannel::Alliance), heard) << "until the lines have come anew";
    line.heal();
    // After the line is healed, a new connection makes the chat fetch again, and all 60 lines can
    // be read.
    server.loseConnection();
    fetchState();
    EXPECT_EQ(readAll().size(), 60u);
}

TEST_F(ChatWindow, TheMenuIsForTheLineThatWasTapped) {
    open(ChatChannel::Country);
    hear(ChatChannel::Country, baldur, "Go away");
    // The sender's alliance is looked up before the menu opens; if that fails, there is no menu.
    refuse("al.check", "not_found");
    tapText("Go away");
    EXPECT_FALSE(isMenuOpen());

    // While the lookup is under way, a line of Edda's is put at the front. It moves Baldur's line
    // by one place and may move the whole vector in memory, so the menu must not depend on an
    // index or a reference from before.
    server.on("al.check", [](auto&, Reply&) { chat().m_countryMsgs.emplace(chat().m_countryMsgs.begin())->uid = edda; });
    tapText("Go away");
    tapText("Block");
    tapText("Confirm");
    EXPECT_TRUE(state().chatShieldInfo.isShield(baldur));
    EXPECT_FALSE(isMenuOpen());

    // A horn is heard even from blocked players, which leaves a line to tap for unblocking him.
    hear(ChatChannel::Country, baldur, "Hear me!", R"({"post": 6})");
    tapText("Hear me!");
    tapText("Unblock");
    EXPECT_FALSE(state().chatShieldInfo.isShield(baldur));
    tapText("Hear me!");
    tapText("Write a message");
    EXPECT_TRUE(front<MailDialogView>());
}

TEST_F(ChatWindow, TheMenuOffersWhatThePlayerMayDo) {
    using enum ChatBtnType;
    struct Case {
        int list;
        const char *sender, *sendersAlliance;
        int rank, gmFlag;  // of the player; rank 0 without an alliance
        std::vector<ChatBtnType> entries;
    };
    // The rows come in pairs that differ in little. A gmFlag of 2 gives Ban and 1 does not. In the
    // kingdom's chat rank 4 may invite and rank 2 may not, on a board rank 3 already may, but
    // Block there takes rank 4. BlockAlliance appears only for a writer from another alliance,
    // Join only for a reader without one. His own lines and those of the system can just be
    // copied.
    const Case cases[] = {
        {ChatChannel::Country, rowena, "al_ravens", 5, 3, {Copy}},
        {ChatChannel::Alliance, systemSender, "", 5, 3, {Copy}},
        {ChatChannel::Alliance, osmund, "al_ravens", 5, 0, {Block, Copy, Mail, View}},
        {ChatChannel::Country, baldur, "", 4, 2, {Invite, Block, Copy, Mail, View, Ban}},
        {ChatChannel::Country, baldur, "", 2, 1, {Block, Copy, Mail, View}},
        {ChatChannel::Country, baldur, "al_wolves", 5, 0, {Block, Copy, Mail, View}},
        {ChatChannel::Country, baldur, "al_wolves", 0, 0, {Join, Block, Copy, Mail, View}},
        {CommentBoard::list, baldur, "al_wolves", 4, 0, {Block, BlockAlliance, Copy, Mail, View}},
        {CommentBoard::list, osmund, "al_ravens", 4, 0, {Block, Copy, Mail, View}},
        {CommentBoard::list, baldur, "", 4, 0, {Invite, Block, Copy, Mail, View}},
        {CommentBoard::list, baldur, "", 3, 0, {Invite, Copy, Mail, View}},
        {CommentBoard::list, baldur, "al_wolves", 3, 0, {Copy, Mail, View}},
    };
    for (auto& one : cases) {
        ChatInfo line;
        line.uid = one.sender;
        // Fills in what the lookup of the sender's alliance would have found, since no request is
        // made here.
        line.asn = line.senderAllianceId = chat().m_checkedAllianceId = one.sendersAlliance;
        player().setAllianceId(one.rank > 0 ? "al_ravens" : "");
        ownAlliance().rank = one.rank;
        player().gmFlag = one.gmFlag;
        EXPECT_EQ(ChatFunView::entriesFor(line, one.list), one.entries) << &one - cases;
    }
}

TEST_F(ChatWindow, ABanShowsOnceTheServerAgrees) {
    // Changes only what the game believes. That is enough to show the button, but the server still
    // refuses, so the button must keep its wording.
    player().gmFlag = 3;
    open(ChatChannel::Alliance);
    hear(ChatChannel::Alliance, edda, "Rude words");
    tapText("Rude words");
    tapText("Silence");
    tapText("Confirm");
    EXPECT_THAT(textsOn(front()), Contains("Silence"));

    // Now the server's record agrees, and the same taps turn the button into "Silenced".
    server.player()->dictionary("user")->set("gmFlag", 3);
    tapText("Silence");
    tapText("Confirm");
    EXPECT_TRUE(sent.has("chat.ban", R"({"uid": "100000103", "time": 3600})"));
    EXPECT_THAT(textsOn(front()), Contains("Silenced"));
}

TEST_F(ChatWindow, ReadsAndWritesOnABoard) {
    open(CommentBoard::list, "al_ravens");
    write("We have room.");
    tapText("Send");
    std::vector<std::string> comments;
    for (auto& comment : chat().m_commentMsgs) comments.push_back(comment.msg);
    EXPECT_THAT(comments, ElementsAre(HasSubstr("our woods"), HasSubstr("an archer"), "We have room."));

    // The comment was first added by the game itself. Its type and portrait must be the same after
    // the board has been fetched, or it would change its looks on the next visit.
    auto looks = [] {
        auto& comment = chat().m_commentMsgs.back();
        return std::pair(comment.msgType, comment.headPic);
    };
    auto written = looks();
    CommentBoard::fetch("al_ravens");
    settle();
    EXPECT_EQ(looks(), written);

    takeRank(server, AllianceRank::Officer);
    // The box still has the keyboard open from writing, so it is closed before a comment is
    // tapped.
    shown<InputFieldMultiLine>()->closeIME();
    tapText(comments[0]);
    tapText("Block alliance");
    tapText("Confirm");
    // The first comment comes from a writer of al_wolves, so it is his alliance that gets blocked,
    // not the one that owns the board.
    EXPECT_TRUE(sent.has("al.comment.shield.add", R"({"allianceId": "al_wolves"})"));
    EXPECT_THAT(screen(), Contains(HasSubstr("can't write on your board any more.")));
}

TEST_F(ChatWindow, AnOfficerBarsAnAllyFromTheBoardAndLetsHimWriteAgain) {
    takeRank(server, AllianceRank::Officer);
    // Written straight into the server's record, as if Osmund had commented before the board was
    // opened.
    listAt(*ownAlliance(server), "comments").add(recordOf({{"uid", osmund}, {"msg", "Bah!"}, {"time", ServerTime::now()}}));
    open(CommentBoard::list, "al_ravens");
    for (auto* text : {"Bah!", "Block player", "Confirm"}) tapAndWait(text);
    EXPECT_THAT(screen(), Contains(textFor(Text::playerIsBarred, "Osmund")));
    hurry(5);
    for (auto* text : {"Bah!", "Block player"}) tapAndWait(text);
    EXPECT_THAT(screen(), Contains(textFor(Text::playerIsBarred, "Osmund"))) << "and nobody asks whether to bar him again";

    // The way back leads through another view, with a list of those barred. Once he is unblocked,
    // that list has to say that it is empty.
    popups().removeAllPopupView();
    Story::open(AllianceFunView::create());
    tapAndWait(textFor(Text::blockedBoardWriters));
    EXPECT_THAT(screen(), Contains(HasSubstr("Osmund")));
    tapAndWait("Unblock");
    EXPECT_THAT(screen(), Contains(textFor(Text::boardBlocksNoPlayer)));
}

TEST_F(ChatWindow, AsksOnceForASharedReport) {
    open(ChatChannel::Alliance);
    // Each kind of shared report is asked for with a mail type of its own.
    for (auto [post, type] : {std::pair(+ChatPost::Battle, +MailType::Battle), {ChatPost::Report, MailType::ScoutReport}}) {
        hear(ChatChannel::Alliance, osmund, "-",
             fmt::format(R"({{"post": {}, "reportLang": "115277", "reportDef": "Baldur", "reportUid": "gone"}})", post));
        // Requests are lost from here on, so the first is still unanswered when the second tap
        // comes. That tap must not send another.
        auto line = PoorLine::losing(server);
        sent.clear();
        auto* button = firstOf<ControlButton>(shown<ListView>()->rowAt(shown<ListView>()->count() - 1));
        for (int taps = 0; taps < 2; ++taps) {
            tap(button);
            pass(0.3f);
        }
        EXPECT_TRUE(sent.has("mail.read", fmt::format(R"({{"uid": "gone", "type": "{}"}})", type)));
        EXPECT_EQ(sent.count("mail.read"), 1) << type;
        line.heal();
        // The lost request would count as under way in the next round and could keep its own from
        // being sent.
        transport().clearAllRequest();
        pass(0.3f);
    }
}

TEST_F(ChatWindow, ReadsThatASharedReportIsGone) {
    open(ChatChannel::Alliance);
    // The report does not exist on the server, and the hint must fit the kind of report that was
    // tapped.
    for (auto [post, notice] :
         {std::pair(+ChatPost::Battle, Text::battleReportIsGone), {ChatPost::Report, Text::scoutReportIsGone}}) {
        hear(ChatChannel::Alliance, osmund, "-",
             fmt::format(R"({{"post": {}, "reportLang": "115277", "reportDef": "Baldur", "reportUid": "gone"}})", post));
        tapAndWait(firstOf<ControlButton>(shown<ListView>()->rowAt(shown<ListView>()->count() - 1)));
        EXPECT_THAT(screen(), Contains(textFor(notice)));
        popups().removeAllFlyHints();
    }
}

TEST_F(ChatWindowOfNewcomer, AppliesToAnAllianceThatRecruits) {
    open(ChatChannel::Country);
    // Post 3 is a call for members, and its row has a Join button of its own.
    hear(ChatChannel::Country, baldur, "Join us", R"({"post": 3})");
    answerWith("al.apply", "{}");
    tapText("Join");
    EXPECT_TRUE(sent.has("al.apply", R"({"allianceId": "al_wolves"})"));
    EXPECT_THAT(screen(), Not(Contains("Join")));
    EXPECT_THAT(screen(), Contains("Your application has gone to WLF."));
    // Closing the window and hearing another line builds the rows anew, so the application has to
    // be remembered outside them.
    press(Key::Back);
    pass(0.5f);
    hear(ChatChannel::Country, edda, "News");
    EXPECT_THAT(screen(), Not(Contains("Join"))) << "nor does the button come back with the next line";
    // The button disappears for the call that was answered, not for the sender: his next call
    // offers it again.
    hear(ChatChannel::Country, baldur, "Join us still", R"({"post": 3})");
    EXPECT_THAT(screen(), Contains("Join"));
}

TEST_F(ChatWindowOfNewcomer, ReadsThatTheSenderHasLeftHisAlliance) {
    open(ChatChannel::Country);
    hear(ChatChannel::Country, baldur, "Good day");
    // He leaves after speaking. His line still carries the old alliance, so Join is offered, and
    // only the answer to the tap shows that there is nothing to join.
    setMembership(server, baldur, "", 0);
    tapText("Good day");
    tapText(textFor(Text::joinAlliance));
    EXPECT_THAT(screen(), Contains(textFor(Text::lordIsInNoAlliance)));
}

TEST_F(ChatWindow, WhatOthersWriteIsOnlyShown) {
    open(ChatChannel::Alliance);
    // Each pair holds a text as it is sent and as it must read on the screen. It is put into the
    // words, the name, the alliance and the language at once, since the row shows more than the
    // words.
    for (auto& [written, read] : hostileTexts()) {
        auto* line = recordOf({{"type", +ChatChannel::Alliance}, {"senderUid", baldur}});
        for (auto* key : {"msg", "senderName", "asn", "originalLang"}) line->set(key, written);
        chat().receiveChat(line);
        pass(0.1f);
        EXPECT_THAT(screen(), Contains(read));
        sent.clear();
        // A tap in the middle of the row has to open the menu like on any other line, and not set
        // off something written in the text. Neither the tap nor Copy may send a request.
        tap(shown<ListView>()->rowAt(shown<ListView>()->count() - 1)->toWorld({300, 40}));
        pass(0.2f);
        ASSERT_TRUE(isMenuOpen());
        tapText("Copy");
        EXPECT_THAT(sent.names(), testing::IsEmpty());
    }
}

TEST_F(ChatWindow, AHornColoursNothingInTheRollingNotice) {
    // The words hold a colour tag and a million letters. The rolling notice is rich text itself,
    // so the tag must not be read as its markup, and the text has to be cut short.
    hear(ChatChannel::Country, baldur, R"(<a color="255,0,0">Herald</a>)" + std::string(1'000'000, 'x'), R"({"post": 6})");
    pass(1);
    auto* strip = firstOf<RichText>(Director::shared().getRunningScene());
    ASSERT_TRUE(strip);
    for (auto& run : strip->getRuns()) {
        EXPECT_NE(run.color, (Color3{255, 0, 0}));
        EXPECT_LT(run.text.size(), 1000u);
    }
}
