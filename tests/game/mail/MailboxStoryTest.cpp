/*
 * Plays through the mailbox as the player uses it: writing, swiping, marking, reading all, pulling
 * up older mails and deleting. The server can hold more mails than the game, which loads them in
 * pages of 20, and most of the harder cases come from that difference. onServer() and inGame()
 * count the two sides. Tests usually start with clearMails(), then receive(), then open the
 * mailbox; mails that are to arrive while it is open are sent with sendMail() instead. Rows are
 * touched by place, so the helpers depend on the layout of the list.
 */
#include "engine/input/TextInput.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/ChatLineActions.h"
#include "game/initdata/InitSteps.h"
#include "game/items/ItemId.h"
#include "game/items/mall/StoreView.h"
#include "game/items/ToolController.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/mailbox/MailLines.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/mailbox/MailSummary.h"
#include "game/mail/mailbox/MailSystemListPopUp.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailRequests.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/mail/store/ServiceForms.h"
#include "game/models/State.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Rewards.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/mail/Threads.h"
#include "tests/game/storm/Diary.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// The height of the screen and of one row. Places count from the bottom, so rows are found by
// going down from the top.
constexpr float top = 1136, rowHeight = 159;

class MailboxStory : public Story {
protected:
    /// Leaves the mailbox empty on both sides.
    void clearMails() {
        // The server's list is replaced first, because the game then fills its own from the
        // server's overview.
        server.player()->set("mails", Array::create());
        CCCommonUtils::initMails(Mailbox(server).overview());
    }
    // Stores the mails on the server and loads the overview again, without the push that a new
    // mail would cause. The JSON is read anew for each copy, so every mail gets a record of its
    // own.
    void receive(std::string_view mail, int times = 1) {
        while (times-- > 0) Mailbox(server).keep(*json(mail));
        CCCommonUtils::initMails(Mailbox(server).overview());
    }
    size_t onServer() { return Mailbox(server).all().size(); }
    static size_t inGame() { return state().mailList.size(); }

    static void openMailbox() { tapPicture("icon_op_mail.png"); }
    // Gives a place a little below the middle of a row. For row 0 the height is 1136 - 96 - 0.6 *
    // 159 = 944.6, and each further row lies 159 lower.
    static Vec2 inRow(int row, float x = 320) { return {x, top - 96 - (float(row) + 0.6f) * rowHeight}; }
    // A negative way goes to the left, which uncovers the Delete button; a positive one closes the
    // row again.
    static void swipe(int row, float way) {
        touch(inRow(row), inRow(row, 320 + way));
        pass(0.5f);
    }
    static void tapAt(Vec2 place) {
        tap(place);
        pass(0.5f);
    }
    // Drags upwards seven times so that even a long list reaches its end, then waits for the page
    // this asks for.
    static void pullAtEnd() {
        for (int drags = 0; drags < 7; ++drags) {
            touch({320, 150}, {320, 950});
            pass(0.1f);
        }
        pass(1);
    }
    // The input is taken from the box afterwards, so that the next tap meets the view and not the
    // text being typed.
    static void write(Vec2 box, std::string_view text) {
        tap(box);
        type(text);
        TextInput::shared().detach(TextInput::shared().getTarget());
        pass(0.1f);
    }
    static void awaitRewards() { hurry(4); }
    static void tapSend() { tapAt({190, 58}); }
};

// A letter without contents isn't sent. For one without a title the title is cut from its
// contents, and the cut falls before the flag: a flag consists of two code points, and one alone
// would be broken.
TEST_F(MailboxStory, SheWritesAMailAndGetsAnAnswer) {
    openMailbox();
    tapPicture("mail_pen.png");
    write({300, top - 140}, "Osric");
    tapSend();
    EXPECT_EQ(sent.count("mail.send"), 0);

    write({300, top - 300}, "Grüße aus dem Norden, 🇳🇴 und alles Gute!");
    tapSend();
    EXPECT_TRUE(sent.has("mail.send", R"({"name": "Osric", "title": "Grüße aus dem Norden, "})")) << "no half of a flag";
    ASSERT_TRUE(front<MailPopUpView>());
    // The answer comes about a minute after the letter, so the clock is moved just past that.
    skip(61);
    EXPECT_THAT(screen(), Contains("(RVN)Osric"));
    EXPECT_THAT(screen(), Contains(testing::StartsWith("Thank you for your message.")));
}

