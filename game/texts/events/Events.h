/*
 * Provides the text keys for event names, rules, countdowns and news. Names and rules of an event
 * are linked through their keys, where the rules add _info to the name, while news from the world
 * map combines two independent sets: what the event is and what happened in it. Neither link is
 * enforced by the code, so a new event needs each of its constants added by hand.
 */
#pragma once

// Names of the texts in assets/texts/events/events.ini
namespace Text {

// Events: names, what they are and how they work
inline constexpr const char* warOfKingdoms = "event_57004";
inline constexpr const char* hordeEvent = "event_57010";
// The rules key is the name key plus _info: event_57010 gives event_57010_info. The same holds for
// event_57011, but warOfKingdoms, event_57004, has no rules constant here, so the suffix must not
// be assumed for it.
inline constexpr const char* hordeEventRules = "event_57010_info";
inline constexpr const char* palaceWarEvent = "event_57011";
inline constexpr const char* palaceWarEventRules = "event_57011_info";
inline constexpr const char* eventBeginsIn = "133001";
inline constexpr const char* eventEndsIn = "133002";
inline constexpr const char* eventRumour = "133232";
// Not to be confused with eventHasEnded in EventScreens.h: event_over and events_ended are
// different keys.
inline constexpr const char* eventIsNotOn = "event_over";

// The War of Kingdoms
inline constexpr const char* winStreakNews = "138127";
inline constexpr const char* officerWinStreakNews = "138129";

// Port, mine and lotteries
inline constexpr const char* signInCalendarComplete = "111056";
inline constexpr const char* mineHelperHasCome = "107075";
inline constexpr const char* mineHelpWanted = "107076";
inline constexpr const char* lotterySilver = "107512";
inline constexpr const char* levelBeforeNumber = "102203";
inline constexpr const char* lotteryMultiplierEffect = "111115";
inline constexpr const char* chipsPayWheelTurns = "111117";
// Chips and diamonds are paid for different games, so 111117 and 111118 must not be chosen by
// currency alone without regard to the text's subject.
inline constexpr const char* diamondsPayCards = "111118";

// News of events on the world map
inline constexpr const char* worldEventMerchantsTown = "X000291";
// Eight events run from S000150 to S000157. The next number, S000158, is already
// eventNewsBeginsIn, so a ninth event cannot be added by counting on; the throne war, for one,
// uses 160023.
inline constexpr const char* worldEventGoldRush = "S000150";
inline constexpr const char* worldEventBarbarianRaid = "S000151";
inline constexpr const char* worldEventCaravan = "S000152";
inline constexpr const char* worldEventLostCastle = "S000153";
inline constexpr const char* worldEventGreatHunt = "S000154";
inline constexpr const char* worldEventPilgrimage = "S000155";
inline constexpr const char* worldEventBorderWar = "S000156";
inline constexpr const char* worldEventSiege = "S000157";
inline constexpr const char* worldEventThroneWar = "160023";
inline constexpr const char* worldEventTreasureHunt = "S000260";
inline constexpr const char* worldEventDragonHunt = "X000296";
// A countdown for news with its own key; eventBeginsIn above is 133001 and is a separate text.
inline constexpr const char* eventNewsBeginsIn = "S000158";
inline constexpr const char* eventNewsBegun = "S000159";
inline constexpr const char* eventNewsFighterJoined = "S000160";
inline constexpr const char* eventNewsDefeated = "S000161";
inline constexpr const char* eventNewsAllianceRose = "S000162";
inline constexpr const char* eventNewsAllianceFell = "S000163";
inline constexpr const char* eventNewsPlaceTaken = "S000164";
inline constexpr const char* eventNewsPlaceLost = "S000165";
// Continues the subject of places taken and lost, but not their numbers: after S000164 and S000165
// comes S000193.
inline constexpr const char* eventNewsTakenFrom = "S000193";
inline constexpr const char* eventNewsOver = "S000281";
inline constexpr const char* eventNewsFound = "X000356";

// For the layouts
inline constexpr const char* seeEvents = "events_invitation";

}  // namespace Text
