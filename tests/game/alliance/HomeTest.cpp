/*
 * Taps, typed text and drags drive the alliance's home, member, invitation and history screens
 * against a test server, and the tests read the texts on screen, the requests in sent and the
 * records on both sides. A test first sets ranks and canned or refused answers, then opens a view
 * and lets time go by with pass, settle or hurry before it looks, because answers and moving views
 * take time. fetchState brings the client what was changed on the server alone. Popups are removed
 * between rounds, so that no text of an earlier view is read.
 */
#include "engine/system/KeyValueStore.h"
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/AllianceManager.h"
#include "game/alliance/economy/AllianceDonateView.h"
#include "game/alliance/economy/AllianceScienceDonateView.h"
#include "game/alliance/economy/AllToolNumSelectView.h"
#include "game/alliance/events/AllianceActivityRewardView.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/alliance/joining/ApplicationViews.h"
#include "game/alliance/joining/CheckAllianceInfoView.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/alliance/members/AllianceOrderView.h"
#include "game/alliance/members/MemberActions.h"
#include "game/alliance/News.h"
#include "game/alliance/settings/AllianceEditAnnounceView.h"
#include "game/alliance/settings/FlagChoosers.h"
#include "game/alliance/territory/AllianceMoveCityConfirmView.h"
#include "game/alliance/territory/AllianceTerritoryView.h"
#include "game/alliance/territory/TerritoryBannerChoseView.h"
#include "game/alliance/war/AllianceMassTeamView.h"
#include "game/alliance/war/AllianceWarResultView.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/alliance/war/YuanJunTipView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/common/texts/AgeText.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/kingdom/ranks/RankListView.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

class AllianceHomeTest : public Story {
protected:
    void openHome() { open(AllianceInfoView::create(&ownAlliance())); }
    /// Taps a member in the list, which opens what the player may do with him.
    void openMember(const std::string& uid) {
        // The ranks are unfolded before the list is built, as a member in a folded group has no
        // name on screen to tap.
        unfoldRanks();
        openHome();
        tapAll({"Members", lord(uid).name});
        pass(0.3f);
    }
    // A copy of the server's record at this moment, so a test has to ask again after a step that
    // may change the lord.
    Lord lord(const std::string& uid) { return *lordOf(server, uid); }
    // Two drags a call, with a second after each for a page to arrive: a list that has page 1 can
    // have asked for page 3 afterwards.
    static void pullUp() {
        for (int pulls = 0; pulls < 2; ++pulls) {
            touch({320, 200}, {320, 800});
            pass(1);
        }
    }
};

TEST_F(AllianceHomeTest, ScreensThatWereOpenedOnALostLineFillWhenItIsBack) {
    // The openers are plain function pointers and so can capture nothing; the text beside each is
    // what must be on screen once the line is back.
    const std::pair<void (*)(), const char*> screens[] = {
        {[] { openFullView(AllianceDonateView::create()); }, "Price: 10"},
        {[] { openFullView(AllianceDonateRankView::create()); }, "Osmund"},
        {[] { openPopup(AllianceScienceDonateView::create(750001)); }, "1,000"},
        {[] { openPopup(AllianceActivityRewardView::create()); }, "Stage I"},
        {[] { openFullView(AllianceInviteView::create({AllianceInviteView::Invite})); }, "Power"},
        {[] { openFullView(JoinAllianceView::create()); }, "(TID) Rising Tide"},
        {[] { openFullView(RankListView::create(RankListView::AlliancePower)); }, "(TID)Rising Tide"},
    };
    for (auto& [open, text] : screens) {
        loseAnswerTo(server, open);
        EXPECT_THAT(screen(), Contains(text));
        popups().removeAllPopupView();
    }
}

