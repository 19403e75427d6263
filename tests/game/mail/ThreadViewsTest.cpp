/*
 * Plays through conversations, chat rooms and grouped reports as a player would, and compares the
 * screen, the mails the game holds and the commands it has sent. A mail lives twice, in
 * state().mailList and in the server's Mailbox; many tests shorten or clear the first to see it
 * filled again from the second. News comes in as JSON through the server, or directly through
 * MailConversations where the server is to know nothing of it. Time has to be passed after an
 * action before its result is read, which is what pass and settle are for.
 */
#include "game/base/LocalController.h"
#include "game/battle/RoleConfig.h"
#include "game/chat/ChatController.h"
#include "game/chat/KeptWords.h"
#include "game/chat/ModerationCommands.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/initdata/InitSteps.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/mail/reports/MailResourcePopUpView.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/texts/Dialogs.h"
#include "game/texts/mail/Chat.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/map/TilePanels.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "host/answers/chat/Channels.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/chat/Writing.h"
#include "tests/game/mail/Threads.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// The static helpers work on the game's shared state alone, so they can be handed on as plain
// functions, as deleteFirst is to answerLate. Only receive and hearFromOsmund need the server of
// the running test.
class ThreadViews : public Story {
protected:
    // The result is dereferenced unchecked, so the conversation must exist: after the list is
    // cleared or the mail deleted, something has to open or receive it again first.
    static MailInfo& conversation(const std::string& uid = osmund) {
        return *MailConversations::findConversation(uid, MailType::Player);
    }
    static void openConversation(const char* name = "Osmund", const char* uid = osmund) {
        MailOpening::openMailDialogViewFirst(name, uid);
        pass(0.2f);
    }
    // Returns the first room in the store, which is the new one as long as no other room is held.
    static MailInfo& makeRoom() {
        chatRooms().setChatRoomInfo("Council", "Osmund, Edda", fmt::format("{}|{}", osmund, edda));
        chatRooms().createChatRoom("Welcome");
        pass(0.3f);
        return *MailStore::firstMailOfType(MailType::ChatRoom);
    }
    static void leave() {
        popups().removeAllPopupView();
        pass(0.3f);
    }
    // All copies are sent before any time passes, so they arrive as one burst.
    void receive(std::string_view mail, int times = 1) {
        while (times-- > 0) sendJson(server, mail);
        pass(0.2f);
    }
    void hearFromOsmund(const std::string& text) {
        sendMail(server,
                 recordOf({{"type", +MailType::Conversation}, {"fromUid", osmund}, {"fromName", "Osmund"}, {"contents", text}}));
        pass(0.1f);
    }
    /// The star saves a conversation.
    static void tapStar() {
        // A fixed point on the screen, so this tap misses if the layout moves the star.
        tap(Vec2{596, 1092});
        pass(0.3f);
    }
    // Presses the first button in the list and confirms only if a question has come up, so it also
    // serves where none is asked.
    static void deleteFirst() {
        tap(firstOf<ControlButton>(shown<ListView>()));
        pass(0.3f);
        if (front<YesNoDialog>()) tapText(textFor(Text::confirm));
    }
};

}  // namespace

TEST_F(ThreadViews, AConversationIsBegunAndAnswered) {
    openConversation("Baldur", baldur);
    write("Shall we have peace?");
    tapText("Send");
    // The title is cut from the text itself: its first ten characters, "Shall we h", and three
    // dots.
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Baldur", "title": "Shall we h...", "getUnread": 1})"));
    // Moves the time on so that the partner's first answer has come before it is looked for.
    skip(61);
    EXPECT_THAT(screen(), IsSupersetOf<std::string>({"Shall we have peace?", textFor("mail_first_answer")}));
    EXPECT_EQ(conversation(baldur).alliance, "WLF");

    write("Then");
    leave();
    EXPECT_EQ(conversation(baldur).unread, 0);
    openConversation("Baldur", baldur);
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Then");
    leave();
    // The conversation was opened twice, but the second time there was nothing unread, so no
    // second command goes out.
    EXPECT_EQ(sent.count("chatMail.read"), 1);
}

TEST_F(ThreadViews, TheMessagesGiveWayToALongLetterThatIsWritten) {
    // The second round types nothing: the box must grow for the 120 letters that the first round
    // left behind as a draft, which shows that the layout also follows restored text.
    for (const std::string& typed : {std::string(120, 'a'), std::string()}) {
        openConversation();
        if (!typed.empty()) write(typed);
        auto* box = shown<InputFieldMultiLine>();
        EXPECT_GT(box->getLineNumber(), 2);
        // Heights grow upwards, so the lower edge of the list has to lie above the upper edge of
        // the box.
        EXPECT_GT(shown<ListView>()->toWorld({}).y, box->getInputRect().maxY());
        leave();
    }
}