// Waits the same 61 seconds in which an answer came in the test before, so its absence means
// something.
TEST_F(MailboxStory, WhoeverIsBlockedAnswersNoLetter) {
    ChatLineActions::shieldPlayer(osric);
    MailOpening::openMailDialogViewFirst("Osric", osric);
    MailRequests::sendMail({.toName = "Osric", .title = "Peace?", .contents = "Peace?", .partnerUid = osric});
    settle();
    skip(61);
    EXPECT_THAT(screen(), Not(Contains(textFor("mail_first_answer"))));
}

TEST_F(MailboxStory, AnOldMailTellsItsYear) {
    clearMails();
    // This is 1,000,000,000 seconds in milliseconds, which falls on 9 September 2001.
    receive(R"({"type": 2, "title": "Long ago", "createTime": 1000000000000})");
    openMailbox();
    EXPECT_THAT(screen(), Contains("2001-09-09"));
}

// The finger goes down on "Letter 2000", the newest, in row 0. While it rests there, "News"
// arrives and takes that row. The mark must go to the mail that was touched and not to the one now
// under the finger, which the deletion proves.
TEST_F(MailboxStory, ALetterThatArrivesTakesNoFingerFromAnother) {
    clearMails();
    for (int time : {1000, 2000}) receive(fmt::format(R"({{"type": 2, "title": "Letter {0}", "createTime": {0}}})", time));
    openMailbox();
    tapText("Manage");
    auto& finger = EventDispatcher::shared();
    finger.touchDown(0, inRow(0, 590));
    pass(0.1f);
    sendMail(server, json(R"({"type": 2, "title": "News"})"));
    settle();
    finger.touchUp(0, inRow(0, 590));
    settle();
    EXPECT_THAT(screen(), IsSupersetOf({"News", "Letter 1000", "Letter 2000"}));
    tapText("Delete");
    tapText("Confirm");
    settle();
    EXPECT_THAT(screen(), IsSupersetOf({"News", "Letter 1000"}));
    EXPECT_THAT(screen(), Not(Contains("Letter 2000")));
}

// The first press only leaves the marking, and the second closes the mailbox.
TEST_F(MailboxStory, TheBackKeyEndsTheMarkingOfManyFirst) {
    openMailbox();
    tapAll({"Manage", "Select all"});
    press(Key::Back);
    settle();
    EXPECT_THAT(screen(), Contains("Manage"));
    ASSERT_TRUE(front<MailPopUpView>());
    press(Key::Back);
    settle();
    EXPECT_FALSE(isAnyViewOpen());
}

// A row opens once the finger has gone about 40: 39 is too little and 41 enough. While a row is
// open, a tap on another only closes it and reads nothing.
TEST_F(MailboxStory, ASwipeUncoversTheDeleteButton) {
    clearMails();
    receive(R"({"type": 2, "title": "Plain"})");
    // The early createTime puts "Rich" into row 1, below "Plain".
    receive(R"({"type": 2, "title": "Rich", "rewardId": "wood,0,5", "createTime": 1000})");
    openMailbox();

    swipe(0, -39);
    EXPECT_THAT(screen(), Not(Contains("Delete")));
    swipe(1, -41);
    tapText("Delete");
    EXPECT_THAT(screen(), Contains("Collect this message's reward first."));
    tapAt(inRow(0));
    EXPECT_THAT(screen(), Not(Contains("Delete")));
    // No mail has been reported as read, so the tap on row 0 did nothing but close the open row.
    EXPECT_EQ(sent.count("mail.read.status"), 0);

    swipe(0, -100);
    tapText("Delete");
    EXPECT_THAT(screen(), Not(Contains("Plain")));
    EXPECT_EQ(onServer(), 1u);

    // "Rich" has moved up to row 0. Opened and closed again, it must react to a tap like any other
    // row.
    swipe(0, -100);
    swipe(0, 42);
    tapAt(inRow(0));
    EXPECT_EQ(sent.count("mail.read.status"), 1);
    EXPECT_EQ(state().mailCountObj.sysR, 0);
}