TEST_F(AllianceHomeTest, WhoIsRemovedFromHisAllianceLeavesItsScreens) {
    unfoldRanks();
    answerWith("al.ref.cnt", R"({"forces": 3000, "max": 5000})");
    openHome();
    tapAll({"Members", "Osmund"});  // what he may do with a member
    openFullView(CheckAllianceInfoView::create(&ownAlliance()));
    openFullView(AllianceDonateRankView::create());
    openFullView(AllianceWarResultView::create());
    openFullView(RankListView::create(RankListView::EnemyKills));
    openFullView(AllianceInviteView::create({AllianceInviteView::Invite}));
    openFullView(TerritoryBannerChoseView::create(783618));
    openPopup(AllianceMassTeamView::create(783618));
    openPopup(AllianceCheckView::create());
    openPopup(AllianceEditAnnounceView::create("Rally tonight at eight!", true));
    openPopup(AllianceMoveCityConfirmView::create());
    openPopup(AllianceOrderView::create(osmund, "Osmund"));
    openPopup(AllianceApplyMessageView::create("May I join?"));
    openPopup(AllToolNumSelectView::create(200202));
    openPopup(YuanJunTipView::create(783618));
    settle();
    deliverPush("push.al.leave");
    // One Back closes one thing at most, so an empty front shows that the push itself has cleared
    // the rest of the stack.
    press(Key::Back);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(AllianceHomeTest, ApplicantsComeFirstAndLeaveTheOtherGroupsAsTheyWere) {
    takeRank(server, AllianceRank::Officer);
    KeyValueStore::shared().set("alliance_member_btn_status", "1,1,0,0,0,0");
    // The third round repeats the first: Osmund's group must be open again, which fails if the
    // view has stored the folding it used while there was an applicant. The comparison below
    // yields 1 or 0, the number of times his name is expected.
    for (int applicants : {0, 1, 0}) {
        ownAlliance().applyCount = applicants;
        open(AllianceInfoMembersView::create(ownAlliance().uid));
        EXPECT_EQ(std::ranges::count(screen(), "Osmund"), applicants == 0);
        popups().removeAllPopupView();
    }
}

TEST_F(AllianceHomeTest, WhoMayAnnounceReadsSoAndAnEmptiedAnnouncementIsNoNews) {
    takeRank(server, AllianceRank::Officer);
    ownAlliance(server)->set("announce", ownAlliance().announce = "");
    openHome();
    tapAndWait("Announcement");
    EXPECT_THAT(screen(), Contains(textFor(Text::tapToWriteAnnouncement)));
    press(Key::Back);
    tapText("History");
    tapPicture("event_announce.png");
    settle();
    EXPECT_THAT(screen(), Contains(textFor(Text::tapToWriteAnnouncement)));
    sent.clear();
    post(News::announcementChanged);
    settle();
    EXPECT_EQ(sent.count("al.msg"), 0);
}

TEST_F(AllianceHomeTest, TheWayBackFromTheHistoryLeadsToTheFunctions) {
    openHome();
    tapText("History");
    press(Key::Back);
    EXPECT_THAT(screen(), Contains("Research"));
    press(Key::Back);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(AllianceHomeTest, WhoWasRemovedWhileTheLineWasDownIsToldLater) {
    openHome();
    setMembership(server, server.uid(), "", 0);
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Text::notInAlliance)));
    press(Key::Back);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(AllianceHomeTest, WhoWasRemovedWhileTheLineWasDownLeavesWhatOnlyMembersSee) {
    const std::pair<void (*)(), const char*> screens[] = {
        {[] { openFullView(AllianceHelpView::create()); }, "Help all"},
        {[] { openFullView(AllianceInfoMembersView::create(ownAlliance().uid)); }, "Osmund"},
        {[] { openFullView(AllianceWarView::create()); }, "Battle bulletin"},
        {[] { openFullView(AllianceTerritoryView::create(1, false)); }, "Promote"},
    };
    for (auto& [open, ofMembers] : screens) {
        open();
        settle();
        // Without this check a screen that had not loaded would look the same in the end as one
        // that was left.
        ASSERT_THAT(screen(), Contains(ofMembers));
    }
    setMembership(server, server.uid(), "", 0);
    fetchState();
    EXPECT_THAT(screen(), Contains(textFor(Text::notInAlliance)));
    press(Key::Back);
    EXPECT_EQ(front(), nullptr);
}

