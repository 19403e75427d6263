/*
 * Names the text keys that mails are built from: who sent them, what happened in a battle, a
 * scouting or a march, the banner over a report, and the effects of an item. Several groups hold
 * one key for each combination of target and outcome, so the caller has to settle both before it
 * picks a constant. The keys are plain strings, some with a letter prefix, and their numbers can't
 * be used to work out a neighbour.
 */
#pragma once

// Names of the texts in assets/texts/mail/mail.ini
namespace Text {

// Who a mail of the game is from
inline constexpr const char* senderKingdom = "105305";
inline constexpr const char* senderRoyalCourt = "3000001";
inline constexpr const char* gatheringReports = "105516";
inline constexpr const char* scoutReport = "105522";
inline constexpr const char* fieldReport = "105536";
inline constexpr const char* monsterReports = "103715";
inline constexpr const char* helpFromAllies = "114121";

// Battles
inline constexpr const char* reportYou = "102187";
inline constexpr const char* myCity = "108678";
inline constexpr const char* reportOpponents = "105547";
inline constexpr const char* reportVictory = "105117";
inline constexpr const char* reportDefeat = "105118";
// A draw stands apart from the other two results. Adding 1 to the 105117 of reportVictory reaches
// reportDefeat, but adding 2 gives 105119, not the 105549 needed here.
inline constexpr const char* reportDraw = "105549";
inline constexpr const char* reportOutcome = "105548";

// Scouts
inline constexpr const char* cityWasScouted = "105523";
// What was scouted decides the key, and the keys come from different series: 105523 for the city,
// S000106 for the banner, S000236 for the palace and 105567 for troops.
inline constexpr const char* bannerWasScouted = "S000106";
inline constexpr const char* palaceWasScouted = "S000236";
inline constexpr const char* troopsWereScouted = "105567";
inline constexpr const char* scoutFindings = "105527";
inline constexpr const char* scoutFindingsThrone = "105708";
// The findings are split between two headers: the general, throne and trebuchet keys are here,
// those for palace, fortress and banner are in Mailbox.h. A new kind of target has to be weighed
// against both.
inline constexpr const char* scoutFindingsTrebuchet = "105709";
inline constexpr const char* scoutingFailed = "114102";
inline constexpr const char* scoutsWereStopped = "114005";

// Held places
inline constexpr const char* troopsTookGround = "105537";
// The matching names for ground that is held rather than taken, troopsHoldThrone and
// troopsHoldTrebuchet, are in Mailbox.h with the next two keys, 105712 and 105713.
inline constexpr const char* troopsTookThrone = "105710";
inline constexpr const char* troopsTookTrebuchet = "105711";
inline constexpr const char* troopsFoundTreasure = "111504";

// Other mails
inline constexpr const char* newsFromPlayer = "101007";
inline constexpr const char* invitationToJoinAlliance = "103739";
inline constexpr const char* troopsBackFrom = "105517";
inline constexpr const char* kingdomNews = "105550";
inline constexpr const char* toAllMembers = "105589";
inline constexpr const char* explorationTitle = "108675";

// Writing and keeping
inline constexpr const char* mailNeedsReceiver = "105509";
// The string "mail_needs_words" is not the key of this name; it belongs to letterNeedsWords in
// Mailbox.h. The same goes for mailNeedsReceiver and "mail_needs_receiver".
inline constexpr const char* mailNeedsWords = "105540";
inline constexpr const char* mailSent = "105552";
inline constexpr const char* mailSentTo = "105553";
inline constexpr const char* thanksSent = "101389";
inline constexpr const char* giftSent = "101384";
inline constexpr const char* savedMailsWereKept = "105507";
inline constexpr const char* mailStillHasReward = "105512";
inline constexpr const char* mailIsSaved = "105575";
inline constexpr const char* mailboxIsFillingUp = "105724";
inline constexpr const char* mailboxIsFull = "105725";

// Banners of reports
inline constexpr const char* battleReports = "105519";
inline constexpr const char* reportFirstVictory = "103758";
inline constexpr const char* reportNoFight = "103786";
inline constexpr const char* reportNobodyCameBack = "105535";
inline constexpr const char* reportKilledBeforeNumber = "108554";
inline constexpr const char* reportLostBeforeNumber = "105019";
inline constexpr const char* reportKilledAndLost = "115341";
inline constexpr const char* reportMonsterSiege = "133053";
inline constexpr const char* reportSiegeEnded = "133083";
// The four banners of an ordinary battle are attack won, defence won, attack lost and defence
// lost. Their keys lie 0, 1, 4 and 2 above 105578, an order that the sets for special places below
// do not share.
inline constexpr const char* reportAttackSucceeded = "105578";
inline constexpr const char* reportDefenceHeld = "105579";
inline constexpr const char* reportAttackFailed = "105582";
inline constexpr const char* reportDefenceFallen = "105580";
// For the throne the same four cases lie 0, 2, 1 and 3 above 105700. A held throne is therefore
// 105702, while the pattern of the ordinary battle would give 105701, the failed attack.
inline constexpr const char* reportThroneTaken = "105700";
inline constexpr const char* reportThroneHeld = "105702";
inline constexpr const char* reportThroneAttackFailed = "105701";
inline constexpr const char* reportThroneLost = "105703";
// The trebuchet set repeats the throne's order, 4 higher in each case: 105700 becomes 105704 and
// 105703 becomes 105707.
inline constexpr const char* reportTrebuchetTaken = "105704";
inline constexpr const char* reportTrebuchetHeld = "105706";
inline constexpr const char* reportTrebuchetAttackFailed = "105705";
inline constexpr const char* reportTrebuchetLost = "105707";
// The palace keeps the throne's order too, but its keys carry a prefix and leading zeros. Both are
// part of the string and would be lost if the key were rebuilt from a number.
inline constexpr const char* reportPalaceTaken = "S000184";
inline constexpr const char* reportPalaceHeld = "S000186";
inline constexpr const char* reportPalaceAttackFailed = "S000185";
inline constexpr const char* reportPalaceLost = "S000187";
inline constexpr const char* reportFortressGuardBeaten = "115337";
inline constexpr const char* reportFortressHeld = "115339";
inline constexpr const char* reportFortressAttackFailed = "115338";
inline constexpr const char* reportFortressGuardLost = "115340";
inline constexpr const char* reportBannerGuardBeaten = "115540";
inline constexpr const char* reportBannerHeld = "115542";
inline constexpr const char* reportBannerAttackFailed = "115541";
inline constexpr const char* reportBannerGuardLost = "115543";

// Mails that are worded from a key
inline constexpr const char* scoutedByPlayer = "105524";
inline constexpr const char* cityScoutedBy = "137429";
// The names are not in the order of their keys: the camp's 137430 comes between the city's 137429
// and this 137431.
inline constexpr const char* gatherersScoutedBy = "137431";
inline constexpr const char* campScoutedBy = "137430";
inline constexpr const char* newsBringYou = "105551";
inline constexpr const char* bossFightLedBy = "137450";
inline constexpr const char* bossReport = "137451";
inline constexpr const char* noticeProtectionEnds = "105719";
inline constexpr const char* noticeWaveWithstood = "133059";
inline constexpr const char* monsterSiegeStage = "133019";
inline constexpr const char* noticeBattleWon = "138086";
inline constexpr const char* noticeBattleLost = "138068";
inline constexpr const char* noticeTerritoryAttack = "115336";
inline constexpr const char* noticeResourcesBrought = "115494";
inline constexpr const char* noticeAllianceRenamed = "jc340003";
inline constexpr const char* noticeAllianceRose = "jc340004";
inline constexpr const char* noticeItemSent = "jc340033";

// Effects of an item
inline constexpr const char* percentTroopAttack = "110054";
inline constexpr const char* percentTroopDefence = "110055";
// Health begins a second series of keys, while attack and defence of all troops use 110054 and
// 110055. The three can't be reached from one base number.
inline constexpr const char* percentTroopHealth = "jc2000064";
inline constexpr const char* percentInfantryAttack = "jc2000065";
inline constexpr const char* percentInfantryDefence = "jc2000066";
inline constexpr const char* percentCavalryAttack = "jc2000067";
inline constexpr const char* percentCavalryDefence = "jc2000068";
inline constexpr const char* percentArcherAttack = "jc2000069";
inline constexpr const char* percentArcherDefence = "jc2000070";
inline constexpr const char* percentSiegeEngineAttack = "jc2000071";
inline constexpr const char* percentSiegeEngineDefence = "jc2000072";
inline constexpr const char* percentTrapAttack = "jc2000073";
inline constexpr const char* percentTrapDefence = "jc2000074";
inline constexpr const char* percentMarchSize = "110056";
inline constexpr const char* percentStorage = "110063";
inline constexpr const char* percentBuildingSpeed = "jc2000075";
inline constexpr const char* percentResearchSpeed = "jc2000076";
// From here the list leaves the order of the keys: march speed is jc2000078, but troop load, named
// two lines later, is jc2000077. Inserting or sorting names is harmless, as each carries its full
// key.
inline constexpr const char* percentMarchSpeed = "jc2000078";
inline constexpr const char* percentVillageRoom = "jc2000082";
inline constexpr const char* percentTroopLoad = "jc2000077";
inline constexpr const char* percentGatheringSpeed = "jc2000081";
inline constexpr const char* percentHospitalBeds = "jc2000080";
inline constexpr const char* percentHealingSpeed = "jc2000079";
// Easily confused with percentSiegeEngineAttack, which holds jc2000071. This name and
// percentSiegeDefence use jc2000083 and jc2000084.
inline constexpr const char* percentSiegeAttack = "jc2000083";
inline constexpr const char* percentSiegeDefence = "jc2000084";

}  // namespace Text