// "Plain" goes while its row is swiped open, and "Dear" stays because it is saved. If the list
// still believed a row to be open, the next tap would be spent on closing it instead of opening
// "Dear".
TEST_F(MailboxStory, ARowThatGoesWhileItIsSwipedOpenLeavesTheOthersToHisTaps) {
    constexpr Vec2 deleteMarked{526, 54};  // the open row says "Delete", too
    clearMails();
    receive(R"({"type": 2, "title": "Dear", "save": 1, "createTime": 1000})");
    receive(R"({"type": 2, "title": "Plain", "createTime": 2000})");
    openMailbox();
    swipe(0, -100);
    tapAll({"Manage", "Select all"});
    tapAt(deleteMarked);
    tapAndWait("Confirm");
    ASSERT_THAT(screen(), Not(Contains("Plain")));
    tapText("Cancel");
    tapAt(inRow(0));
    EXPECT_FALSE(front<MailPopUpView>());
}

TEST_F(MailboxStory, WhoManagesHisMailsMarksARowWhereverHeTapsIt) {
    clearMails();
    for (auto* title : {"First", "Second"}) receive(fmt::format(R"({{"type": 2, "title": "{}"}})", title));
    openMailbox();
    tapText("Manage");
    // "First" is tapped twice and so unmarked again, which leaves only "Second" to be deleted.
    for (auto* title : {"First", "Second", "First"}) tapText(title);
    tapAll({"Delete", "Confirm"});
    EXPECT_TRUE(front<MailPopUpView>());
    EXPECT_THAT(screen(), Contains("First"));
    EXPECT_THAT(screen(), Not(Contains("Second")));
}

// The two letters from lord 7 make one conversation, so the server holds 1 + 1 + 1 + 23 = 26
// mails. The marked deletion leaves the saved one and the one with a reward. After "Read all" has
// collected the reward, only the saved one is kept.
TEST_F(MailboxStory, ManyAreDeletedAtOnceButForThoseThatHoldAReward) {
    constexpr Vec2 gear{600, 1092};  // of the title bar
    clearMails();
    receive(R"({"type": 1, "fromUid": "7", "fromName": "Ada", "contents": "Hello"})", 2);
    receive(R"({"type": 2, "title": "Rich", "rewardId": "wood,0,5"})");
    receive(R"({"type": 10, "title": "Dear", "save": 1})");
    receive(R"({"type": 9})", 23);
    openMailbox();
    tapAll({"Manage", "Select all", "Delete"});
    EXPECT_EQ(onServer(), 26u) << "she is asked first";
    EXPECT_THAT(screen(), Contains(textFor(Text::askToDeleteSelection)));
    tapAndWait("Confirm");
    EXPECT_EQ(onServer(), 2u) << "also what the game did not hold of the folder";
    EXPECT_EQ(inGame(), 2u);
    EXPECT_THAT(screen(), IsSupersetOf({"Dear", "Rich", "Messages that are saved or hold a reward have been kept."}));

    tapAll({"Rich", "Delete"});
    EXPECT_THAT(screen(), Contains(textFor(Text::mailStillHasReward)));
    tapAll({"Cancel", "Read all"});
    awaitRewards();
    tapAt(gear);
    hurry(0.5f);
    tapAll({"Select all", "Delete", "Confirm"});
    EXPECT_EQ(onServer(), 1u);

    receive(R"({"type": 9})", 23);
    tapAt(inRow(1, 577));
    tapText("Delete");
    sendMail(server, json(R"({"type": 9})"));
    tapAndWait("Confirm");
    // The saved mail, the 23 reports and the late one make 25. With 5 left, 20 have gone, as many
    // as one page holds.
    EXPECT_EQ(onServer(), 5u) << "what comes while she is asked is not meant";
}