TEST_F(ThreadViews, AnAnswerReachesItsPartnerThoughSomebodyElseHasTakenHisName) {
    // The name belongs to Baldur but the uid to Osmund. An answer addressed by name alone would go
    // to the wrong man.
    receive(fmt::format(R"({{"type": 1, "fromUid": "{}", "fromName": "Baldur", "contents": "Hail"}})", osmund));
    MailOpening::openConversation(conversation());
    settle();
    // A reference into the server's own record, so its size can be read again after the answer
    // without another look-up.
    auto& messages = *Mailbox(server).conversationWith(osmund, false)->array("chats");
    size_t before = messages.size();
    write("The gate is open at night.");
    tapText("Send");
    settle();
    EXPECT_EQ(messages.size(), before + 1);
    EXPECT_FALSE(Mailbox(server).conversationWith(baldur, false));
}

TEST_F(ThreadViews, ALetterIsNoLongerThanItsReadersCanRead) {
    MailOpening::openMailDialogViewFirst("All allies", player().uid);
    settle();
    // This is 51 characters over the limit. The box has to shorten it while it is written;
    // otherwise readable would cut the parsed message below and the two texts would differ.
    write(std::string(longestShownMessage + 50, 'a') + "!");
    auto letter = shown<InputFieldMultiLine>()->getText();
    MailDialogInfo message;
    message.parse(recordOf({{"type", +MailType::Conversation2}, {"contents", letter}}));
    EXPECT_EQ(readable(message.contents), message.contents);
}

TEST_F(ThreadViews, WritingEndsWhenAViewOpensOverTheBox) {
    openConversation();
    write("  ");
    press(Key::Enter);
    EXPECT_THAT(screen(), Contains(textFor(Text::mailNeedsWords)));
    // The hint for the blank letter now lies over the box, so these keys must not reach it. Back
    // closes the hint, and the box is still empty.
    type("abc");
    pass(0.5f);
    press(Key::Back);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::mailNeedsWords))));
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "");
}

TEST_F(ThreadViews, WhoWritesNothingAsksNobody) {
    open(MailDialogView::create(&makeRoom()));
    write("  ");
    tapText("Send");
    // Two blanks count as nothing written, so no command may leave for the room.
    EXPECT_EQ(sent.count("chat.room.send"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::chatNothingWritten)));
}

TEST_F(ThreadViews, APartnerIsCalledByTheNameThatHeHasNow) {
    hearFromOsmund("Hail");
    // The mail says Osmund, but the name given on opening is newer and wins. A message that names
    // him Oswin then replaces it on the open view, and writing back under the old name must not
    // undo that.
    openConversation("Osbrand", osmund);
    EXPECT_THAT(screen(), Contains(HasSubstr("Osbrand")));
    receive(fmt::format(R"({{"type": 1, "fromUid": "{}", "fromName": "Oswin", "contents": "It is me"}})", osmund));
    EXPECT_THAT(screen(), Contains(HasSubstr("Oswin")));
    leave();
    MailOpening::writeBackTo("Osmund", osmund);  // as an old line of the chat calls him
    pass(0.2f);
    EXPECT_THAT(screen(), Contains(HasSubstr("Oswin")));
}

TEST_F(ThreadViews, WhatIsSeenOfAConversationIsReadAtOnce) {
    hearFromOsmund("Hail");
    openConversation();
    // This one arrives while the view is open. The server's count can only fall to 0 if the
    // reading is reported at once and not when the view is closed.
    hearFromOsmund("Still there?");
    settle();
    EXPECT_EQ(conversation().unread, 0);
    EXPECT_EQ(Mailbox(server).conversationWith(osmund, false)->integer("unread"), 0) << "though she ends the app now";
}

TEST_F(ThreadViews, AMessageIsDeletedOnceHeHasAgreed) {
    receive(R"({"type": 1, "fromUid": "7", "fromName": "Ann", "contents": "Never mind"})");
    openConversation("Ann", "7");
    tap(firstOf<ControlButton>(shown<ListView>()));
    settle();
    // The first tap may only ask: the command goes out after the confirmation.
    EXPECT_EQ(sent.count("mail.delete"), 0);
    tapAndWait(textFor(Text::confirm));
    EXPECT_EQ(sent.count("mail.delete"), 1);
    EXPECT_THAT(screen(), Not(Contains("Never mind")));
}

