/*
 * Checks what happens once a single mail is open: its text, its reward, its answers and its
 * removal. A test puts a mail into the server's records with receive(), opens it by uid, and then
 * works it through the texts and pictures on the screen. Results are read from four places: the
 * screen, the server's Mailbox, the game's own state and the log of sent requests. Comparing the
 * server with the game's copy is what shows that both sides agree. A mail has to be received
 * before it is opened, and tests that open several clear the popups in between, so that a view
 * left over can't answer for the next.
 */
#include "game/base/LocalController.h"
#include "game/items/ToolController.h"
#include "game/kingdom/court/KingdomRemoveAppointView.h"
#include "game/mail/letters/MailDialogView.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/MailOpening.h"
#include "game/mail/News.h"
#include "game/mail/reading/MailMarkup.h"
#include "game/mail/reading/MailReadingView.h"
#include "game/mail/reports/MonsterAttackPopUpView.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/WorldMapView.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/Records.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;
using testing::Contains;
using testing::Not;

namespace {

std::string described(const MailRuns& runs) {
    std::string text;
    for (auto& run : runs) text += fmt::format("[{} {}{}]", run.text, int(run.color.r), run.link.empty() ? "" : " " + run.link);
    return text;
}

// Plain text has red 102 and a followed link 255. An anchor with a file address keeps its words
// but loses link and colour. A red of 300 comes out as 44, which is 300 - 256, and an anchor or
// quote that isn't taken as markup stays in the text letter by letter. Of "\r\n" only the line
// feed is left.
TEST(MailMarkup, LinksAndColoursBecomePassages) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(a<a href="https://x.org">b</a>c)", "[a 102][b 255 https://x.org][c 102]"},
        {R"(<a href="file:///etc/passwd">b</a>)", "[b 102]"},
        {R"(<a color="300,0,0">a</a><a href="http://x">b</a>)", R"([a 44][<a href="http://x">b</a> 102])"},
        {R"(</a>"><a href="x)", R"([</a>"><a href="x 102])"},
        {"a\r\nb", "[a\nb 102]"},
    };
    for (auto [text, runs] : cases) EXPECT_EQ(described(markedRuns(text)), runs);
    // The colour has four pairs of hex digits, and red is the second of them: A2 is 162.
    EXPECT_EQ(described(wordedRuns("[color=ffA22200]a[/color]b")), "[a 162][b 102]");
}

class MailReading : public Story {
protected:
    using Story::Story;

    // Hands the mail to the server and lets 0.1 seconds pass for it to reach the game. The uid is
    // returned because the server gives it out and open() and mail() need it.
    std::string receive(std::string_view mail) {
        auto uid = sendMail(server, json(mail));
        pass(0.1f);
        return uid;
    }
    // Hides the open() of Story, which takes a view. Tests that open a view themselves therefore
    // have to write Story::open.
    static void open(const std::string& uid) {
        MailOpening::openMailReadPop(uid);
        hurry(0.6f);
    }
    // The assertion leaves only this function when no dialog is in front; the test that called it
    // goes on, with the failure recorded.
    static void confirm() {
        auto* dialog = front<YesNoDialog>();
        ASSERT_TRUE(dialog);
        dialog->keypressedBtnOk();
        hurry(0.6f);
    }
    // Looks the mail up anew on each call, so no test has to keep a pointer while the store is
    // filled again.
    static MailInfo* mail(const std::string& uid) { return MailStore::findMail(uid); }
};

// Walks through what stands in the way of a deletion, one thing after the other: first the reward,
// then the saved mark. Only when both are gone does Delete lead to the question that confirm()
// answers.
TEST_F(MailReading, ARewardIsCollectedBeforeItsMailCanGo) {
    auto gold = player().gold;
    openFullView(MailPopUpView::create(0));
    open("mail_3");
    tapAndWait("Delete");
    EXPECT_THAT(screen(), Contains("Collect this message's reward first."));
    // The hint about the reward would otherwise still be up during the steps that follow.
    popups().removeAllFlyHints();
    tapAndWait("Collect");
    EXPECT_EQ(player().gold, gold + 50);
    EXPECT_THAT(screen(), Contains("Collected"));

    tapPicture("mail_unsaved.png");
    hurry(0.3f);
    // The saved mark is read from the server, so it is certain that the tap was sent and not just
    // drawn.
    EXPECT_EQ(Mailbox(server).find("mail_3")->integer("save"), 1);
    // Delete has no effect on a saved mail: the reading view stays in front.
    tapAndWait("Delete");
    EXPECT_TRUE(front<MailReadingView>());
    tapPicture("mail_saved.png");
    hurry(0.3f);

    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find("mail_3"));
    EXPECT_TRUE(front<MailPopUpView>());
}

// The same invitation is accepted from three starting points, and each time the player has to end
// in his own kingdom with the view for choosing a place. The first acceptance leaves him on the
// map, which makes the map the start of the second.
TEST_F(MailReading, WhoAcceptsAnInvitationToMoveChoosesAPlaceThere) {
    auto acceptFrom = [this](const char* place) {
        open(receive(R"({"type": 26, "title": "Come", "fromName": "Osmund", "detail": {"deal": 0, "targetPoint": 769201}})"));
        tapAndWait(textFor(Text::acceptInvitationToMove));
        // Waits up to 5 for the view, since the way there can lead through a change of scene or
        // kingdom.
        EXPECT_TRUE(passUntil([] { return front<MoveCityPopUpView>(); }, 5)) << place;
        EXPECT_EQ(shownKingdom(), ownKingdom()) << place;
        popups().removeAllPopupView();
    };
    acceptFrom("his city");
    acceptFrom("the map");
    WorldMapView::instance()->gotoTilePoint({300, 300}, 3);
    pass(1);
    // Had the map not reached kingdom 3, the last acceptance would only repeat the one before it.
    ASSERT_EQ(shownKingdom(), 3);
    acceptFrom("another kingdom");
}

// A refused reward must leave the button usable and the reward in place. Each round needs a dialog
// for confirm(), and the count of requests has to rise with it: 1 after the first try, 2 after the
// second.
TEST_F(MailReading, WhatTheServerRefusesCanBeTriedAgain) {
    refuse("mail.reward", Text::alreadyInAlliance);
    open("mail_3");
    for (int tries = 1; tries <= 2; ++tries) {
        tapAndWait("Collect");
        confirm();
        EXPECT_EQ(sent.count("mail.reward"), tries);
    }
    EXPECT_TRUE(mail("mail_3")->hasRewardToTake());
}

// The server answers without any contents. Opening the mail must send one request and then rest,
// not ask again for as long as the contents are lacking, while the view shows what it has.
TEST_F(MailReading, ContentsThatNeverComeAreAskedForOnce) {
    answerWith("mail.read", R"({"result": []})");
    // Forgets the requests sent before, so that the count below belongs to open() alone.
    sent.clear();
    open("mail_3");
    EXPECT_EQ(sent.count("mail.read"), 1);
    EXPECT_THAT(screen(), Contains("A gift from the king"));
}

// Unlike an empty answer, a lost one must be made up for. The mail is opened while the line loses
// what is sent, and the contents arrive after the line is healed and the connection has been
// dropped once. The view has to stay open through all of it.
TEST_F(MailReading, ContentsWhoseAnswerIsLostAreAskedForAgain) {
    auto line = PoorLine::losing(server);
    open("mail_3");
    line.heal();
    server.loseConnection();
    EXPECT_TRUE(passUntil([] { return mail("mail_3")->isReadContent; }));
    EXPECT_TRUE(front<MailReadingView>());
}

// The mail is taken out of the game's list while its view is open, so Delete has to work from what
// the view itself knows. The server's record must go and the total must fall by exactly one.
TEST_F(MailReading, AMailIsDeletedThoughTheMailboxHoldsItNoMore) {
    auto uid = receive(R"({"type": 2, "title": "Old", "contents": "Old"})");
    open(uid);
    state().mailList.erase(uid);
    // Counted after the mail was taken from the list, so the difference below comes from the
    // deletion alone.
    int total = state().mailCountObj.sysT;
    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find(uid));
    EXPECT_EQ(state().mailCountObj.sysT, total - 1);
}

