#pragma once

#include "game/base/CCSafeObject.h"

#include <vector>

class AllianceDeadWeekInfo;
class AllianceDonateInfo;
class AllianceEnemyKillWeekInfo;
class AllianceEnemyPlunderKillWeekInfo;
class AllianceKillWeekInfo;
class AllianceRankInfo;
class PlayerRankInfo;
class ThroneKillWeekInfo;

/// The castle levels at which rankings open.
struct UserLvAboutInfo {
    int rankingOpenLevel = 0;  // "ranking" k3: the kingdom's rank lists
};

/// The rankings last fetched, and the player's place in them: 0 for none.
struct RankLists {
    std::vector<CCSafeObject<AllianceDonateInfo>> donateRankAll, donateRankToday, donateRankWeek;
    std::vector<CCSafeObject<AllianceRankInfo>> allianceRankList;
    std::vector<CCSafeObject<PlayerRankInfo>> playerRankList;
    std::vector<CCSafeObject<AllianceKillWeekInfo>> allianceKillRankWeek;
    std::vector<CCSafeObject<AllianceDeadWeekInfo>> allianceDeadRankWeek;
    std::vector<CCSafeObject<AllianceEnemyKillWeekInfo>> enemyKillRankWeek;
    std::vector<CCSafeObject<AllianceEnemyPlunderKillWeekInfo>> enemyPlunderRankWeek;
    std::vector<CCSafeObject<ThroneKillWeekInfo>> throneRankWeek;

    int playerRankSelf = 0;
    int allianceRankSelf = 0;
    int allianceKillRankSelf = 0;
    int allianceDeadRankSelf = 0;
    int throneRankSelf = 0;

    UserLvAboutInfo lvAboutInfo;
};