TEST_F(AllianceHomeTest, AnOfficerAcceptsAnApplicantAndPromotesHim) {
    takeRank(server, AllianceRank::Officer);
    ownAlliance(server)->set("recruit", 0);
    for (int minutes = 0; minutes < 3 && ownAlliance().applyCount == 0; ++minutes) skip(61);
    auto applicant = lord(ownAlliance(server)->array("applicants")->dictionary(0)->text("uid"));
    changesOf(server, applicant.uid).set("hoursAway", 10);
    openHome();
    EXPECT_THAT(screen(), Contains("N")) << "a badge tells of him";
    tapAll({"Members", applicant.name});
    pass(0.4f);
    tapAll({"Accept", "Fledgling"});
    settle();
    tapText(applicant.name);
    auto texts = screen();
    auto card = std::ranges::find(texts, applicant.name);
    // If the name is not on screen, card is the end and the distance 0, so the test stops before
    // it reads card[3]. That is the fourth text counted from his name, made from the hoursAway of
    // 10 set above.
    ASSERT_GT(texts.end() - card, 3);
    EXPECT_EQ(card[3], "10h ago");
    EXPECT_EQ(lord(applicant.uid).allianceId, "al_ravens");
    pass(0.4f);
    tapAll({"Promote", "Confirm"});
    EXPECT_EQ(lord(applicant.uid).rank, 2);
    // The message carries his name, the old rank 1 and the new rank 2. Demote is offered from now
    // on, since a member of rank 1 had no lower rank to go to.
    EXPECT_TRUE(sent.has("al.msg", fmt::format(R"({{"dialog": "115184", "msgarr": ["{}", "1", "2"]}})", applicant.name)));
    EXPECT_THAT(screen(), Contains("Demote"));
}

TEST_F(AllianceHomeTest, WhatTheServerRefusesIsNeitherShownNorAnnounced) {
    takeRank(server, AllianceRank::Officer);
    int members = ownAlliance().curMember;
    refuse("al.setrank", Refusal::NotAllowed);
    refuse("al.kick", Refusal::NotAllowed);
    openMember(leofric);
    // An accepted removal takes one Confirm, as the next test shows; the second one here closes
    // what the refusal puts up.
    tapAll({"Demote", "Confirm", "Confirm"});
    EXPECT_THAT(screen(), Contains("Demote"));
    tapAll({"Remove", "Confirm", "Confirm"});
    EXPECT_EQ(sent.count("al.setrank") + sent.count("al.kick"), 2);
    EXPECT_EQ(sent.count("al.msg"), 0);
    EXPECT_EQ(ownAlliance().curMember, members);
    EXPECT_THAT(screen(), Contains(lord(leofric).name));
}

TEST_F(AllianceHomeTest, ARemovedMemberLeavesTheListAndTheCount) {
    takeRank(server, AllianceRank::Officer);
    int members = ownAlliance().curMember;
    openMember(leofric);
    tapAll({"Remove", "Confirm"});
    EXPECT_EQ(ownAlliance().curMember, members - 1);
    EXPECT_THAT(screen(), Not(Contains(lord(leofric).name)));
    EXPECT_TRUE(sent.has("al.msg", R"({"dialog": "115187"})"));
}

TEST_F(AllianceHomeTest, TheLeaderGivesAnOrderAndHandsTheLeadOver) {
    takeRank(server, AllianceRank::Leader);
    openMember(leofric);
    tapAll({"Order", "Stop attacking"});
    EXPECT_THAT(screen(), Contains("Send Leofric this order: Stop attacking?"));
    tapText("Confirm");
    EXPECT_TRUE(sent.has("leader.command.send", R"({"uid": "100000106", "command": 5})"));
    // The two change places: the player drops to 4 and Leofric takes the lead, so the open menu
    // now offers to take it from him.
    tapAll({"Make leader", "Confirm"});
    EXPECT_EQ(ownAlliance().rank, 4);
    EXPECT_THAT(screen(), Contains("Take the lead"));
}