TEST_F(ThreadViews, AfterAnUnansweredDeletionTheOpenConversationShowsWhatTheServerHas) {
    for (bool isHeard : {true, false}) {
        SCOPED_TRACE(isHeard);
        receive(R"({"type": 1, "fromUid": "7", "fromName": "Ann", "contents": "Never mind"})");
        openConversation("Ann", "7");
        // In the first round the server carries the deletion out and only the answer is lost; in
        // the second it never deletes. The game cannot tell the two apart until it is connected
        // again.
        auto line = isHeard ? PoorLine::losing(server, "mail.delete") : PoorLine::unanswered(server, "mail.delete");
        MailRemoval::removeMailDialog(conversation("7").uid, conversation("7").dialogs.back()->uid);
        settle();
        // The message vanishes at once in both rounds, before any answer.
        EXPECT_THAT(screen(), Not(Contains("Never mind")));
        server.loseConnection();
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 40));
        settle();
        // A deletion that the server has done stays done, while the other one is taken back and
        // the message shows once. The first round leaves none behind, so that one belongs to the
        // second.
        EXPECT_EQ(std::ranges::count(screen(), "Never mind"), isHeard ? 0 : 1);
        leave();
    }
}

TEST_F(ThreadViews, ADraftOutlivesTheMailboxThatIsFetchedAgain) {
    // Both partners are tried because a conversation without messages may not come back with the
    // mailbox, and its draft must survive all the same.
    for (auto [name, uid] : {std::pair("Osmund", osmund), {"Baldur", baldur}}) {  // Baldur has never written
        openConversation(name, uid);
        write("Then");
        leave();
        fetchState();
        openConversation(name, uid);
        EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Then") << name;
        leave();
    }
}

TEST_F(ThreadViews, WhatIsBegunGoesWithItsConversation) {
    // The mail is taken as an owning reference, since its key is still needed to look for the
    // words after it has been removed. An empty result means that the draft went with it.
    auto beginAndDelete = [](CCSafeObject<MailInfo> mail, const std::function<void(const MailInfo&)>& remove) {
        open(MailDialogView::create(mail));
        write("Then");
        leave();
        remove(*mail);
        settle();
        return keptWords().take(WordsBox::ofMail(*mail)).words;
    };
    auto inMailbox = [](auto& mail) { MailRemoval::deleteMail(mail); };
    auto inService = [](auto& mail) { MailRemoval::deleteMailFromAndroid(MailTab::Personal, mail.type, mail.uid, mail.fromUid); };
    hearFromOsmund("Hail");
    // The refused deletion has to come first: it leaves the conversation in place for the next
    // line, which deletes it for good once the line is healed.
    auto line = PoorLine::refusing(server, "chatMail.delete", Refusal::NotAllowed);
    EXPECT_EQ(beginAndDelete(&conversation(), inMailbox), "Then") << "the server keeps it";
    line.heal();
    EXPECT_EQ(beginAndDelete(&conversation(), inMailbox), "");
    EXPECT_EQ(beginAndDelete(&makeRoom(), inMailbox), "");
    // The conversation was deleted above, so a new message has to bring it back before it can be
    // opened again.
    hearFromOsmund("Hail again");
    EXPECT_EQ(beginAndDelete(&conversation(), inService), "");
}

TEST_F(ThreadViews, WhatTheServerRefusesStandsInTheBoxAgain) {
    // The room is made while this list is built, before the loop refuses its first command.
    for (auto [command, conversation] :
         {std::pair("mail.send", &ThreadViews::conversation(osmund)), {"chat.room.send", &makeRoom()}}) {
        refuse(command, Refusal::NotAllowed);
        open(MailDialogView::create(conversation));
        write("Long thought about");
        tapText("Send");
        EXPECT_EQ(sent.count(command), 1) << command;
        EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Long thought about") << command;
        EXPECT_THAT(screen(), Contains(textFor(Refusal::NotAllowed))) << command;
        leave();
        // Clears the hint of this round, so that the next round cannot find the old refusal on the
        // screen.
        popups().removeAllFlyHints();
    }
    auto& room = *MailStore::firstMailOfType(MailType::ChatRoom);
    // The room's command is still refused, but these words did not come from the box. They must
    // neither replace the draft kept there nor raise a hint.
    ChatRooms::sendChatRoomMsg("From the Java part", room.chatRoomId, "1");
    settle();
    EXPECT_EQ(keptWords().take(WordsBox::ofMail(room)).words, "Long thought about");
    EXPECT_THAT(screen(), Not(Contains(textFor(Refusal::NotAllowed))));
}

