/*
 * Brings together the text keys of the event screens: the event list, scoring, exchange, the
 * seven-day roads, the kingdom war, lotteries, the mine and fishing. Newer-looking groups cannot
 * be told by style, as number keys and word keys stand side by side, but within a word group a
 * common prefix such as fight_, lottery_, mine_ or fish_ keeps the entries together. Several
 * constants and keys differ by a few letters, so compare the string as well as the name before
 * using one.
 */
#pragma once

// Names of the texts in assets/texts/events/event_screens.ini
namespace Text {

// The list of events
inline constexpr const char* eventIsRunning = "events_running";
inline constexpr const char* eventHasEnded = "events_ended";

// Events that count points
inline constexpr const char* eventScore = "105815";
inline constexpr const char* eventFirstGoal = "105817";
// Sits between the first and second goal but is no goal itself, and its key is a word. The goals
// keep the numbers 105817 to 105819 without it.
inline constexpr const char* eventGoalReached = "event_goal_reached";
inline constexpr const char* eventSecondGoal = "105818";
// The last goal. Adding 3 to the first goal's 105817 gives 105820, which is waysToScore, so an
// index beyond 2 would show a valid but unrelated text.
inline constexpr const char* eventThirdGoal = "105819";
inline constexpr const char* eventScoresByStage = "105825";
inline constexpr const char* eventStage = "105826";
inline constexpr const char* eventBestPlayers = "105827";
inline constexpr const char* eventRank = "105828";
inline constexpr const char* eventNobodyScored = "105834";
inline constexpr const char* eventStageOfAll = "105835";
inline constexpr const char* eventPastWinners = "105836";
inline constexpr const char* eventStagePrizesRule = "105837";
inline constexpr const char* eventTotalPrizesRule = "105838";
inline constexpr const char* eventGoalsRule = "105844";
inline constexpr const char* bestKingdoms = "138015";
inline constexpr const char* bestFighters = "138017";
inline constexpr const char* areaEventBestLords = "S000139";
inline constexpr const char* areaEventBestAlliances = "S000140";
// The alliance's rank is S000259, far from the lists of the best at S000139 and S000140.
inline constexpr const char* areaEventAllianceRank = "S000259";

// Exchange
inline constexpr const char* exchangeStore = "137491";
inline constexpr const char* exchangeRules = "137493";
inline constexpr const char* askGoldForOffers = "137496";
inline constexpr const char* exchangeToCollect = "137497";

// The roads of seven days
inline constexpr const char* lordsRoad = "road_first";
// The roads are told apart in their keys by order, road_first and road_second, and not by the
// names used here. Exchanging the two would go unnoticed by the compiler.
inline constexpr const char* kingsRoad = "road_second";
inline constexpr const char* roadDay = "road_day";
inline constexpr const char* roadEnd = "road_end";
// Singular event_task_, like event_task_go further down, whereas noEventTasks uses the plural
// event_tasks_none.
inline constexpr const char* eventTaskClaimed = "event_task_claimed";

// Events on the alliance's ground
inline constexpr const char* areaEventNextWave = "area_next_wave";

// The War of Kingdoms
inline constexpr const char* askToEnterWar = "fight_enter_question";
// A second entry has its own question. The caller must know whether the player has been in before,
// because fight_enter_question and fight_enter_again are separate entries.
inline constexpr const char* askToReenterWar = "fight_enter_again";
inline constexpr const char* reenteringWarNeedsPass = "fight_needs_pass";
// The constant speaks of going home, the key of leaving. The question that belongs to it adds a
// suffix: fight_leave becomes fight_leave_question.
inline constexpr const char* kingdomWarGoHome = "fight_leave";
inline constexpr const char* askToLeaveWar = "fight_leave_question";
inline constexpr const char* kingdomWarPrizes = "fight_prizes";
inline constexpr const char* kingdomWarPointSources = "fight_points";
inline constexpr const char* kingdomWarStreaks = "fight_streaks";
inline constexpr const char* kingdomWarStreaksRule = "fight_streaks_rule";
// Singular fight_streak, against the plural fight_streaks two constants above. One lost letter
// turns one valid key into the other.
inline constexpr const char* kingdomWarStreakHolder = "fight_streak";
inline constexpr const char* kingdomWarNoStreaks = "fight_no_streaks";

// Lotteries
inline constexpr const char* lotteryWheel = "lottery_wheel";
inline constexpr const char* lotteryCards = "lottery_cards";
inline constexpr const char* lotteryIsFree = "lottery_free";
inline constexpr const char* lotteryChipsOwned = "lottery_owned";
inline constexpr const char* lotteryChestWon = "lottery_chest_won";
inline constexpr const char* lotteryNextCard = "lottery_next_card";
inline constexpr const char* lotteryAllCardsTurned = "lottery_cards_done";
// Pairs with giveUpLotteryCards below: lottery_give_up is the shorter key, and this one adds
// _question. Abandoning and giving up are the same act in the keys.
inline constexpr const char* askToAbandonCards = "lottery_give_up_question";
inline constexpr const char* askGoldForLottery = "lottery_gold_question";

// Treasure mine
inline constexpr const char* treasureMine = "107050";
inline constexpr const char* mineWorkers = "mine_workers";
inline constexpr const char* mineOpensAgain = "mine_rests";
inline constexpr const char* mineTreasureDug = "mine_dug";
// Holds mine_friends, while the constant called mineFriends holds mine_friends_short. The similar
// names do not lead to the keys one would expect.
inline constexpr const char* minesOfFriends = "mine_friends";
inline constexpr const char* mineConnectFirst = "mine_connect_first";
inline constexpr const char* mineConnect = "mine_connect";
inline constexpr const char* mineNoneOfFriends = "mine_no_friends";
inline constexpr const char* mineHelpFriend = "mine_help";
// mine_help, mine_helped and mine_helpers are three different texts, and the constants for them
// are mineHelpFriend, mineWorkerSent and mineHelpers.
inline constexpr const char* mineWorkerSent = "mine_helped";
inline constexpr const char* mineCallAllFriends = "mine_call_text";
// The bare key mine_call is this one; the longer text is mine_call_text under mineCallAllFriends,
// and the past form mine_called is mineFriendsCalled.
inline constexpr const char* mineCall = "mine_call";
inline constexpr const char* mineFriendsCalled = "mine_called";
inline constexpr const char* mineHelpers = "mine_helpers";
inline constexpr const char* mineNoHelpers = "mine_no_helpers";

// Fishing
inline constexpr const char* fishingPossibleFinds = "fish_finds";
inline constexpr const char* fishingCaughtNothing = "fish_nothing";
// Differs from fishingCaughtNothing by the ending _yet, so a key cut short at fish_nothing still
// matches a text, though the wrong one.
inline constexpr const char* fishingNothingYet = "fish_nothing_yet";
inline constexpr const char* fishingIsOver = "fish_over";

// For the layouts
inline constexpr const char* noEventsPlanned = "events_none";
inline constexpr const char* waysToScore = "105820";
// Belongs to the same number range as the scoring texts above: 105824 lies just before
// eventScoresByStage, 105825. Check both groups before taking a number.
inline constexpr const char* pastEventStages = "105824";
inline constexpr const char* stageRanking = "105839";
inline constexpr const char* totalRanking = "105840";
inline constexpr const char* targetPrizesComeByMail = "105842";
inline constexpr const char* stageTargets = "105843";
inline constexpr const char* noPrizesForTotalRank = "115240";
inline constexpr const char* exchangeReward = "102139";
// Fills the gap between exchangeRules, 137493, and askGoldForOffers, 137496, although it is listed
// apart from them.
inline constexpr const char* askToExchangeItems = "137494";
inline constexpr const char* goToEventTask = "event_task_go";
inline constexpr const char* noEventTasks = "event_tasks_none";
inline constexpr const char* areaEventNews = "area_news";
inline constexpr const char* areaEventNoNews = "area_no_news";
inline constexpr const char* areaEventLordPrizes = "area_player_prizes";
inline constexpr const char* areaEventAlliancePrizes = "area_alliance_prizes";
inline constexpr const char* areaEventWaves = "area_waves";
inline constexpr const char* kingdomWarOwnScore = "fight_own_score";
inline constexpr const char* kingdomWarOwnRank = "fight_own_rank";
inline constexpr const char* kingdomWarKingdomScore = "fight_kingdom_score";
inline constexpr const char* kingdomWarKingdomRank = "fight_kingdom_rank";
inline constexpr const char* enterKingdomWar = "fight_enter";
inline constexpr const char* kingdomWarTasks = "fight_tasks";
inline constexpr const char* turnLotteryWheel = "lottery_turn";
inline constexpr const char* lotteryWheelExplained = "lottery_wheel_rules";
inline constexpr const char* giveUpLotteryCards = "lottery_give_up";
inline constexpr const char* backToLotteryWheel = "lottery_back";
inline constexpr const char* mineExplained = "mine_rules";
inline constexpr const char* sendMineWorker = "mine_send";
inline constexpr const char* digInMine = "mine_dig";
inline constexpr const char* mineFriends = "mine_friends_short";

}  // namespace Text
