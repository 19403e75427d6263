/*
 * Gives names to the keys for help among allies, the board, donations, trade, the alliance shop
 * and alliance research. Contribution and alliance points are named apart, as in
 * contributionAmount and alliancePointsAmount, and a caller has to pick the one that matches the
 * amount it shows. Some keys are digits and some are words, such as alliance_research, but to the
 * compiler both are ordinary strings.
 */
#pragma once

// Names of the texts in assets/texts/alliance/alliance_economy.ini
namespace Text {

// Calls for help
inline constexpr const char* allianceHelpProgress = "115078";
inline constexpr const char* requestAllianceHelp = "alliance_ask_for_help";
// This key is also the beginning of alliance_research_tier, alliance_research_ready and
// alliance_research_completed. A search for it finds those as well, so include the closing quote
// before replacing it.
inline constexpr const char* allianceResearch = "alliance_research";
inline constexpr const char* helpMeWithWork = "115080";
inline constexpr const char* helpMeWithHealing = "115081";
inline constexpr const char* helpMeWithBuilding = "115082";

// Board and announcement
inline constexpr const char* allianceComments = "105007";
inline constexpr const char* announcementSaved = "115205";
// Players and alliances have separate texts, 115267 and 115268, so the caller has to know which of
// the two it is dealing with.
inline constexpr const char* boardBlocksNoPlayer = "115267";
inline constexpr const char* boardBlocksNoAlliance = "115268";

// Donations
inline constexpr const char* contributionAmount = "S000087";
// The run from S000087 to S000092 is spread over four headers: S000089 is donationsLeftToday in
// AllianceHome.h, S000091 is territoryLimitReached in Territory.h and S000092 is
// allianceTitleReached in Alliance.h. A gap in this list is therefore not a free key.
inline constexpr const char* alliancePointsAmount = "S000088";
inline constexpr const char* allianceLevelTooLow = "S000090";
inline constexpr const char* needsAllianceLevel = "S000096";
inline constexpr const char* notEnoughDonationItems = "S000097";
inline constexpr const char* donationThanks = "S000168";
inline constexpr const char* tapToDonate = "S000336";
inline constexpr const char* noDonationsLeft = "X000119";
// Four names in this header begin with notEnough: this one, notEnoughDonationItems,
// notEnoughContribution and notEnoughToDonate. Their keys have nothing in common, so choose by
// what is short and not by the number.
inline constexpr const char* notEnoughWood = "E100021";
inline constexpr const char* donationGains = "115808";

// Resources for an ally
inline constexpr const char* sendResources = "108729";
inline constexpr const char* memberPower = "115029";
inline constexpr const char* helpYourAllies = "115066";
inline constexpr const char* tradeTax = "115072";
inline constexpr const char* tradeAllyReceives = "115073";
inline constexpr const char* tradeLoad = "115074";
inline constexpr const char* allyCastleTooLow = "115083";
inline constexpr const char* tradeCaravanSent = "115089";
// The similar tradeNeedsTradingPost in Alliance.h is a different text, 115075, whose name does not
// speak of the ally.
inline constexpr const char* allyLacksTradingPost = "115500";
inline constexpr const char* allyCityNotFound = "138063";

// The shop
inline constexpr const char* howContributionIsEarned = "115818";
inline constexpr const char* howContributionIsSpent = "115819";
inline constexpr const char* alliancePointsAreShared = "115820";
inline constexpr const char* howAlliancePointsGrow = "115821";
inline constexpr const char* shopItemOnSale = "115822";
inline constexpr const char* notEnoughContribution = "115826";

// Research
inline constexpr const char* opensWithMoreResearch = "115162";
inline constexpr const char* notEnoughToDonate = "115163";
inline constexpr const char* tooNewToDonate = "115164";
inline constexpr const char* askToEndPause = "115802";
inline constexpr const char* effectAtNextLevel = "115804";
inline constexpr const char* allianceResearchLocked = "115806";
inline constexpr const char* endDonationPause = "115809";
// The number follows directly on allianceShopIsEmpty, 115830, although this text is grouped with
// research. Neighbouring numbers do not prove a common subject.
inline constexpr const char* donationLocked = "115831";

// For the layouts
inline constexpr const char* allianceResearchCompleted = "alliance_research_completed";
inline constexpr const char* helpAllAllies = "115079";
inline constexpr const char* nobodyNeedsHelp = "115091";
inline constexpr const char* joinAllianceForHelp = "115096";
inline constexpr const char* allianceAnnouncementTitle = "alliance_announcement_title";
inline constexpr const char* donorContribution = "S000335";
inline constexpr const char* donorRanking = "S000337";
inline constexpr const char* donationsExplained = "qsd0041";
inline constexpr const char* tradeYourCity = "115071";
inline constexpr const char* nobodyToSendResources = "115085";
inline constexpr const char* shopItemsInStock = "115814";
inline constexpr const char* allianceShopIsEmpty = "115830";
inline constexpr const char* chooseItemAmount = "S000311";
inline constexpr const char* allianceResearchTier = "alliance_research_tier";
inline constexpr const char* allianceResearchCanStart = "alliance_research_ready";
inline constexpr const char* startAllianceResearch = "115165";
inline constexpr const char* yourContribution = "115800";
inline constexpr const char* donateToResearch = "115801";
inline constexpr const char* researchThisLevel = "115803";
inline constexpr const char* donationPauseExplained = "115805";

}  // namespace Text