TEST_F(ThreadViews, ARefusedLetterComesBackAlsoWhenThePartnerHasWrittenFirst) {
    refuse("mail.send", Refusal::NotAllowed);
    openConversation("Baldur", baldur);
    write("Long thought about");
    auto hearFromHim = [] {
        // Goes into the game directly, so the partner's message makes the conversation while the
        // player's own letter is still waiting for its answer.
        MailConversations::addPushedMessage(
            recordOf({{"uid", "first"}, {"type", +MailType::Conversation}, {"fromUid", baldur}, {"contents", "Hail"}}));
    };
    auto send = [] { tapText("Send"); };
    // The message has to arrive between the sending and the refusal. The refused words must then
    // find their way into the conversation as it is now, not as it was when they were sent.
    answerLate(server, send, hearFromHim);
    EXPECT_EQ(shown<InputFieldMultiLine>()->getText(), "Long thought about");
}

TEST_F(ThreadViews, AConversationBegunBeforeItsPageComesIsOneWithIt) {
    // Taken before the list is cleared, because conversation() would find nothing afterwards.
    auto uid = conversation().uid;
    state().mailList.clear();
    openConversation();
    write("Then");
    leave();
    // Brings the mail as its page would. It has to join the conversation opened above: a second
    // entry would split the messages from the draft.
    MailStore::addMail(Mailbox::lineOf(*Mailbox(server).find(uid)), true);
    EXPECT_EQ(state().mailList.size(), 1u);
    EXPECT_EQ(keptWords().take(WordsBox::ofMail(conversation())).words, "Then");
}

TEST_F(ThreadViews, AConversationOfALaterPageIsWholeWhenItIsOpenedFromAProfile) {
    for (int i = 1; i <= 34; ++i) hearFromOsmund(fmt::format("Message {}", i));
    auto uid = conversation().uid;
    // The total is noted before the clearing, because a mail that comes in late is already counted
    // in it and must not be counted again.
    int counted = state().mailCountObj.perT;
    state().mailList.clear();
    openConversation();
    settle();
    EXPECT_THAT(screen(), Contains("Message 34"));
    write("Still there?");
    tapText("Send");
    auto readBack = [] {
        shown<ListView>()->scrollToStart();
        pull(shown<ListView>(), -300);
    };
    // Each pull asks for one more batch of older messages; in the end the game must hold as many
    // as the server, her own answer included.
    for (int pulls = 0; pulls < 3; ++pulls) readBack();
    EXPECT_EQ(conversation().dialogs.size(), Mailbox(server).find(uid)->array("chats")->size());
    EXPECT_EQ(shown<ListView>()->count(), conversation().dialogs.size()) << "there is nothing more to load";

    leave();
    MailStore::addMail(Mailbox::lineOf(*Mailbox(server).find(uid)), true);
    EXPECT_EQ(state().mailList.size(), 1u);
    EXPECT_EQ(state().mailCountObj.perT, counted);
    // Noted after she has read the conversation. If the reading had not reached the server, the
    // fetch would raise the number again.
    int unread = state().mailCountObj.perR;
    fetchState();
    EXPECT_EQ(state().mailCountObj.perR, unread) << "what she has read there is not news any more";
}

TEST_F(ThreadViews, NewsInAConversationOfALaterPageHideNoneOfItsOlderMessages) {
    for (int i = 1; i <= 34; ++i) hearFromOsmund(fmt::format("Message {}", i));
    auto openAndHear = [this] {
        openConversation();
        hearFromOsmund("News");
    };
    // The news may come after the answer to the opening or before it. In the second case the game
    // holds a new message while the older ones are still under way, and must not take it for the
    // whole conversation.
    for (bool comeFirst : {false, true}) {
        // Each round starts without the conversation, as if its page had not been loaded yet.
        state().mailList.clear();
        comeFirst ? hearNewsFirst(server, openAndHear) : openAndHear();
        for (int pulls = 0; pulls < 4; ++pulls) {
            shown<ListView>()->scrollToStart();
            pull(shown<ListView>(), -300);
        }
        auto* held = Mailbox(server).conversationWith(osmund, false);
        EXPECT_EQ(conversation().dialogs.size(), held->array("chats")->size()) << comeFirst;
        EXPECT_EQ(conversation().dialogs.back()->contents, "News") << comeFirst;
        EXPECT_EQ(shown<ListView>()->count(), conversation().dialogs.size()) << "there is nothing more to load";
        leave();
    }
}

TEST_F(ThreadViews, AModeratorsConversationTellsHisLanguage) {
    // The code also serves as uid, so each round opens a conversation of its own. A code without a
    // known language, such as xx, reads as English.
    for (auto [code, language] : {std::pair("zh-Hans", "Simplified Chinese"), {"it", "Italian"}, {"xx", "English"}}) {
        MailOpening::openMailDialogViewFirst("Iva", code, code, MailType::Moderator);
        pass(0.2f);
        EXPECT_THAT(screen(), Contains(fmt::format("[Mod] Iva [{}]", language)));
        leave();
    }
}

