/*
 * Supplies the keys for the alliance's home page, for managing its members, and for choosing a
 * player for an invitation, an office or a present. Some actions come as three constants: a label,
 * a question beginning with askTo and a text for the result, as with removeMember,
 * askToRemoveMember and memberRemoved. Nothing in the types links the three, so the caller has to
 * keep them together. Other labels, such as mailMember, stand alone.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_home.ini
namespace Text {

// The home page
inline constexpr const char* ownAlliance = "115000";
inline constexpr const char* aboutAlliance = "115025";
inline constexpr const char* allianceLeaderName = "115015";
inline constexpr const char* allianceWar = "115190";
inline constexpr const char* territoryOfAlliance = "115301";
inline constexpr const char* donateToAlliance = "115159";
inline constexpr const char* donationsLeftToday = "S000089";
inline constexpr const char* allianceHelp = "115077";
inline constexpr const char* allianceShop = "115206";
inline constexpr const char* allianceRankings = "S000221";
inline constexpr const char* allianceAnnouncement = "115033";
inline constexpr const char* noBeforeNoun = "108624";
inline constexpr const char* tapToWriteAnnouncement = "115086";
inline constexpr const char* leaderAnnouncedNothing = "115087";
inline constexpr const char* manageAlliance = "115258";

// Managing, and leaving
inline constexpr const char* openAllianceSettings = "115250";
inline constexpr const char* changeAllianceFlag = "115256";
inline constexpr const char* findOtherAlliances = "115211";
inline constexpr const char* ourAllianceCard = "115210";
inline constexpr const char* blockedBoardWriters = "115924";
inline constexpr const char* allianceBattleTeam = "140043";
inline constexpr const char* leaveAlliance = "115039";
inline constexpr const char* dissolveAlliance = "115037";
// Dissolving the alliance, removing a member and leaving have neighbouring questions: 115040,
// 115041 and 115042. One wrong digit still compiles and would ask the player to agree to a
// different act.
inline constexpr const char* askToDissolveAlliance = "115040";
inline constexpr const char* askToLeaveAlliance = "115042";
inline constexpr const char* transferLeadBeforeLeaving = "115249";
inline constexpr const char* manageOnlyLowerRanks = "115927";
inline constexpr const char* absentLeaderIsReplaceable = "115928";

// Members
inline constexpr const char* allianceMembers = "115027";
inline constexpr const char* notInAlliance = "115067";
inline constexpr const char* rankApplicants = "115171";
inline constexpr const char* memberIsOnline = "115242";
inline constexpr const char* askMemberToMove = "115287";
inline constexpr const char* cannotInviteYourself = "115294";

// What can be done with a member
inline constexpr const char* applicantMessage = "115502";
// A message and its absence are two texts, 115502 and 115503. The constants make no choice between
// them, so the code that shows an application has to.
inline constexpr const char* applicantLeftNoMessage = "115503";
inline constexpr const char* mailMember = "115107";
inline constexpr const char* reinforceAlly = "115151";
inline constexpr const char* makeLeader = "115108";
inline constexpr const char* askToTransferLead = "115112";
inline constexpr const char* promoteMember = "115109";
inline constexpr const char* demoteMember = "115110";
// One question serves a change of rank in general, while the results are told apart by
// memberPromoted, 115184, and memberDemoted, 115185. The caller has to remember which way the rank
// moved.
inline constexpr const char* askToChangeRank = "115114";
inline constexpr const char* memberPromoted = "115184";
inline constexpr const char* memberDemoted = "115185";
inline constexpr const char* removeMember = "115111";
inline constexpr const char* askToRemoveMember = "115041";
// A second question about removal, beside askToRemoveMember. The caller has to find out whether
// the member is a depositor before it asks.
inline constexpr const char* askToRemoveDepositor = "115462";
inline constexpr const char* memberRemoved = "115187";
inline constexpr const char* takeTheLead = "115251";
inline constexpr const char* takeLeadAfterWeek = "115252";
inline constexpr const char* askToTakeLead = "115254";
inline constexpr const char* youLeadAlliance = "115255";
inline constexpr const char* askToMakeKing = "110017";
// King and guardian each have a pair of texts, one to ask and one to confirm: 110017 and 110018
// for the king, S000213 and S000214 for the guardian. Keep the pairs parallel, so that a
// confirmation never names the other office.
inline constexpr const char* askToConfirmKing = "110018";
inline constexpr const char* guardianOfPalace = "S000212";
inline constexpr const char* askToMakeGuardian = "S000213";
inline constexpr const char* askToConfirmGuardian = "S000214";

// Orders
inline constexpr const char* askToSendOrder = "115436";

// Inviting and choosing players
inline constexpr const char* invitePlayer = "115178";
inline constexpr const char* askToRecruitPublicly = "115263";
inline constexpr const char* askToInviteLord = "115271";
inline constexpr const char* onlyOfficersMayInvite = "115272";
// The short name does not cover invitations of all kinds: moveInvitationSent in Alliance.h has its
// own key, 115288.
inline constexpr const char* invitationSent = "115259";
inline constexpr const char* noPlayersToRecommend = "115273";
inline constexpr const char* playerSearchFoundNothing = "115204";
inline constexpr const char* appointmentMade = "110094";
inline constexpr const char* askToGivePresent = "110118";
inline constexpr const char* askWhoGetsPresent = "110130";
inline constexpr const char* chooseMailReceiver = "101380";
inline constexpr const char* chooseFriendForPack = "101000";
// The texts for a pack have the keys 101000, 101002 and 101003, without 101001, so the next key
// cannot be found by adding one.
inline constexpr const char* askToGiftPack = "101002";
inline constexpr const char* packArrivesAfterPayment = "101003";

// For the layouts
inline constexpr const char* allianceHistory = "S000330";
inline constexpr const char* goBack = "S000331";
inline constexpr const char* inviteToAlliance = "115265";
inline constexpr const char* viewAllianceMembers = "115266";
inline constexpr const char* writeToAlliance = "115031";
inline constexpr const char* joinAnyAlliance = "115068";
// The six orders run from 115430 to 115435. A seventh cannot take the next number, because 115436
// is askToSendOrder. The text for an order that has gone out is allianceOrderSent in Alliance.h.
inline constexpr const char* orderMoveToTerritory = "115430";
inline constexpr const char* orderRaiseShield = "115431";
inline constexpr const char* orderJoinRally = "115432";
inline constexpr const char* orderDonate = "115433";
inline constexpr const char* orderHelpAllies = "115434";
inline constexpr const char* orderStopAttacking = "115435";
inline constexpr const char* searchPlayersToInvite = "115269";
inline constexpr const char* recruitPlayers = "115270";

}  // namespace Text