// The app is at 1.0.0, so the reward for 2.0.0 can't be collected yet and its mail survives a
// marked deletion. The version "2" isn't written in full and protects nothing. A single deletion
// is possible, but only after a question, whether or not there is an address for the update.
TEST_F(MailboxStory, ARewardForTheNextVersionWaitsButKeepsNoOtherMail) {
    state().version = "1.0.0";
    state().updateApk.clear();
    for (auto* address : {"market://x", ""}) {
        state().updateUrl = address;
        clearMails();
        receive(R"({"type": 16, "title": "Spring", "version": "2.0.0", "rewardId": "gold,0,5"})");
        receive(R"({"type": 16, "title": "Nobody's", "version": "2", "rewardId": "gold,0,5"})");
        openMailbox();
        tapAll({"Manage", "Select all", "Delete"});
        if (front<YesNoDialog>()) tapAndWait("Confirm");
        EXPECT_EQ(onServer(), 1u) << address;
        EXPECT_THAT(screen(), Contains("Spring"));

        tapAll({"Cancel", "Notices"});
        swipe(0, -100);
        tapText("Delete");
        EXPECT_EQ(onServer(), 1u) << "he has to know what he gives up";
        tapAndWait("Confirm");
        EXPECT_EQ(onServer(), 0u);
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

// A letter that comes during the question takes its conversation out of the deletion: that of lord
// 8 goes, that of lord 7 stays. When lord 7 is the only one marked, nothing is left to confirm and
// the question closes by itself.
TEST_F(MailboxStory, ALetterThatComesWhileItsConversationIsToBeDeletedStaysUnread) {
    clearMails();
    auto write = [this](int lord) {
        sendMail(server,
                 json(fmt::format(R"({{"type": 1, "fromUid": "{0}", "fromName": "Lord {0}", "contents": "Hello"}})", lord)));
        pass(0.2f);
    };
    for (int lord : {7, 8}) write(lord);
    openMailbox();
    tapAll({"Manage", "Select all", "Delete"});
    write(7);
    tapAndWait("Confirm");
    EXPECT_THAT(screen(), Contains("Lord 7"));
    EXPECT_THAT(screen(), Not(Contains("Lord 8")));
    EXPECT_EQ(onServer(), 1u);

    tapAll({"Select all", "Delete"});
    ASSERT_TRUE(front<YesNoDialog>());
    write(7);
    pass(1);
    EXPECT_FALSE(front<YesNoDialog>()) << "nothing is as it was";
}

// The only mail of the folder can be deleted once "Read all" has fetched its reward. The folder is
// then empty and must give way to the mailbox beneath it.
TEST_F(MailboxStory, AFolderIsReadAtOnceAndClosesWithItsLastMail) {
    clearMails();
    receive(R"({"type": 13, "title": "Rich", "rewardId": "wood,0,5"})");
    openMailbox();
    tapText("From the studio");
    ASSERT_TRUE(front<MailSystemListPopUp>());
    tapText("Read all");
    EXPECT_EQ(state().mailCountObj.studioR, 0);
    awaitRewards();

    swipe(0, -100);
    tapText("Delete");
    EXPECT_TRUE(front<MailPopUpView>());
    EXPECT_THAT(screen(), Contains("There are no messages here."));
}

// Two mails hold 5 wood each, but only the unsaved one pays out. The saved one also stays unread,
// so the count ends at 1.
TEST_F(MailboxStory, SavedMailsOfAFolderKeepTheirRewardsForLater) {
    clearMails();
    for (int save : {0, 1}) receive(fmt::format(R"({{"type": 13, "rewardId": "wood,0,5", "save": {}}})", save));
    openMailbox();
    tapText("From the studio");
    auto wood = state().resourceInfo.wood;
    tapText("Read all");
    awaitRewards();
    EXPECT_EQ(state().resourceInfo.wood, wood + 5);
    EXPECT_EQ(state().mailCountObj.studioR, 1);
}

// All 57 rewards must be collected, 57 * 5 = 285 wood, though the game loads only pages of 20.
TEST_F(MailboxStory, ALongFolderIsReadWholeAndStaysOpenAsLongAsAnythingIsLeft) {
    clearMails();
    receive(R"({"type": 9, "rewardId": "wood,0,5"})", 57);
    openMailbox();
    tapText("Battle reports");
    auto wood = state().resourceInfo.wood;
    tapText("Read all");
    awaitRewards();
    EXPECT_EQ(state().mailCountObj.fightR, 0);
    EXPECT_EQ(state().resourceInfo.wood, wood + 57 * 5);

    auto& held = state().mailList;
    // Leaves the game a single mail while the server keeps its 57. Deleting it must bring the next
    // 20 instead of closing the folder.
    held.erase(std::next(held.begin()), held.end());
    MailStore::postListsChanged();
    pass(0.5f);
    swipe(0, -100);
    tapAndWait("Delete");
    EXPECT_TRUE(front<MailSystemListPopUp>());
    EXPECT_EQ(inGame(), 20u);
}

// Three reports are marked, one comes before the question and one during it. Of the five only the
// three marked ones may go, even though the state is fetched anew in between.
TEST_F(MailboxStory, WhatIsMarkedInAFolderStaysSoWhenNewsCome) {
    clearMails();
    receive(R"({"type": 9})", 3);
    openMailbox();
    tapAll({"Battle reports", "Manage", "Select all"});
    sendMail(server, json(R"({"type": 9})"));
    pass(1);
    tapText("Delete");
    sendMail(server, json(R"({"type": 9})"));
    fetchState();
    tapText("Confirm");
    EXPECT_EQ(onServer(), 2u);
}

// The fourth report is lost on the way and only becomes known when the state is fetched. It must
// not slip into the selection made before: three go and one stays.
TEST_F(MailboxStory, AMailWhoseNewsWereLostIsNotMarkedWithTheOthers) {
    clearMails();
    receive(R"({"type": 9})", 3);
    openMailbox();
    tapAll({"Battle reports", "Manage", "Select all"});
    auto line = PoorLine::losing(server);
    sendMail(server, json(R"({"type": 9})"));
    pass(0.1f);
    line.heal();
    fetchState();
    // If the game didn't know the fourth mail, its survival below would say nothing.
    ASSERT_EQ(inGame(), 4u);
    tapAll({"Delete", "Confirm"});
    EXPECT_EQ(onServer(), 1u);
}

// The game holds one of 22 reports. When it is deleted, 21 are left on the server and 20 of them
// have to be loaded, without the folder being called empty meanwhile.
TEST_F(MailboxStory, AFolderIsRefilledWhenItsLastHeldMailGoes) {
    clearMails();
    receive(R"({"type": 9})", 22);
    openMailbox();
    tapText("Battle reports");
    auto& held = state().mailList;
    held.erase(std::next(held.begin()), held.end());
    MailStore::postListsChanged();
    pass(0.5f);
    tapAt(inRow(0));
    tapText("Delete");
    tapAndWait("Confirm");
    EXPECT_EQ(inGame(), 20u);
    EXPECT_THAT(screen(), Not(Contains("There are no messages here.")));
}

// The first page brings 20 plain mails and the pull the other 5, which are marked as they arrive.
// The mail of type 13 belongs to a folder: it counts neither for the offset nor among the marked
// uids.
TEST_F(MailboxStory, APullBringsOlderMailsWhichJoinAWholeSelection) {
    clearMails();
    receive(R"({"type": 2, "title": "Plain"})", 25);
    receive(R"({"type": 13})");
    openMailbox();
    tapAll({"Manage", "Select all"});
    pullAtEnd();
    EXPECT_EQ(sent.count("mread.batch"), 1);
    EXPECT_TRUE(sent.has("mread.batch", R"({"type": 1000, "num": 20, "offset": 20})"));
    EXPECT_EQ(mailSelection().opMailUids.size(), 25u);
}

// Mails beyond the first page must be read as well, and reading must not throw them out of the
// game again.
TEST_F(MailboxStory, WhatWasPulledUpIsReadWithAllTheRest) {
    clearMails();
    receive(R"({"type": 2, "title": "Plain"})", 35);
    openMailbox();
    pullAtEnd();
    ASSERT_EQ(inGame(), 35u);
    tapText("Read all");
    awaitRewards();
    EXPECT_FALSE(MailStore::firstMail([](auto& mail) { return mail.status == 0; }));
    EXPECT_EQ(inGame(), 35u);
}

// Deletes faster than pages come in, with an instant server and with one that takes 3. The notice
// of an empty mailbox must not flash up while the server still has mails. Of 45 the last 5 remain
// on both sides.
TEST_F(MailboxStory, OlderMailsMoveUpWhenSheDeletesOneAfterTheOther) {
    for (float delay : {0.f, 3.f}) {
        server.delay = delay;
        clearMails();
        receive(R"({"type": 2, "title": "Plain"})", 45);
        openMailbox();
        for (int deleted = 0; deleted < 40; ++deleted) {
            ASSERT_TRUE(passUntil([] { return !linesOfMailbox().empty(); })) << deleted;
            // Takes the first row each time, whatever it is by then, as the rows move up.
            MailRemoval::deleteMail(*linesOfMailbox().front().mail, 0);
            pass(0.1f);
            ASSERT_THAT(screen(), Not(Contains("There are no messages here."))) << deleted;
        }
        // Leaves time for two delayed answers one after the other, and a little more.
        hurry(2 * delay + 1);
        EXPECT_EQ(inGame(), 5u);
        EXPECT_EQ(onServer(), 5u);
        popups().removeAllPopupView();
        pass(0.5f);
    }
}

// The count claims three mails, but the server sends none. Its answer decides: the mailbox is
// called empty, and the page isn't asked for again.
TEST_F(MailboxStory, AMailboxIsCalledEmptyOnceTheServerHasSentNothing) {
    clearMails();
    answerWith("mread.batch", R"({"result": []})");
    state().mailCountObj.perT = 3;
    openMailbox();
    hurry(5);
    EXPECT_THAT(screen(), Contains("There are no messages here."));
    EXPECT_EQ(sent.count("mread.batch"), 1);
}

// A refusal is no proof that nothing is there. The mailbox asks once, then waits for a pull
// instead of repeating the request by itself or calling itself empty.
TEST_F(MailboxStory, AMailboxWhoseNextPageIsRefusedOffersToAskAgain) {
    clearMails();
    receive(R"({"type": 2, "title": "Plain"})");
    state().mailList.clear();
    auto line = PoorLine::refusing(server, "mread.batch", Refusal::NotYet);
    openMailbox();
    EXPECT_THAT(screen(), Contains("Pull up for more"));
    EXPECT_THAT(screen(), Not(Contains("There are no messages here.")));
    EXPECT_EQ(sent.count("mread.batch"), 1);

    line.heal();
    pullAtEnd();
    EXPECT_THAT(screen(), Contains("Plain"));
    EXPECT_THAT(screen(), Not(Contains("Pull up for more")));
}

// The mail stays in the game because it is open, though the fetched list leaves it out. If it
// counted towards the offset of the next page, that page would start one too late and a mail would
// be missing.
TEST_F(MailboxStory, AMailThatStayedOpenBeyondTheFirstPageHidesNoOther) {
    clearMails();
    receive(R"({"type": 2, "title": "Plain"})", 25);
    MailOpening::openMailReadPop(Mailbox(server).all()[15]->text("uid"));
    settle();
    leaveOutOlderMails(server);
    fetchState();
    popups().removeAllPopupView();
    openMailbox();
    pullAtEnd();
    pullAtEnd();
    EXPECT_EQ(inGame(), onServer());
}

// The 120 mails lack their contents, and the server's answer brings none. Three requests serve
// them all, and none is repeated in the time that passes.
TEST_F(MailboxStory, ContentsAreAskedForOnceAndInPortions) {
    clearMails();
    for (int number = 0; number < 120; ++number) MailStore::addMail(recordOf({{"uid", number}, {"type", 2}, {"title", "Lost"}}));
    answerWith("mail.read", R"({"result": []})");
    openMailbox();
    pass(1);
    EXPECT_EQ(sent.count("mail.read"), 3);
    EXPECT_THAT(screen(), Contains("Lost"));
}

// The notice lies above the mailbox, so the back key may only take the notice. Once seen, it
// doesn't come back, not even after a new login with the count as high as before.
TEST_F(MailboxStory, TheBackKeyTakesTheNoticeOfAFullMailboxAwayAndLeavesTheMailbox) {
    state().mailCountObj.total = 300;
    openMailbox();
    EXPECT_TRUE(front<YesNoDialog>());
    press(Key::Back);
    hurry(0.5f);
    EXPECT_TRUE(front<MailPopUpView>());

    LogoutCommand::logOutHere();
    settle();
    logIn();
    dismissGreetings();
    state().mailCountObj.total = 300;
    openMailbox();
    EXPECT_TRUE(front<MailPopUpView>()) << "it was read before";
}

// The length of the text serves as the sender's uid. The three lengths differ, so each text gets a
// conversation and a row of its own.
TEST_F(MailboxStory, EndlessOrBrokenTextsAreOnlyShown) {
    clearMails();
    for (auto& text : {std::string(1000000, 'W'), std::string(5000, '\n'), std::string("\xff\xfe[color=\xf0")})
        sendMail(server, recordOf({{"type", 1}, {"fromUid", int(text.size())}, {"fromName", text}, {"contents", text}}));
    openMailbox();
    EXPECT_EQ(linesOfMailbox().size(), 3u);
    // Long texts have to be cut before they are laid out, so nothing on the screen may reach 200
    // bytes.
    for (auto& text : screen()) EXPECT_LT(text.size(), 200u);
}

// Each mail is summed up twice: first from the line the server's list gives, then with its detail
// added. The headline must be there both times and the second line must not repeat it. That line
// may be empty only as long as the detail is lacking.
TEST_F(MailboxStory, RowenaHasAMailOfEveryKindAndEachSaysSomething) {
    std::set<int> kinds;
    for (auto& mail : Mailbox(server).all()) {
        auto* line = Mailbox::lineOf(*mail);
        for (bool isRead : {false, true}) {
            if (isRead) line->set("detail", Mailbox::detailOf(*mail));
            MailStore::addMail(line, isRead);
            auto summary = MailSummary::of(*MailStore::findMail(mail->text("uid")));
            EXPECT_THAT(summary.name, Not(testing::IsEmpty())) << mail->text("uid");
            EXPECT_NE(summary.line, summary.name) << mail->text("uid");
            EXPECT_FALSE(isRead && summary.line.empty()) << mail->text("uid");
        }
        kinds.insert(mail->integer("type"));
    }
    EXPECT_EQ(kinds.size(), 29u);
}

// She has two of the gift and taps three allies, so the third is refused and two names remain. The
// first attempt to send is refused as well, and the letter must stay open with its names for the
// second.
TEST_F(MailboxStory, AGiftGoesToAsManyAlliesAsSheHasOfIt) {
    constexpr int gift = 200008;
    toolOf(gift).setCNT(2);
    openFullView(MailWritePopUpView::createWithGift("", gift, ItemId::AllianceGift));
    tapPicture("search_icon.png");
    tapAll({"Osmund", "Edda", "Osric"});
    EXPECT_THAT(screen(), Contains(textFor(Text::notEnoughGifts)));
    tapText("Confirm");
    tapText("Elder");
    EXPECT_THAT(screen(), Not(Contains("Edda")));
    tapText("Confirm");
    EXPECT_THAT(screen(), Contains("(2)Edda;Osmund"));

    refuse("mail.gift.send", Text::mailStillHasReward);
    for (int attempt = 0; attempt < 2; ++attempt) {
        ASSERT_TRUE(front<MailWritePopUpView>());
        tapSend();
        EXPECT_THAT(screen(), Contains(HasSubstr("Edda, Osmund")));
        tapText("Confirm");
        // Replaces the refusal after the first round, so the second attempt succeeds and closes
        // the view.
        answerWith("mail.gift.send", R"({"remainCount": 0})");
    }
    EXPECT_TRUE(sent.has("mail.gift.send", R"({"uids": "100000102,100000103", "gift_item": "200008"})"));
    EXPECT_FALSE(isAnyViewOpen());
}

// The letter is laid over the store, whose gold is hidden as long as it is there. Closing it has
// to bring the gold back.
TEST_F(MailboxStory, WhoPutsAGiftAwayReadsHisGoldAboveTheItemsAgain) {
    open(StoreView::create());
    auto gold = CC_CMDITOA(player().gold);
    ASSERT_THAT(screen(), Contains(gold));
    popups().addPopupInViewWithAnim(MailWritePopUpView::createWithGift("", 0, ItemId::Gift));
    hurry(0.5f);
    EXPECT_THAT(screen(), Not(Contains(gold)));
    press(Key::Back);
    hurry(0.5f);
    EXPECT_THAT(screen(), Contains(gold));
}

}  // namespace