TEST_F(ThreadViews, OlderMessagesComeWithAPull) {
    for (int i = 1; i <= 24; ++i) hearFromOsmund(fmt::format("Message {}", i));
    auto& held = conversation().dialogs;
    // With the one message from the start there are 25. The newest 15 stay, Message 10 to Message
    // 24, which leaves ten for the server to send.
    held.erase(held.begin(), held.end() - 15);
    openConversation();
    auto* list = shown<ListView>();
    list->scrollToStart();
    EXPECT_THAT(screen(), Contains("Loading older messages"));
    pull(list, -300);
    EXPECT_TRUE(sent.has("mread.chat", R"({"num": 15, "offset": 10})"));
    EXPECT_EQ(list->count(), 25);
    // Message 10 was the topmost line before the pull. It must still be in sight, so the list may
    // not jump when older lines are put in above it.
    EXPECT_THAT(screen(), Contains("Message 10"));
    fetchState();
    EXPECT_EQ(list->count(), 25);
    EXPECT_THAT(screen(), Contains("Message 10")) << "she is still reading";
}

TEST_F(ThreadViews, WhoDeletesTheNewestFindsTheOlderOnes) {
    for (int i = 1; i <= 5; ++i) hearFromOsmund(fmt::format("Message {}", i));
    receive(gatheringReport, 5);
    // Counted before the game's copies are shortened, so these are the numbers that the server
    // holds.
    size_t messages = conversation().dialogs.size(), reports = gatheringGroup()->folderList.size();
    auto& held = conversation().dialogs;
    // A conversation has its newest message at the back and a group its newest report at the
    // front, so one is cut from the beginning and the other from the end.
    held.erase(held.begin(), held.end() - 3);
    gatheringGroup()->folderList.resize(3);
    // Deletes all that the game still holds of both, though the server has more. The older ones
    // must then come without a pull.
    for (int deleted = 0; deleted < 3; ++deleted) {
        MailRemoval::removeMailDialog(conversation().key(), conversation().dialogs.back()->uid);
        MailRemoval::removeOneMailResource(gatheringGroup()->key(), gatheringGroup()->folderList.front()->uid);
    }
    settle();
    EXPECT_EQ(conversation().dialogs.size(), messages - 3);
    EXPECT_EQ(gatheringGroup()->folderList.size(), reports - 3);
    // The three deletions together may ask for older messages only once.
    EXPECT_EQ(sent.count("mread.chat"), 1);
}

TEST_F(ThreadViews, ASavedConversationKeepsItsMessages) {
    openConversation();
    tapStar();
    // While the conversation is saved, the deletion must leave its message alone. The second tap
    // on the star lifts that, and the same deletion goes through.
    deleteFirst();
    EXPECT_EQ(conversation().dialogs.size(), 1u);
    tapStar();
    deleteFirst();
    EXPECT_EQ(shown<ListView>()->count(), 0);

    hearFromOsmund("Well?");
    // The star changes the mark before the server has agreed, so a refusal has to set it back to
    // 0.
    refuse("chatMail.save", "not_found");
    tapStar();
    EXPECT_EQ(conversation().save, 0);
}

TEST_F(ThreadViews, ARoomIsReadBackToItsBeginningAndFollowsItsName) {
    auto& room = makeRoom();
    // Sends 28 lines; with the two that the room has from its making there are 30, the number
    // expected below.
    for (int i = 3; i <= 30; ++i) ChatRooms::sendChatRoomMsg(fmt::format("Message {}", i), room.chatRoomId);
    pass(0.3f);
    // Keeps the last 8, so 22 lines have to come back with the two pulls.
    room.dialogs.erase(room.dialogs.begin(), room.dialogs.end() - 8);
    MailOpening::openConversation(room);
    settle();
    auto* list = shown<ListView>();
    for (int pulls = 0; pulls < 2; ++pulls) {
        list->scrollToStart();
        pull(list, -300);
    }
    EXPECT_EQ(list->count(), 30);
    list->scrollToStart();
    EXPECT_THAT(screen(), Contains("Welcome"));

    ChatRooms::modifyChatRoomName("War council", room.chatRoomId);
    settle();
    EXPECT_THAT(screen(), Contains("War council"));
}