TEST_F(AllianceHomeTest, OnlyALeaderWhoIsKnownToBeAwayCanBeReplaced) {
    auto tryWith = [&](int64_t offLineTime) {
        popups().removeAllPopupView();
        answerWith("al.rank", fmt::format(R"({{"list": [{{"uid": "{}", "name": "Osmund", "rank": 5, "offLineTime": {}}}]}})",
                                          osmund, offLineTime));
        openMember(osmund);
        tapText("Take the lead");
    };
    // A time of 0 stands for unknown. Read as a moment it would lie decades back and make the
    // leader replaceable, so it is tried beside 167 hours, one short of the 168 (seven days) that
    // are enough below.
    for (auto time : {int64_t(0), ServerTime::now() - 167 * ServerTime::hour}) {
        tryWith(time);
        EXPECT_THAT(screen(), Contains(HasSubstr("Once the leader has been away")));
    }
    // The answer's gold is the amount left and not the price: 1007 is replaced by 7.
    answerWith("al.leader.replace", R"({"gold": 7, "alliance": {"rank": 5, "learderUid": "100000417"}})");
    player().gold = 1007;
    tryWith(ServerTime::now() - 168 * ServerTime::hour);
    tapText("Take the lead");
    EXPECT_EQ(ownAlliance().rank, AllianceRank::Leader);
    EXPECT_EQ(player().gold, 7);
}

TEST_F(AllianceHomeTest, ALostConnectionIsNoLeaving) {
    openHome();
    tapAll({"Manage", "Leave"});
    // The delay keeps the answer outstanding, so what the client meets is the loss of the
    // connection and no word from the server.
    server.delay = 1000;
    tapText("Confirm");
    server.loseConnection();
    pass(0.1f);
    EXPECT_TRUE(player().isInAlliance());
    EXPECT_THAT(screen(), Contains("Other alliances"));
}