// A report without the field "arms" is a normal one, while an empty list of arms means that the
// place was occupied. The two must not be treated alike. hasFailed stands for the number of times
// the text is expected: 0 or 1.
TEST_F(MailReading, ACampWithoutAListOfTroopsHasNotFailed) {
    for (auto [arms, hasFailed] : {std::pair("", false), {R"("arms": [], )", true}}) {
        open(receive(fmt::format(R"({{"type": 9, "detail": {{{}"pointId": 769208, "pointType": 2}}}})", arms)));
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::reportPlaceOccupied)), hasFailed) << arms;
        popups().removeAllPopupView();
    }
}

// Collecting all of a kind reaches mail_3 too, though another mail is open: it loses its reward
// and counts as read. The open view must still show its own mail, now as collected and with its
// 500 wood.
TEST_F(MailReading, AViewFollowsItsMailWhenTheMailboxIsFilledAnew) {
    auto uid = receive(R"({"type": 2, "title": "More", "contents": "Take it all.", "rewardId": "wood,0,500"})");
    open(uid);
    tapAndWait("Collect all of this kind");
    EXPECT_FALSE(mail("mail_3")->hasRewardToTake());
    EXPECT_EQ(mail("mail_3")->unreadCount(), 0);
    EXPECT_THAT(screen(), testing::IsSupersetOf({"Collected", "×500"}));
}