TEST_F(ThreadViews, WhatWasSaidInARoomMeanwhileComesWithTheConnection) {
    // A copy of the id, since the room itself is removed and brought back further down.
    auto id = makeRoom().chatRoomId;
    // With one lost line the gap is small, and with 40 it is larger than what has to be held. With
    // five the last line is pushed, so the game has the newest but lacks the four before it.
    for (auto [lost, isLastHeard] : {std::pair(1, false), {5, true}, {40, false}}) {
        auto& room = *MailStore::findMail(id);
        int unread = room.unread;
        for (int i = 1; i <= lost; ++i) {
            auto* said = recordOf({{"roomId", id}, {"body", recordOf({{"type", +RoomMessage::Said}, {"msg", i}})}});
            addLine(server, *roomOf(server, id), *lordOf(server, osmund), *said);
            if (i == lost && isLastHeard) server.push("push.chat.room.msg", said);
        }
        fetchState();
        // Every line counts once, also the one that was both pushed and fetched. The room is read
        // through the same reference, so the fetch has to update it in place.
        EXPECT_EQ(room.unread, unread + lost);
        auto& lines = room.dialogs;
        EXPECT_EQ(lines.back()->contents, std::to_string(lost));
        EXPECT_EQ(lines.back()->seqId - lines.front()->seqId + 1, std::ssize(lines)) << "none is missing between them";
        // At least the newest 21 lines are held, or all of them where the room has fewer.
        EXPECT_GE(lines.size(), std::min<size_t>(size_t(lines.back()->seqId), 21));
    }
    state().mailList.clear();
    fetchState();
    ASSERT_TRUE(MailStore::findMail(id)) << "as after the next log-in";

    // From here on the room may not return by itself, neither with a fetch nor with the chat's own
    // news. Only a new message brings it back.
    MailRemoval::deleteMail(*MailStore::findMail(id));
    fetchState();
    EXPECT_FALSE(MailStore::findMail(id)) << "the player has removed it";
    chat().getNewMsg("");  // as when he joins an alliance
    settle();
    EXPECT_FALSE(MailStore::findMail(id));
    ChatRooms::sendChatRoomMsg("Still there?", id);
    settle();
    EXPECT_TRUE(MailStore::findMail(id));
}

TEST_F(ThreadViews, ABlockedMemberOfARoomIsNotHeardHoweverHisWordsCome) {
    auto id = makeRoom().chatRoomId;
    // Each line is stored with the room, but pushed only on demand. A line that is not pushed
    // reaches the game with the next fetch, so both ways are tried.
    auto say = [&](const char* uid, const char* words, bool isHeardAtOnce) {
        auto* said = recordOf({{"roomId", id}, {"body", recordOf({{"type", +RoomMessage::Said}, {"msg", words}})}});
        addLine(server, *roomOf(server, id), *lordOf(server, uid), *said);
        if (isHeardAtOnce) server.push("push.chat.room.msg", said);
        pass(0.1f);
    };
    deliver(new ChatLockCommand(osmund));
    say(edda, "Well met", true);
    say(osmund, "Fools", true);
    say(osmund, "Knaves", false);
    fetchState();
    EXPECT_EQ(MailStore::findMail(id)->title, "Well met");
    // Only Edda's line counts as unread; neither of Osmund's does, whichever way it came.
    EXPECT_EQ(MailStore::findMail(id)->unread, 1);

    state().mailList.clear();
    fetchState();  // as after the next log-in, when only the newest line comes
    // The newest line is Osmund's and stays hidden, so there is nothing to use as a title until
    // opening the room brings the older lines.
    EXPECT_EQ(MailStore::findMail(id)->title, "");
    MailOpening::openConversation(*MailStore::findMail(id));
    settle();
    EXPECT_THAT(screen(), Contains("Well met"));
    EXPECT_THAT(screen(), Not(testing::AnyOf(Contains("Fools"), Contains("Knaves"))));
    EXPECT_EQ(MailStore::findMail(id)->title, "Well met");

    deliver(new ChatUnLockCommand(state().chatShieldInfo.getUuid(osmund)));
    pass(0.1f);
    // Lifting the block shows his lines again on the open view, and the title moves to the newest
    // of them. Blocking him again has to reverse both.
    EXPECT_THAT(screen(), IsSupersetOf({"Fools", "Knaves"}));
    EXPECT_EQ(MailStore::findMail(id)->title, "Knaves");
    deliver(new ChatLockCommand(osmund));
    pass(0.1f);
    EXPECT_THAT(screen(), Not(Contains("Knaves")));
    EXPECT_EQ(MailStore::findMail(id)->title, "Well met");
}

TEST_F(ThreadViews, ARoomIsNotSavedAsTheConversationWithOneOfItsMembers) {
    open(MailDialogView::create(&makeRoom()));
    // The tap lands where a conversation has its star. In a room it must send nothing and leave
    // the lines as they are.
    tapStar();
    EXPECT_THAT(screen(), Contains("Welcome"));
    EXPECT_EQ(sent.count("chatMail.save"), 0);
}

