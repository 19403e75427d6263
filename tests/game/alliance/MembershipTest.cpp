/*
 * Tests how lords join, apply, are invited, found alliances and use the rights of their rank. A
 * test logs a lord in, gives him a rank with takeRank() where it needs one, and sends commands;
 * send() hands back the reason for a refusal, or an empty text when the order was carried out.
 * Afterwards the test compares the game's own models, and at times the server's records, with what
 * should have changed. Things that other lords do, such as answering an application, need time, so
 * skip() moves the clock on before they are checked.
 */
#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/commands/HomeCommands.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/alliance/commands/SearchCommands.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/commands/WarCommands.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/Alliance.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/ServerCity.h"
#include "tests/game/alliance/AllianceGame.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"

using namespace engine;

namespace {

using MembershipTest = AllianceGame;

TEST_F(MembershipTest, TheNewcomerJoinsAnOpenAllianceAndLeavesIt) {
    logInWithoutScene(newcomer);
    int64_t gold = player().gold;
    EXPECT_EQ(send(new ApplyAllianceCommand("al_ravens")), "");
    EXPECT_EQ(player().allianceId, "al_ravens");
    EXPECT_EQ(ownAlliance().rank, 1);
    EXPECT_EQ(ownAlliance().leaderName, "Osmund");
    // The fifty gold come with the first joining only: after the second alliance, at the end of
    // this test, the sum is still the same.
    EXPECT_EQ(player().gold, gold + 50);
    EXPECT_EQ(academy().allianceEffectMap[53], 8);
    EXPECT_EQ(send(new ApplyAllianceCommand("al_tide")), Text::alreadyInAlliance);

    EXPECT_EQ(send(new LeaveAllianceCommand), "");
    EXPECT_FALSE(player().isInAlliance());
    // The alliance's events must not linger in the game once he has left.
    EXPECT_TRUE(alliances().events.empty());

    EXPECT_EQ(send(new ApplyAllianceCommand("al_tide")), "");
    EXPECT_EQ(ownAlliance().rankName1, "") << "the Ravens' titles have stayed with them";
    EXPECT_EQ(player().gold, gold + 50);
}

TEST_F(MembershipTest, ALeaderWhoHasGoneIsReplaced) {
    logInWithoutScene(newcomer);
    send(new ApplyAllianceCommand("al_tide"));
    // The city gets plenty of gold beforehand, so that a lack of it cannot decide the answer.
    ServerCity(server).giveGold(10'000);
    EXPECT_EQ(send(new AllianceLeaderReplaceCommand), "");
    EXPECT_EQ(ownAlliance().leaderUid, newcomer);
}

TEST_F(MembershipTest, AnApplicationIsAnsweredAfterAWhileUnlessItIsTakenBack) {
    logIn(newcomer);
    // This alliance refuses outright for his lack of power, so no application is left behind that
    // could disturb the next one.
    EXPECT_EQ(send(new ApplyAllianceCommand("al_wolves")), "alliance_too_weak");
    EXPECT_EQ(send(new ApplyAllianceCommand("al_lance")), "");
    send(new SearchAllianceCommand("lnc", 1));
    EXPECT_TRUE(reply().array("list")->dictionary(0)->flag("applied"));
    EXPECT_EQ(send(new CancelAllianceApplyCommand("al_lance")), "");
    // The same thirty seconds that bring him in further down bring nothing here, which shows that
    // the application was really withdrawn.
    skip(30);
    EXPECT_FALSE(player().isInAlliance());

    send(new ApplyAllianceCommand("al_lance"));
    skip(30);
    EXPECT_EQ(ownAlliance().abbr, "LNC");
}

TEST_F(MembershipTest, WhoStaysAloneIsInvitedOnce) {
    logInWithoutScene(newcomer);
    // A little more than half an hour, 1860 seconds, spent without an alliance.
    skip(31 * 60);
    auto* mail = findRecord(*server.player()->array("mails"), "type", +MailType::AllianceInvitation);
    ASSERT_TRUE(mail);
    EXPECT_EQ(mail->text("alliance"), "LNC");
    auto mailId = mail->text("uid");
    EXPECT_EQ(send(new AllianceAcceptInviteCommand(mailId)), "");
    EXPECT_EQ(player().allianceId, "al_lance");
    send(new LeaveAllianceCommand);
    // The invitation was used up by the first acceptance, so following the same mail again finds
    // nothing.
    EXPECT_EQ(send(new AllianceAcceptInviteCommand(mailId)), Refusal::NotFound);
}

TEST_F(MembershipTest, AFounderGathersMembersAndHandsTheLeadOver) {
    logIn(newcomer);
    // Only the name varies between the attempts; the tag stays empty, and an alliance is founded
    // nevertheless.
    auto found = [&](const char* name) {
        return send(new CreateAllianceCommand(name, "", "", "Come in", Text::allianceLanguageEnglish));
    };
    EXPECT_EQ(found("Night Watch"), Text::foundingNeedsHigherCastle);
    // Raised on the server directly, so that from here on only the name can stand in the way.
    ServerCity(server).bestBuilding(BuildingType::Main)->set("level", 3);
    EXPECT_EQ(found("iron wolves"), "alliance_name_taken");
    EXPECT_EQ(found("Night Watch"), "");
    EXPECT_EQ(ownAlliance().rank, AllianceRank::Leader);
    // Game and server must agree on the gold that is left after the founding.
    EXPECT_EQ(player().gold, ServerCity(server).gold());

    EXPECT_EQ(send(new InvitesAllianceCommand(baldur)), "alliance_lord_is_taken");
    EXPECT_EQ(send(new InvitesAllianceCommand(loner)), "");
    skip(1);
    skip(61);
    // The founder and one more lord are members now, while another has applied and waits.
    // Accepting him makes it three members and no applicant.
    EXPECT_EQ(ownAlliance().curMember, 2);
    EXPECT_EQ(ownAlliance().applyCount, 1);
    send(new AllianceApplylistCommand(1));
    auto& applicants = alliances().applyPlayerList;
    // Has to hold before the first applicant is taken from the map, since an empty map has none to
    // read.
    ASSERT_EQ(applicants.size(), 1u);
    auto applicant = applicants.begin()->first;
    EXPECT_EQ(send(new AcceptAllianceApplyCommand(applicant)), "");
    EXPECT_EQ(ownAlliance().curMember, 3);
    EXPECT_EQ(ownAlliance().applyCount, 0);

    // A leader cannot simply walk away; he has to hand the lead over first, which leaves him with
    // rank 4.
    EXPECT_EQ(send(new LeaveAllianceCommand), Refusal::NotAllowed);
    EXPECT_EQ(send(new AllianceLeaderTransCommand(applicant)), "");
    EXPECT_EQ(ownAlliance().leaderUid, applicant);
    EXPECT_EQ(ownAlliance().rank, 4);
    // The new leader has only just taken over, so he cannot be replaced, unlike the one of al_tide
    // above.
    EXPECT_EQ(send(new AllianceLeaderReplaceCommand), "alliance_leader_is_around");
}

TEST_F(MembershipTest, AnApplicantWhoFollowsAnInvitationNeedsNoAnswer) {
    logIn();
    takeRank(server, AllianceRank::Officer);
    // A closed alliance makes lords apply where they would otherwise join at once.
    ownAlliance(server)->set("recruit", 0);
    // Waits a minute at a time, three times at most, and stops with the first application.
    for (int minutes = 0; minutes < 3 && ownAlliance().applyCount == 0; ++minutes) skip(61);
    // The Ref keeps the application readable after it has left the list, since its uid and mail
    // are needed for the last two checks.
    Ref<Dictionary> application = ownAlliance(server)->array("applicants")->dictionary(0);
    EXPECT_EQ(send(new InvitesAllianceCommand(application->text("uid"))), "");
    skip(21);
    EXPECT_EQ(lordOf(server, application->text("uid"))->allianceId, "al_ravens");
    // The mail of the application must be marked as dealt with too, although no officer ever
    // answered it.
    EXPECT_EQ(Mailbox(server).find(application->text("mailId"))->dictionary("detail")->integer("deal"), 1);
}

TEST_F(MembershipTest, AnAllianceThatIsOpenedGrowsAlthoughApplicantsWait) {
    logIn();
    takeRank(server, AllianceRank::Officer);
    ownAlliance(server)->set("recruit", 0);
    // Five minutes pass but only three applications gather, so the waiting list does not simply
    // grow with time.
    for (int minutes = 0; minutes < 5; ++minutes) skip(61);
    EXPECT_EQ(ownAlliance().applyCount, 3);
    ownAlliance(server)->set("recruit", 1);
    int members = ownAlliance().curMember;
    // The three still wait, and yet the next minute brings a new member.
    skip(61);
    EXPECT_EQ(ownAlliance().curMember, members + 1);
}

// Each row is tried with two ranks, first one below the lowest that has the right and then that
// lowest one. For an invitation this means rank 2, which both sides must refuse, and rank 3, which
// both must allow. The game is asked through checkRight(), the server through a real command.
// Those commands take effect, so the order of the rows matters: leofric can be raised and lowered
// only before he is kicked, and the dissolving has to come last.
TEST_F(MembershipTest, GameAndServerAgreeOnWhatEachRankMayDo) {
    struct Case {
        RankType right;
        int lowestRank;
        // A function and not a command, because each row sends two, and both have to be new.
        CommandBase* (*make)();
    };
// The lambda captures nothing, so it turns into the plain function pointer that Case holds.
#define NEW(...) []() -> CommandBase* { return new __VA_ARGS__; }
    const Case cases[] = {
        {RankType::Invite, 3, NEW(InvitesAllianceCommand(otherLoner))},
        {RankType::Announcement, 4, NEW(ChangeAllianceAttributesCommand("announce", "Hear"))},
        {RankType::Recruitment, 4, NEW(checkAllianceRestrictcommamd("3", "500"))},
        {RankType::AllMail, 4, NEW(MailSendCommand({.contents = "To arms!", .allianceId = "al_ravens"}))},
        {RankType::RankUp, 4, NEW(SetAllianceRankCommand(leofric, 3))},
        {RankType::RankDown, 4, NEW(SetAllianceRankCommand(leofric, 1))},
        {RankType::Kick, 4, NEW(AllianceKickMemberCommand(leofric))},
        {RankType::Name, 5, NEW(ChangeAllianceAttributesCommand("name", "Crows"))},
        {RankType::Dissolve, 5, NEW(DismissAllianceCommand)},
    };
#undef NEW
    logInWithoutScene();
    for (auto& row : cases) {
        SCOPED_TRACE(int(row.right));
        takeRank(server, row.lowestRank - 1);
        EXPECT_FALSE(AllianceManager::checkRight(row.right, ownAlliance().rank));
        EXPECT_EQ(send(row.make()), Refusal::NotAllowed);
        takeRank(server, row.lowestRank);
        EXPECT_TRUE(AllianceManager::checkRight(row.right, ownAlliance().rank));
        EXPECT_EQ(send(row.make()), "");
    }
    EXPECT_FALSE(player().isInAlliance());
    // Dissolving releases the other members as well, not just the one who ordered it.
    EXPECT_EQ(lordOf(server, osmund)->allianceId, "");
    // Ranks outside 1 to 5 have no rights at all, not even to help.
    EXPECT_FALSE(AllianceManager::checkRight(RankType::Help, 0) || AllianceManager::checkRight(RankType::Help, 6));
}

TEST_F(MembershipTest, AnOfficerHasNoPowerOverHisEquals) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Officer);
    EXPECT_EQ(send(new AllianceKickMemberCommand(edda)), Refusal::NotAllowed);
    // Rank 4 is not his to give, although as an officer he could raise leofric to 3 in the table
    // above.
    EXPECT_EQ(send(new SetAllianceRankCommand(sigrid, 4)), Refusal::NotAllowed);
    // Baldur is no member here, so the answer is that he was not found and not that the right is
    // lacking.
    EXPECT_EQ(send(new AllianceKickMemberCommand(baldur)), Refusal::NotFound);
    EXPECT_EQ(send(new AllianceOrderCommand(edda, 1)), "") << "but may send them orders";
    EXPECT_EQ(send(new AllianceOrderCommand(osmund, 1)), Refusal::NotAllowed);
    send(new GetAllianceRankCommand("al_ravens"));
    EXPECT_EQ(alliances().memberList.size(), 34u);
}

