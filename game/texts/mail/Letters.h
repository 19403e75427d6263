/*
 * Collects the text keys for single mails: the actions on a mail, update notices, gifts,
 * invitations and reports. It has no logic and no state; a caller chooses the constant for its
 * case and fetches the wording by that key. Renaming a constant touches only C++ code, whereas
 * changing its string makes the name point to another entry of the text file, so the two have to
 * be edited together.
 */
#pragma once

// Names of the texts in assets/texts/mail/letters.ini
namespace Text {

// Every mail
inline constexpr const char* mailCollectReward = "105572";
inline constexpr const char* mailRewardCollected = "S000105";
inline constexpr const char* mailNoLongerSaved = "105576";
inline constexpr const char* mailRewards = "105562";
inline constexpr const char* savedMailsAreFull = "mail_saved_full";
inline constexpr const char* mailCollectAll = "mail_collect_all";
inline constexpr const char* askToBlockPlayer = "105313";
inline constexpr const char* senderIsBlocked = "101219";
inline constexpr const char* noLetterToOneself = "mail_to_oneself";
inline constexpr const char* mailIsGone = "mail_gone";
inline constexpr const char* mailDonate = "115495";
inline constexpr const char* mailLikePage = "107113";
inline constexpr const char* mailFollowPage = "4100010";
inline constexpr const char* mailShareGame = "110145";
// The keys for sharing the game run from 110145 to 110147 and then jump to 110157. Counting on
// from shareGameKingdomCalls would give 110148, which none of these names holds.
inline constexpr const char* shareGameJoinMe = "110146";
inline constexpr const char* shareGameKingdomCalls = "110147";
inline constexpr const char* shareGameMyCity = "110157";
inline constexpr const char* shareGameDescription = "110158";
inline constexpr const char* adviceToJoinAlliance = "gy100010";

// New versions
inline constexpr const char* updateMailTitle = "102996";
inline constexpr const char* updateMailVersion = "114107";
inline constexpr const char* updateMailNews = "114108";
inline constexpr const char* updateMailRewards = "114109";
// This key sits close to the title's 102996, not after the 114107 to 114109 of the names between
// them.
inline constexpr const char* updateMailInstall = "102999";

// Gifts
inline constexpr const char* acceptGift = "101313";
inline constexpr const char* sayThanksForGift = "101386";
inline constexpr const char* parcelsLeft = "101382";
inline constexpr const char* giftBoxesLeft = "101012";
inline constexpr const char* allianceParcelsLeft = "101013";

// Invitations and applications
inline constexpr const char* acceptInvitation = "103741";
inline constexpr const char* declineInvitation = "103742";
// Accepting has one key for an invitation (103741) and another for an application (115044), so the
// kind of mail has to be known before the text is chosen.
inline constexpr const char* acceptApplication = "115044";
inline constexpr const char* refuseApplication = "115045";
inline constexpr const char* allianceRemovalTitle = "115038";
inline constexpr const char* invitationDeclined = "115292";

// Reports
inline constexpr const char* reportCoordinates = "105518";
inline constexpr const char* reportYourTroops = "103702";
inline constexpr const char* reportBossDamage = "boss_damage";
inline constexpr const char* reportLost = "105544";
inline constexpr const char* reportWounded = "105545";
inline constexpr const char* reportSurvivors = "105546";
// Keys made of words have the same type as the numeric ones, so callers need no separate path for
// them.
inline constexpr const char* reportToWorldMap = "mail_to_world";
inline constexpr const char* reportReplay = "mail_replay";
inline constexpr const char* reportTroopNumber = "105558";
inline constexpr const char* reportCampFailed = "105588";
inline constexpr const char* reportPlaceOccupied = "114009";
inline constexpr const char* worldBoss = "137444";
inline constexpr const char* bossReportRewards = "137452";
inline constexpr const char* bossReportRallyOf = "137455";

// For the layouts
inline constexpr const char* tapToChooseGift = "101381";
inline constexpr const char* noGiftsToSend = "mail_no_gifts";
inline constexpr const char* acceptInvitationToMove = "115290";
inline constexpr const char* invitingAllianceLeader = "mail_alliance_leader";
inline constexpr const char* invitingAllianceMembers = "mail_alliance_members";
inline constexpr const char* invitingAllianceLanguage = "mail_alliance_language";
// Its key comes right before reportLost (105544), reportWounded (105545) and reportSurvivors
// (105546), although the name is grouped apart from them. A change to the casualty texts has to
// look in both groups.
inline constexpr const char* reportKilled = "105543";
inline constexpr const char* invitationIsOver = "mail_invitation_over";
inline constexpr const char* worldBossLifeLeft = "X000271";

}  // namespace Text