TEST_F(ThreadViews, AConversationFollowsTheMailboxWhenItIsFetchedAgain) {
    openConversation();
    // Replaces the mails under the open view, which has to show what comes to the new conversation
    // and not cling to the old one.
    CCCommonUtils::initMails(Mailbox(server).overview());
    hearFromOsmund("Still there?");
    EXPECT_THAT(screen(), Contains("Still there?"));
    // Now the open view has no mail left in the list. Nothing is expected of the pull and the
    // closing except that they get through.
    state().mailList.clear();
    pull(shown<ListView>(), -300);
    leave();
}

TEST_F(ThreadViews, AnOpenConversationStaysWholeThoughItsPageHasNotComeAgain) {
    hearFromOsmund("Well?");
    openConversation();
    leaveOutOlderMails(server);
    fetchState();
    write("Still there?");
    tapText("Send");
    settle();
    // The message from the start, the one just heard and her own answer.
    EXPECT_EQ(shown<ListView>()->count(), 3);
    deleteFirst();
    settle();
    EXPECT_EQ(shown<ListView>()->count(), 2);
}

TEST_F(ThreadViews, AMailboxThatWasUnderWayDoesNotBringBackWhatIsDeleted) {
    auto readAll = [] { (new MailReadAllCommand)->sendAndRelease(); };
    auto catchUp = [] {
        transport().doubtState();
        pass(0.2f);
    };
    openConversation();
    // The mailbox can be fetched by a command or because the game doubts its state, and each
    // answer may still hold what has been deleted meanwhile.
    for (auto& fetchMailbox : {std::function<void()>(readAll), {catchUp}}) {
        answerLate(server, fetchMailbox, deleteFirst);
        EXPECT_EQ(shown<ListView>()->count(), 0);
        // A second fetch, begun after the deletion, must not bring the message back either.
        fetchState();
        EXPECT_EQ(shown<ListView>()->count(), 0);

        // The new message begins a new conversation, so the game has to take over the server's
        // uid. It is also what the next round deletes.
        hearFromOsmund("Well?");
        EXPECT_EQ(shown<ListView>()->count(), 1);
        EXPECT_EQ(conversation().uid, Mailbox(server).conversationWith(osmund, false)->text("uid"));
    }

    // With the deletion refused, the rule turns round: the game must show the message again.
    refuse("mail.delete", Refusal::NotAllowed);
    answerLate(server, readAll, deleteFirst);
    fetchState();
    EXPECT_THAT(screen(), Contains("Well?")) << "the server has kept it";
}

TEST_F(ThreadViews, WhatAPartnerWritesIsOnlyShown) {
    openConversation();
    for (auto& [written, read] : hostileTexts()) {
        // Each message gets an id of its own, so that none passes for a repetition of the one
        // before.
        auto* message = recordOf(
            {{"uid", server.newId("mail")}, {"type", +MailType::Conversation}, {"fromUid", osmund}, {"contents", written}});
        MailConversations::addPushedMessage(message);
        pass(0.1f);
        EXPECT_THAT(screen(), Contains(read));
    }
}

TEST_F(ThreadViews, AFightThatHasCostNothingReadsSo) {
    receive(monsterReport(0));
    monsterGroup()->folderList.front()->powerLost = 0;
    open(MailMonsterListView::create(monsterGroup()));
    EXPECT_THAT(screen(), Contains("no loss"));
}

TEST_F(ThreadViews, AFirstVictoryNamesItsDeadAndNoMonsterThatThereIsNot) {
    constexpr auto fight = R"({{"type": 18, "firstKill": 1, "def": {{"id": "{}", "mchp": 0}},
        "att": {{"total": 3000, "survived": 2500, "hurt": 60}}}})";
    // Only a level that has a next one may promise it: 9707 names level 8, while 9708 and 91001
    // name nothing further.
    for (auto [monster, news] :
         {std::pair(9707, "You have beaten your first monster of level 7. Now you may attack those of level 8."),
          {9708, "You have beaten your first monster of level 8."},
          {91001, "You have beaten your first monster of level 1."}}) {
        receive(fmt::format(fight, monster));
        open(MailMonsterListView::create(monsterGroup()));
        shown<ListView>()->scrollToStart();
        // The dead are not in the report but worked out: 3,000 less 2,500 survivors and 60 wounded
        // leaves 440.
        EXPECT_THAT(screen(), IsSupersetOf({"3,000", "2,500", "60", "440", "No free hospital bed"}));
        EXPECT_THAT(screen(), Contains(news));
        popups().removeAllPopupView();
    }
}