TEST_F(MembershipTest, AnOrderReachesAnotherLordOfTheDevice) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Officer);
    bringAlong(server, newcomer);
    EXPECT_EQ(send(new AllianceOrderCommand(newcomer, 1)), "");
    // The mailbox is that of the lord who plays, so the test has to change over to read what the
    // newcomer received, and back again at the end.
    server.changePlayer(newcomer);
    auto* conversation = Mailbox(server).conversationWith(rowena, false);
    ASSERT_TRUE(conversation);
    EXPECT_EQ(conversation->array("chats")->dictionary(0)->text("contents"), "Order: Raise your shield");
    server.changePlayer(rowena);
}

TEST_F(MembershipTest, TheLeaderPaysForChangesAndRaisesTheLevel) {
    logInWithoutScene();
    takeRank(server, 3);
    EXPECT_EQ(send(new AllianceLevelUpCommand), "alliance_level_needs_officer");
    takeRank(server, AllianceRank::Leader);
    int64_t gold = player().gold;
    // A refused tag costs nothing and does not use up the free change.
    EXPECT_EQ(send(new ChangeAllianceAttributesCommand("abbr", "wlf")), "alliance_name_taken");
    EXPECT_EQ(send(new ChangeAllianceAttributesCommand("abbr", "CRW")), "");
    EXPECT_EQ(player().gold, gold) << "the first change is free";
    send(new ChangeAllianceAttributesCommand("abbr", "OWL"));
    // The second change is the first to be paid for, with 500 gold.
    EXPECT_EQ(player().gold, gold - 500);
    EXPECT_EQ(ownAlliance().abbr, "OWL");

    ASSERT_TRUE(ownAlliance().territory.contains(1));
    send(new AllianceSetTerritoryNameCommand({"The Nest"}));
    EXPECT_EQ(ownAlliance().territory[1].name, "The Nest");

    EXPECT_EQ(send(new AllianceLevelUpCommand), "alliance_needs_territory");
    // Gives the server's record enough land and one point more than the step costs: 50001 less
    // 50000 leaves the 1 expected below.
    update(*ownAlliance(server), *recordOf({{"territoryNum", 30}, {"alliancepoint", 50001}}));
    EXPECT_EQ(send(new AllianceLevelUpCommand), "");
    EXPECT_EQ(ownAlliance().allianceLevel, 3);
    EXPECT_EQ(ownAlliance().alliancepoint, 1);
}

TEST_F(MembershipTest, TheBoardKeepsOutWhomTheOfficersBlock) {
    logInWithoutScene();
    takeRank(server, AllianceRank::Officer);
    EXPECT_EQ(send(new AllianceCommentShieldAdd("", "al_wolves")), "");
    EXPECT_EQ(send(new AllianceSendCommentCommand("al_ravens", "Good night", "en")), "");
    send(new GetAllianceCommentsCommand("al_ravens", 1, "en"));
    EXPECT_EQ(dynamic_cast<Array&>(*result->getData()).dictionary(0)->text("msg"), "Good night");

    // She now stands outside as one of the blocked alliance, so the board she has just written on
    // is closed to her.
    setMembership(server, rowena, "al_wolves", 1);
    // The question beforehand and the comment itself are tested apart, since the server has to
    // refuse the comment even if the game did not ask.
    send(new AllianceCommentCheck("al_ravens"));
    EXPECT_FALSE(reply().flag("enable"));
    EXPECT_EQ(send(new AllianceSendCommentCommand("al_ravens", "Boo", "en")), Text::bannedFromAllianceBoard);
}

}  // namespace