// Twenty newer mails push the old one beyond a page, which holds 20. Collecting all of the kind
// has to reach it there and tell its open view, or Delete would go on asking for the reward.
TEST_F(MailReading, AMailOfALaterPageCanGoOnceAllIsCollected) {
    // The early createTime is what makes this mail the oldest.
    auto* old = json(R"({"type": 2, "title": "Old", "contents": "Old", "rewardId": "wood,0,500", "createTime": 1000})");
    auto uid = sendMail(server, old);
    for (int newer = 0; newer < 20; ++newer) receive(R"({"type": 2, "contents": "News", "rewardId": "wood,0,5"})");
    open(uid);
    tapAndWait("Collect all of this kind");
    EXPECT_THAT(screen(), Contains("Collected"));
    tapAndWait("Delete");
    confirm();
    EXPECT_FALSE(Mailbox(server).find(uid));
}

// Sharing leads out of the game for a moment. The flag that marks this has to be down again
// afterwards, or the next time the player leaves would be taken for sharing as well.
TEST_F(MailReading, AfterSharingTheNextAbsenceIsAPauseAgain) {
    open(receive(R"({"type": 2, "title": "News", "share": 1, "contents": "Tell your friends!"})"));
    tapText(textFor(Text::mailShareGame));
    popups().removeAllPopupView();
    pass(0.5f);
    EXPECT_FALSE(state().isLeavingForExternal);
}

// Neither the title, the contents nor the sender's name may be read as anything but text, in three
// kinds of mail. It is enough here that the reading view comes up each time.
TEST_F(MailReading, AnyTextIsOnlyShown) {
    // Joins several hard cases in one string: bytes that aren't valid UTF-8, placeholders of two
    // formatting styles, a million wide letters and an anchor that is never closed.
    auto text = "\xff\xe4{0}%s" + std::string(1'000'000, 'W') + "<a href=\"";
    for (int type : {MailType::Gift, MailType::AllianceInvitation, MailType::Notice2}) {
        auto uid = sendMail(server, recordOf({{"type", type}, {"title", text}, {"contents", text}, {"fromName", text}}));
        pass(0.1f);
        open(uid);
        EXPECT_TRUE(front<MailReadingView>());
        popups().removeAllPopupView();
    }
}

// The app has version 1.0.0. A mail for 1.0.0 or 0.100.0 can be collected, so its parts are
// compared as numbers, one by one. For 1.3.0 the player is offered the update if there is an
// address, and in either case is asked before he gives the reward up. The version "1.2" has two
// parts only and holds nothing back: its mail goes without a question.
TEST_F(MailReading, AnAnnouncementOffersWhatFitsTheApp) {
    state().version = "1.0.0";
    struct Case {
        const char *version, *address;
        bool collects, updates, waits;  // what he collects can't be deleted before
    };
    for (auto [version, address, collects, updates, waits] :
         {Case{"1.0.0", "market://x", true, false, false}, Case{"0.100.0", "", true, false, false},
          Case{"1.3.0", "market://x", false, true, true}, Case{"1.3.0", "", false, false, true},
          Case{"1.2", "market://x", false, false, false}}) {
        state().updateUrl = address;
        state().updateApk.clear();
        auto uid = receive(
            fmt::format(R"({{"type": 16, "version": "{}", "contents": "News", "rewardId": "gold,0,5"}})", version));
        open(uid);
        // The bool is compared with a count, so true means that the button appears once, not just
        // at all.
        EXPECT_EQ(std::ranges::count(screen(), "Collect"), collects) << version;
        EXPECT_EQ(std::ranges::count(screen(), "Update"), updates) << version;
        tapAndWait("Delete");
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::askToGiveUpReward)), waits) << version;
        if (front<YesNoDialog>()) confirm();
        // A mail that could be collected is still there, because its reward blocks Delete. The
        // others are gone, with or without a question before.
        EXPECT_EQ(Mailbox(server).find(uid) != nullptr, collects) << version;
        popups().removeAllFlyHints();
        popups().removeAllPopupView();
    }
}