TEST_F(AllianceHomeTest, AMemberLeavesButALeaderMustHandOverFirst) {
    takeRank(server, AllianceRank::Leader);
    openHome();
    tapAll({"Manage", "Leave"});
    EXPECT_THAT(screen(), Contains(HasSubstr("Hand the lead")));
    // The screen stays open while the rank changes under it, so Leave must go by the rank at the
    // time of the tap.
    takeRank(server, 3);
    tapAll({"Leave", "Confirm"});
    EXPECT_FALSE(player().isInAlliance());
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(AllianceHomeTest, ANewAnnouncementIsShownOnceAndTheHistoryComesInPages) {
    auto& alliance = *ownAlliance(server);
    alliance.set("announce", ownAlliance().announce = "Shields up!");
    for (int line = 0; line < 25; ++line)
        alliance.array("events")->add(recordOf({{"ct", ServerTime::now() - (1000 + line) * ServerTime::hour}, {"t", 4}}));
    openHome();
    EXPECT_THAT(screen(), Contains("Shields up!"));
    tapAll({"Confirm", "History"});
    EXPECT_THAT(screen(), Contains("Warin has joined the alliance."));
    // Ten drags in total, yet al.event goes out twice: the second page ends the history. The
    // client has one entry more than the server, which fits the announcement, as that stands in
    // the history too.
    for (int pulls = 0; pulls < 5; ++pulls) pullUp();
    EXPECT_EQ(sent.count("al.announce"), 1);
    EXPECT_EQ(sent.count("al.event"), 2);
    EXPECT_EQ(alliances().events.size(), alliance.array("events")->size() + 1);
}

TEST_F(AllianceHomeTest, TheHistoryTellsWhenThingsWereButNotWhenTheAnnouncementWasWritten) {
    auto minutesAgo = [](int minutes) { return unixTime() - minutes * 60; };
    // A time is shown again once the last one shown is far enough back: 10 follows 1 by 9 minutes
    // and has none, 19 follows 1 by 18 and has one, 28 follows 19 by 9 and has none.
    for (int minutes : {1, 10, 19, 28})
        alliances().addEvent(json(fmt::format(R"({{"ct": {}, "t": 3, "p": ["7", "Ann"]}})", minutesAgo(minutes) * 1000)));
    answerWith("al.event", "{}");
    openFullView(AllianceInfoView::create(&ownAlliance()));
    settle();
    tapText("History");
    std::vector<std::string> lines;
    // Picks texts shaped like 09:41, five characters with a colon in the third place, along with
    // the announcement, in the order on screen.
    for (auto& text : screen())
        if ((text.size() == 5 && text[2] == ':') || text == ownAlliance().announce) lines.push_back(text);
    EXPECT_THAT(lines, testing::ElementsAre(ownAlliance().announce, momentText(minutesAgo(1), unixTime()),
                                            momentText(minutesAgo(19), unixTime())));
}

TEST_F(AllianceHomeTest, TheHistoryIsThereAlsoWhenFreshDataCameBeforeItWasTurnedTo) {
    openHome();
    tapText("History");
    int entries = shown<ListView>()->count();
    tapText("History");  // back to the functions
    // The history is out of sight when the data comes, so its list must be full at the next turn
    // to it; shown is called again because the list may be another object by then.
    fetchState();
    tapText("History");
    EXPECT_EQ(shown<ListView>()->count(), entries);
}

TEST_F(AllianceHomeTest, TheHistoryStaysReadableWhileTheServerDoesNotTellItAgain) {
    openHome();
    tapText("History");
    int entries = shown<ListView>()->count();
    refuse("al.event", Refusal::NotYet);
    fetchState();
    EXPECT_EQ(shown<ListView>()->count(), entries);
}

TEST_F(AllianceHomeTest, AnAnnouncementThatIsClosedByItsCrossHasBeenRead) {
    ownAlliance(server)->set("announce", ownAlliance().announce = "Shields up!");
    openHome();
    // Closing by the cross has to count as reading, just as Confirm does, or the dialog would come
    // back when the home is opened again.
    front<YesNoDialog>()->keyPressedBtnClose();
    settle();
    popups().removeAllPopupView();
    openHome();
    EXPECT_FALSE(front<YesNoDialog>());
}

TEST_F(AllianceHomeTest, OnlyWhoIsKnownToBeOnlineIsSaidToBe) {
    unfoldRanks();
    open(AllianceInfoMembersView::create("al_wolves"));
    // Finding a member's name makes sure that the list has come; an empty list would lack the word
    // Online as well.
    EXPECT_THAT(screen(), AllOf(Contains("Baldur"), Not(Contains("Online"))));
}

TEST_F(AllianceHomeTest, WhoLeavesIsGoneFromAnOpenListOfMembers) {
    unfoldRanks();
    open(AllianceInfoMembersView::create(ownAlliance().uid));
    EXPECT_THAT(screen(), Contains("Osric"));
    setMembership(server, osric, "", 0);
    // The membership is changed first, as the event is what makes the open list ask again, and it
    // must then find him gone.
    addAllianceEvent(server, *ownAlliance(server), AllianceEventType::Left, {"Osric"});
    settle();
    EXPECT_THAT(screen(), AllOf(Contains("Osmund"), Not(Contains("Osric"))));

    refuse("al.rank", Refusal::NotAllowed);
    addAllianceEvent(server, *ownAlliance(server), AllianceEventType::Joined, {"Osric"});
    settle();
    EXPECT_TRUE(front<AllianceInfoMembersView>()) << "she has not asked, and reads of no refusal";
}

TEST_F(AllianceHomeTest, RecommendationsComeInPagesEvenAfterAFailure) {
    takeRank(server, AllianceRank::Officer);
    answerWith("al.searchuser", R"({"total": 3, "list": [{"uid": "123", "name": "Ada"}, {"uid": "100000250", "name": "Bea"}]})");
    openHome();
    tapAll({"Invite", "Bea", "Confirm"});
    pass(0.5f);
    EXPECT_THAT(screen(), Not(Contains("Bea")));

    refuse("al.searchuser", Refusal::BadRequest);
    pullUp();
    // The refused page is asked for again as page 2 and not skipped. Bea comes a second time but
    // stays hidden as already invited, and still Ada, Bea and Cora make the total of 3, so no page
    // 3 is asked for. Cora's id 12 is also the start of Ada's 123, which a comparison by part
    // would take for the same.
    answerWith("al.searchuser", R"({"total": 3, "list": [{"uid": "12", "name": "Cora"}, {"uid": "100000250", "name": "Bea"}]})");
    sent.clear();
    pullUp();
    EXPECT_TRUE(sent.has("al.searchuser", R"({"page": 2, "lang": "en"})"));
    EXPECT_EQ(sent.count("al.searchuser"), 1) << "all three have come";
    EXPECT_THAT(screen(), Contains("Cora"));
    EXPECT_THAT(screen(), Not(Contains("Bea")));
}

TEST_F(AllianceHomeTest, WhoHasInvitedAWholePageIsShownTheOthers) {
    constexpr int lords = 12, lordsOnPage = 8;
    takeRank(server, AllianceRank::Officer);
    // A server may go on listing the invited or leave them out, and the view must cope with both.
    // If it goes on, page 1 is used up after eight and page 2 holds lords 9 to 12. If it leaves
    // them out, the four who remain have moved up to page 1 and page 2 is empty, so the view has
    // to begin again at the first page.
    for (bool leavesOutInvited : {false, true}) {
        std::set<std::string> invited;
        // The handlers hold this round's variables by reference, so they are set anew in each
        // round before a view can ask. A set keeps a lord who is invited twice as one entry, so a
        // size of 12 below means twelve different lords.
        server.on("al.invite", [&](const Dictionary& request, Reply&) { invited.insert(request.text("playerId")); });
        server.on("al.searchuser", [&](const Dictionary& request, Reply& reply) {
            std::vector<std::string> listed;
            for (int i = 1; i <= lords; ++i) listed.push_back(std::to_string(i));
            if (leavesOutInvited) std::erase_if(listed, [&](auto& uid) { return invited.contains(uid); });
            answerPage(request, reply, listed.size(), lordsOnPage, [&](size_t i) { return recordOf({{"uid", listed[i]}}); });
        });
        open(AllianceInviteView::create({AllianceInviteView::Invite}));
        auto* list = shown<ListView>();
        for (int i = 0; i < lords; ++i) {
            ASSERT_TRUE(passUntil([&] { return list->count() > 0; }, 2)) << i;
            tap(list->rowAt(0));
            pass(0.3f);
            tapAndWait(textFor(Text::confirm));
            pass(0.5f);
        }
        EXPECT_EQ(int(invited.size()), lords);
        hurry(1);
        EXPECT_THAT(screen(), Contains(textFor(Text::noPlayersToRecommend)));
        popups().removeAllPopupView();
    }
}

TEST_F(AllianceHomeTest, APageThatBringsNobodyNewIsTheLast) {
    takeRank(server, AllianceRank::Officer);
    // The total promises 9, but Bea is the one lord to come. After her the view asks for page 2,
    // then once more for page 1, and stops when neither has a new name, or it would ask without
    // end.
    answerWith("al.searchuser", R"({"total": 9, "list": [{"uid": "100000250", "name": "Bea"}]})");
    open(AllianceInviteView::create({AllianceInviteView::Invite}));
    tapAll({"Bea", textFor(Text::confirm)});
    hurry(3);
    EXPECT_EQ(sent.count("al.searchuser"), 3) << "the next page, and the first again";
    EXPECT_THAT(screen(), Contains(textFor(Text::noPlayersToRecommend)));
}

TEST_F(AllianceHomeTest, WhoHasInvitedTheOnlyLordFoundReadsSo) {
    takeRank(server, AllianceRank::Officer);
    open(AllianceInviteView::create({AllianceInviteView::Invite}));
    // Set after the view is open, so that it answers the search; a search with nobody left has a
    // text of its own, apart from that for recommendations.
    answerWith("al.searchuser", R"({"total": 1, "list": [{"uid": "100000250", "name": "Bea"}]})");
    typeInto<EditBox>(0, "Bea");
    tapAll({"Search", "Bea", textFor(Text::confirm)});
    hurry(1);
    EXPECT_THAT(screen(), Contains(textFor(Text::allFoundAreInvited)));
}

TEST_F(AllianceHomeTest, OthersWhoWereRefusedAreAskedForWithFreshData) {
    takeRank(server, AllianceRank::Officer);
    answerWith("al.searchuser", R"({"total": 1, "list": [{"uid": "100000250", "name": "Bea"}]})");
    open(AllianceInviteView::create({AllianceInviteView::Invite}));
    refuse("al.searchuser", Refusal::BadRequest);
    // Inviting the one lord empties the list and makes the view ask for more, which is refused;
    // fresh data has to start another attempt, or the list would stay empty.
    tapAll({"Bea", textFor(Text::confirm)});
    hurry(1);
    answerWith("al.searchuser", R"({"total": 1, "list": [{"uid": "12", "name": "Cora"}]})");
    fetchState();
    EXPECT_THAT(screen(), Contains("Cora"));
}

TEST_F(AllianceHomeTest, NoStrangersFollowThePlayersAllies) {
    open(AllianceInviteView::create({AllianceInviteView::MailReceiver}));
    int allies = shown<ListView>()->count();
    pullUp();
    EXPECT_EQ(shown<ListView>()->count(), allies);
}

TEST_F(AllianceHomeTest, WhoMayInviteDoesSoFromTheListToo) {
    answerWith("al.searchuser", R"({"total": 1, "list": [{"uid": "100000250", "name": "Bea"}]})");
    for (int rank : {2, 3}) {
        takeRank(server, rank);
        open(AllianceInviteView::create({AllianceInviteView::Invite}));
        tapAndWait("Bea");
        EXPECT_EQ(front<YesNoDialog>() != nullptr, rank == 3);
        popups().removeAllPopupView();
    }
}

TEST_F(AllianceHomeTest, TheWayToSendResourcesIsNamedSo) {
    alliances().openMarketView();
    settle();
    EXPECT_THAT(screen(), Contains("Send resources"));
}

TEST_F(AllianceHomeTest, LaterPagesComeFromTheSearchThatHasFilledTheList) {
    answerWith("world.search.user", R"({"list": [{"uid": "123", "name": "Ada"}]})");
    open(AllianceInviteView::create({AllianceInviteView::MailReceiver}));
    typeInto(0, "ad");
    tapAndWait("Search");
    // The search itself was page 1, so the two drags ask for pages 2 and 3; they must carry the
    // searched name and go to the same command, not to that of the recommendations.
    pullUp();  // twice
    EXPECT_TRUE(sent.has("world.search.user", R"({"name": "ad", "page": 3})"));
    EXPECT_EQ(sent.count("al.searchuser"), 0);
}

TEST_F(AllianceHomeTest, ASearchIsNotCutShortByTheNumberOfRecommendations) {
    takeRank(server, AllianceRank::Officer);
    answerWith("al.searchuser", R"({"total": 1, "list": [{"uid": "123", "name": "Ada"}]})");
    open(AllianceInviteView::create({AllianceInviteView::Invite}));
    // The recommendations came with a total of 1. Were that number kept for the search, its first
    // two results would already exceed it and no later page would be asked for.
    answerWith("al.searchuser", R"({"total": 3, "list": [{"uid": "12", "name": "Cora"}, {"uid": "13", "name": "Dora"}]})");
    typeInto(0, "ora");
    tapAndWait("Search");
    pullUp();  // twice
    EXPECT_TRUE(sent.has("al.searchuser", R"({"key": "ora", "page": 3})"));
}

TEST_F(AllianceHomeTest, AnEmptiedSearchBoxBringsBackWhoWasThereBefore) {
    takeRank(server, AllianceRank::Officer);
    server.on("al.searchuser", [](const Dictionary& request, Reply& reply) {
        // A request for recommendations has no key, which reads as empty here, so one handler can
        // serve both kinds.
        auto* found = request.text("key").empty() ? "Ada" : "Cora";
        listAt(*reply.params, "list").add(recordOf({{"uid", found}, {"name", found}}));
    });
    answerWith("world.search.user", R"({"list": [{"uid": "12", "name": "Cora"}]})");
    for (auto [mode, before] : {std::pair(AllianceInviteView::Invite, "Ada"), {AllianceInviteView::MailReceiver, "Osmund"}}) {
        open(AllianceInviteView::create({mode}));
        typeInto(0, "Co");
        tapAndWait("Search");
        EXPECT_THAT(screen(), AllOf(Contains("Cora"), Not(Contains(before))));
        shown<EditBox>()->setText("");
        tapAndWait("Search");
        EXPECT_THAT(screen(), AllOf(Contains(before), Not(Contains("Cora"))));
        popups().removeAllPopupView();
    }
}

TEST_F(AllianceHomeTest, TheKingChoosesWhoGetsAPresent) {
    appoint(server, OfficeInfo::king, server.uid());
    open(AllianceInviteView::create({.mode = AllianceInviteView::KingsGift, .itemId = "2", .nameKey = "present_2"}));
    tapAll({"Osmund", "Confirm"});
    EXPECT_TRUE(sent.has("Send.King.Present", R"({"toUserId": "100000102", "presentId": 2})"));
}

TEST_F(AllianceHomeTest, AMembersPortraitLeadsToHisProfile) {
    openMember(leofric);
    // The half second lets the popup come to rest, so that its middle, where the portrait is,
    // stays where the tap goes.
    pass(0.5f);
    tap(middleOf(front()));
    EXPECT_TRUE(passUntil([] { return front<GeneralsPopupView>(); }));
}

using MemberActionsTest = RunningGame;

TEST_F(MemberActionsTest, FollowTheRanksOfBoth) {
    logInWithoutScene();
    // offered lists slot and label of the actions in the order in which they come, so that an
    // extra, lost or moved action breaks the comparison. The defaults stand for another lord in
    // the player's own alliance, with no war abroad.
    struct Case {
        int own, other;
        const char* offered;
        const char *uid = "7", *alliance = "al_ravens";
        bool isAtWarAbroad = false;
    };
    // For a player of rank 4 or 5, Demote needs an ally of rank 2 or more below his own, and
    // Promote one who stays below it afterwards: a player of 4 may raise 1 to 2 but not 3 to 4.
    // Rank 0 is an applicant, who gets another set of actions. Message has slot 2 for an ally and
    // 3 for a member of another alliance.
    const Case cases[] = {
        {1, 5, "2 Message, 3 Send resources, 4 Reinforce, "},
        {2, 5, "2 Message, 3 Send resources, 4 Reinforce, 7 Take the lead, "},
        {3, 1, "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, "},
        {4, 4, "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, 11 Order, "},
        {4, 3, "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, 7 Demote, 8 Remove, 11 Order, "},
        {4, 1, "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, 6 Promote, 8 Remove, 11 Order, "},
        {5, 4, "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, 5 Make leader, 7 Demote, 8 Remove, 11 Order, "},
        {5, 2,
         "2 Message, 3 Send resources, 4 Reinforce, 1 Invite to move, 5 Make leader, 6 Promote, 7 Demote, 8 Remove, 11 Order, "},
        {4, 0, "1 Lord, 2 Message, 3 Accept, 4 Refuse, 7 Application, "},
        {5, 5, "", rowena},
        {5, 1, "3 Message, ", "7", "al_wolves"},
        {3, 1, "2 Message, ", "7", "al_ravens", true},
    };
    for (auto& [ownRank, otherRank, offered, uid, alliance, isAtWarAbroad] : cases) {
        state().isCrossFight = isAtWarAbroad;
        ownAlliance().rank = ownRank;
        auto* member = make<AllianceInfoMember>();
        member->rank = otherRank;
        member->uid = uid;
        member->allianceId = alliance;
        std::string found;
        for (auto& action : actionsOn(*member)) found += fmt::format("{} {}, ", action.slot, action.label);
        EXPECT_EQ(found, offered) << "R" << ownRank << " on R" << otherRank;
    }
}

TEST_F(AllianceHomeTest, TheCrossClosesAPopupAndNotTheViewBehindIt) {
    takeRank(server, AllianceRank::Officer);
    openMember(leofric);
    tapText("Order");
    ASSERT_THAT(screen(), Contains("Raise your shield"));
    tapPicture("red_no.png");
    // Waiting lets a view that was wrongly closed as well be gone before Members is looked for.
    pass(0.5f);
    EXPECT_THAT(screen(), Not(Contains("Raise your shield")));
    EXPECT_THAT(screen(), Contains("Members"));
}

}  // namespace