TEST_F(ThreadViews, FightsAreListedPagedAndReplayed) {
    receive(monsterReport(40), 3);
    receive(monsterReport(0));
    auto& reports = monsterGroup()->folderList;
    // The newest report stands first, so only the victory stays. The three defeats are left for
    // the pull to load.
    reports.resize(1);
    auto* view = open(MailMonsterListView::create(monsterGroup()));
    EXPECT_THAT(screen(), IsSupersetOf({"Victory", "+1,200", "2,960", "-64", "Pull up for more"}));
    pull(shown<ListView>(), 300);
    EXPECT_EQ(shown<ListView>()->count(), monsterGroup()->totalNum);
    EXPECT_THAT(screen(), Contains("Defeat"));

    shown<ListView>()->scrollToStart();
    tap(view->getGuideNode("Mail_battle"));
    pass(0.3f);
    // The button tapped is at the top of the list, so the replay must belong to the first report,
    // the newest.
    EXPECT_EQ(RoleConfig::shareConfig()->memberUid, reports.front()->uid);
}

TEST_F(ThreadViews, AGatheringIsReadAndLeadsToItsPlace) {
    receive(R"({"type": 5, "pointId": 769203, "reason": "normal"})");
    receive(gatheringReport);
    open(MailResourcePopUpView::create(gatheringGroup()));
    EXPECT_THAT(screen(), IsSupersetOf({"Level 4 Forest", "+12,000", "+2"}));
    EXPECT_THAT(screen(), IsSupersetOf({"Resource site", "Somebody else has taken the target."}));
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("+77"))));
    // A group is reported as read by its type and not by the uid of a single mail, and already
    // while the view is open.
    EXPECT_TRUE(sent.has("chatMail.read", R"({"type": 5})")) << "though he ends the app now";
    EXPECT_EQ(gatheringGroup()->unread, 0);

    auto place = world().getPointByIndex(769204);
    tapText(fmt::format("X:{} Y:{}", place.x, place.y));
    // The tap has to close the mail, open the map and bring up the menu of the place, so the test
    // waits for the menu, the last of these.
    EXPECT_TRUE(passUntil([] { return WorldMapView::instance() && WorldMapView::instance()->panels().getMenu(); }));
}

TEST_F(ThreadViews, WhoHasSentWhatIsRead) {
    receive(
        R"({"type": 21, "fromName": "Edda", "alliance": "RVN", "pointId": 769204, "reward": [{"t": 0, "v": 700}, {"t": 3, "v": 90}]})");
    auto* help = MailStore::firstMailOfType(MailType::ResourceHelpFolder);
    MailOpening::openMailReadPop(help->key());
    settle();
    // Only Edda's help was sent here. Osmund's was in the group before, and both must be listed.
    EXPECT_THAT(screen(), IsSupersetOf({"(RVN)Edda", "+700", "+90", "(RVN)Osmund", "+5,000"}));
    EXPECT_EQ(help->unread, 0);
}

TEST_F(ThreadViews, ADeletedReportDoesNotComeBackWithTheMailboxThatWasUnderWay) {
    receive(gatheringReport);
    open(MailResourcePopUpView::create(gatheringGroup()));
    auto readAll = [] { (new MailReadAllCommand)->sendAndRelease(); };
    // Looks the group up at each call, because a fetch may have replaced it since the last one.
    auto deleteNewest = [] {
        auto& group = *gatheringGroup();
        MailRemoval::removeOneMailResource(group.uid, group.folderList.front()->uid);
    };
    // The condition lowers the number before the body runs, so inside it is the count expected
    // after one more deletion: two reports give 1 and then 0.
    for (int left = int(shown<ListView>()->count()); left-- > 0;) {
        answerLate(server, readAll, deleteNewest);
        EXPECT_EQ(shown<ListView>()->count(), left);
        fetchState();
        EXPECT_EQ(shown<ListView>()->count(), left);
    }
}

TEST_F(ThreadViews, AGroupIsDeletedUnlessItIsSaved) {
    receive(gatheringReport, 2);
    open(MailResourcePopUpView::create(gatheringGroup()));
    // Set in the game alone, which is enough: the view has to refuse by itself. The check below
    // stops the test if the group is gone, since the next line writes to it.
    gatheringGroup()->save = 1;
    tapText("Delete all");
    ASSERT_TRUE(gatheringGroup());

    gatheringGroup()->save = 0;
    tapText("Delete all");
    EXPECT_TRUE(gatheringGroup()) << "he is asked first";
    tapAndWait("Confirm");
    // All three must be false: the group is gone from the game and from the server, and its view
    // has closed.
    EXPECT_FALSE(gatheringGroup() || Mailbox(server).group(MailType::ResourceFolder) || isAnyViewOpen());
    EXPECT_EQ(sent.count("chatMail.read"), 1) << "when he saw it, and not once it was gone";
}