TEST_F(MailReading, ASenderWithoutAPictureDoesNotHaveTheFaceOfHisReader) {
    for (auto* pic : {"", "0"}) {
        open(receive(fmt::format(R"({{"type": 28, "fromUid": "7", "fromName": "Ann", "pic": "{}"}})", pic)));
        auto* own = CCLoadSprite::loadResource(player().pic + ".png");
        // Without this check a picture that failed to load would be null, and the comparison below
        // would prove nothing.
        ASSERT_TRUE(own);
        for (auto* sprite : allShown<Sprite>()) EXPECT_NE(sprite->getFrame(), own);
    }
}

// The gift carries Osmund's uid but the name of Baldur. The thanks have to go by the uid: one
// letter is sent, and no conversation with Baldur comes into being.
TEST_F(MailReading, AGiftIsTakenAndItsGiverIsThankedWhoeverBearsHisNameNow) {
    constexpr auto nameOfAnother = "Baldur";
    auto& item = toolOf(200201);
    int before = item.getCNT();
    open(receive(fmt::format(R"({{"type": 28, "fromUid": "{}", "fromName": "{}", "contents": "For you",
                                  "rewardId": "goods,200201,2"}})",
                             osmund, nameOfAnother)));
    tapAndWait("Accept the gift");
    EXPECT_EQ(item.getCNT(), before + 2);
    tapAndWait("Say thanks");
    tapPicture("icon_op_mail.png");
    settle();
    EXPECT_EQ(posted.count(News::mailSent), 1);
    EXPECT_FALSE(Mailbox(server).conversationWith(baldur, false));
}

// Join sends no request for this player, so the invitation must count as unanswered: deal stays 0
// and Decline still works. Only the refusal sets deal to 1 and closes the view.
TEST_F(MailReading, AnInvitationThatCannotBeFollowedStaysOpen) {
    auto uid = receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})");
    open(uid);
    tapAndWait("Join");
    EXPECT_EQ(sent.count("al.acceptinvite"), 0);
    EXPECT_EQ(mail(uid)->deal, 0);
    tapAndWait("Decline");
    EXPECT_EQ(mail(uid)->deal, 1);
    EXPECT_FALSE(isAnyViewOpen());
}

// Accept appears only if two things hold: the reader is an officer, and the application is for the
// alliance he is in now. The first mail is opened twice, with rank 3 and as an officer, so the
// rank alone makes the difference.
TEST_F(MailReading, OnlyOfficersAnswerApplications) {
    answerWith("al.acceptapply", "{}");
    auto uid = receive(R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})");
    takeRank(server, 3);
    open(uid);
    EXPECT_THAT(screen(), Not(Contains("Accept")));
    popups().removeAllPopupView();
    takeRank(server, AllianceRank::Officer);
    open(receive(R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "allianceId": "al_before", "applicantId": "7"}})"));
    EXPECT_THAT(screen(), Not(Contains("Accept"))) << "he wrote to the alliance that the player had before";
    popups().removeAllPopupView();
    open(uid);
    tapAndWait("Accept");
    // The applicant comes from the detail of the mail and not from its sender; the uid of the mail
    // goes along.
    EXPECT_TRUE(sent.has("al.acceptapply", fmt::format(R"({{"playerId": "100000134", "mailId": "{}"}})", uid)));
}

// Each mail is opened before and after the server settles it. The game has no part in the
// settling, so the second opening must show the new state and not what the first had loaded.
TEST_F(MailReading, WhatHasBeenAnsweredElsewhereAsksNoMore) {
    takeRank(server, AllianceRank::Officer);
    for (auto* text : {R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})",
                       R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"}) {
        auto uid = receive(text);
        auto* button = mail(uid)->type == MailType::AllianceInvitation ? "Decline" : "Refuse";
        open(uid);
        EXPECT_THAT(screen(), Contains(button));
        popups().removeAllPopupView();
        Mailbox(server).settle(uid);  // in the list of the applicants, or by another officer
        open(uid);
        EXPECT_THAT(screen(), Not(Contains(button)));
        popups().removeAllPopupView();
    }

    auto uid = receive(R"({"type": 26, "fromName": "Osmund", "detail": {"deal": 0, "message": "mail_move_invitation"}})");
    // The same mail is used in both rounds, so the unsettled round has to come first.
    for (bool isSettled : {false, true}) {
        if (isSettled) Mailbox(server).settle(uid);
        open(uid);
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::invitationIsOver)), isSettled) << "an invitation to move";
        popups().removeAllPopupView();
    }
}

// Three answers are refused for the same reason, and each must show that reason to the player.
TEST_F(MailReading, ARefusedAnswerTellsWhy) {
    takeRank(server, AllianceRank::Officer);
    struct Case {
        const char *command, *button, *mail;
    };
    constexpr auto application = R"({"type": 25, "contents": "May I?", "detail": {"deal": 0, "applicantId": "100000134"}})";
    constexpr auto invitation = R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})";
    for (auto [command, button, text] : {Case{"al.acceptapply", "Accept", application},
                                         {"al.refuseapply", "Refuse", application},
                                         {"al.refuseinvite", "Decline", invitation}}) {
        refuse(command, "alliance_full");
        open(receive(text));
        tapAndWait(button);
        EXPECT_THAT(screen(), Contains(textFor("alliance_full"))) << command;
        popups().removeAllPopupView();
        // The next case looks for the same text, and a hint left on the screen would fulfil it.
        popups().removeAllFlyHints();
    }
}

// The office is held by the player himself, so the way to write to its holder must lead to no
// letter.
TEST_F(MailReading, NobodyIsLedToALetterToHimself) {
    auto* office = OfficeInfo::create();
    office->uid = office->playerName = player().uid;
    Story::open(KingdomRemoveAppointView::create(office));
    tapAndWait(textFor(Text::mailMember));
    EXPECT_FALSE(front<MailDialogView>());
}

// Declining is final and has to be written into the server's detail as deal 1. Accepting only
// leads to the map, where the move is still to be chosen, so the invitation must not be marked as
// answered yet.
TEST_F(MailReading, AnInvitationToMoveIsDeclinedForGoodOrLeadsToTheMap) {
    auto* invitation =
        R"({"type": 26, "fromName": "Osmund", "detail": {"deal": 0, "message": "mail_move_invitation", "targetPoint": 769230}})";
    auto declined = receive(invitation);
    open(declined);
    tapAndWait("Decline");
    EXPECT_EQ(Mailbox::detailOf(*Mailbox(server).find(declined))->integer("deal"), 1);

    auto followed = receive(invitation);
    open(followed);
    tapText("Accept");
    EXPECT_TRUE(passUntil([] { return WorldMapView::instance() != nullptr; }));
    EXPECT_NE(mail(followed)->deal, 1);
}

// The chest is tapped in a view opened directly with the game's copy of the mail. The reward must
// be gone from the server and from that copy.
TEST_F(MailReading, AChestGivesTheReward) {
    auto uid = receive(R"({"type": 2, "contents": "Loot", "rewardId": "wood,0,500"})");
    Story::open(MonsterAttackPopUpView::create(mail(uid)));
    tapPicture("mail_chest.png");
    hurry(0.6f);
    EXPECT_FALSE(Mailbox::hasRewardToTake(*Mailbox(server).find(uid)));
    EXPECT_FALSE(mail(uid)->hasRewardToTake());
}

// Starts the same tests with a newcomer, whom the invitations below bring into an alliance. The
// constructor that takes him is inherited from Story through MailReading.
class NewcomersMail : public MailReading {
protected:
    NewcomersMail() : MailReading(newcomer) {}
};

TEST_F(NewcomersMail, AnInvitationLeadsIntoTheAlliance) {
    open(receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"));
    tapAndWait("Join");
    EXPECT_TRUE(player().isInAlliance());
    EXPECT_FALSE(front<MailReadingView>());
}

// The letter is opened after Join was tapped but before the answer is dealt with. The answer must
// still bring the player into the alliance, but what it closes has to be the invitation, not
// whatever view is in front by then.
TEST_F(NewcomersMail, AnInvitationThatIsAnsweredLateClosesNoLetterThatWasBegunMeanwhile) {
    open(receive(R"({"type": 17, "contents": "Come!", "detail": {"deal": 0, "allianceId": "al_wolves"}})"));
    answerAfterWheel(
        server, [] { tapText("Join"); }, [] { Story::open(MailWritePopUpView::create()); });
    EXPECT_TRUE(player().isInAlliance());
    EXPECT_TRUE(front<MailWritePopUpView>());
}

}  // namespace
