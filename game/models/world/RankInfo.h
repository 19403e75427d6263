#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>

/// An alliance in one of the rankings of the week. The rankings differ only in the key of the number that they rank by.
class AllianceWeekInfo : public engine::Object {
public:
    void update(const engine::Dictionary* data, double refreshTime);

    double refreshTime = 0;  // seconds
    std::string name;
    std::string abbr;
    std::string uid;
    std::string pic;
    std::string picVer;
    int64_t fightpower = 0;
    std::string leader;
    int nums = 0;
    int64_t armyKill = 0;
    int territoryNum = 0;
    int64_t weekValue = 0;
    int allianceLevel = 0;

protected:
    explicit AllianceWeekInfo(const char* valueKey) : m_valueKey(valueKey) {}

private:
    const char* m_valueKey;
};

/// Enemies killed this week.
class AllianceKillWeekInfo : public AllianceWeekInfo {
public:
    AllianceKillWeekInfo() : AllianceWeekInfo("weekArmyKill") {}
    static AllianceKillWeekInfo* create() { return engine::make<AllianceKillWeekInfo>(); }
};

/// Soldiers lost this week.
class AllianceDeadWeekInfo : public AllianceWeekInfo {
public:
    AllianceDeadWeekInfo() : AllianceWeekInfo("weekArmyDead") {}
    static AllianceDeadWeekInfo* create() { return engine::make<AllianceDeadWeekInfo>(); }
};

/// Enemy alliances by kills.
class AllianceEnemyKillWeekInfo : public AllianceWeekInfo {
public:
    AllianceEnemyKillWeekInfo() : AllianceWeekInfo("count") {}
    static AllianceEnemyKillWeekInfo* create() { return engine::make<AllianceEnemyKillWeekInfo>(); }
};

/// Enemy alliances by plunder.
class AllianceEnemyPlunderKillWeekInfo : public AllianceWeekInfo {
public:
    AllianceEnemyPlunderKillWeekInfo() : AllianceWeekInfo("count") {}
    static AllianceEnemyPlunderKillWeekInfo* create() { return engine::make<AllianceEnemyPlunderKillWeekInfo>(); }
};

/// Kills and losses at the throne.
class ThroneKillWeekInfo : public AllianceWeekInfo {
public:
    ThroneKillWeekInfo() : AllianceWeekInfo("count") {}
    static ThroneKillWeekInfo* create() { return engine::make<ThroneKillWeekInfo>(); }
};

/// An alliance in the lists by power, kills or territory.
class AllianceRankInfo : public engine::Object {
public:
    static AllianceRankInfo* create() { return engine::make<AllianceRankInfo>(); }
    void update(const engine::Dictionary* data);

    std::string name;  // "alliancename"
    std::string abbr;
    std::string uid;
    std::string icon;
    int64_t fightpower = 0;
    std::string leader;
    int nums = 0;
    int64_t armyKill = 0;
    int territoryNum = 0;
    int allianceLevel = 0;
    int64_t weekArmyKill = 0;
};

/// A member in the lists of donations.
class AllianceDonateInfo : public engine::Object {
public:
    static AllianceDonateInfo* create() { return engine::make<AllianceDonateInfo>(); }
    void update(const engine::Dictionary* data, double time);

    std::string name;
    std::string uid;
    int64_t donation = 0;
    int64_t allianceHonor = 0;  // "alliance_honor"
    int x = 0, y = 0;
    int rank = 0;  // see AllianceRank
    std::string pic;
    int picVer = 0;
    double time = 0;  // game clock
};

/// A player in the lists by power, kills, buildings or level.
class PlayerRankInfo : public engine::Object {
public:
    static PlayerRankInfo* create() { return engine::make<PlayerRankInfo>(); }
    void update(const engine::Dictionary* data, double time = 0);

    std::string allianceName;  // "alliancename"
    std::string abbr;
    std::string uid;
    std::string name;
    std::string pic;
    int64_t power = 0;
    int64_t armyKill = 0;
    int level = 0;
    int picVer = 0;
    int cityMonsterChapter = 0;
    int num = 0;
};

/// A player that the search has found.
class PlayerSearchInfo : public engine::Object {
public:
    explicit PlayerSearchInfo(const engine::Dictionary* data);

    std::string lang;
    std::string name;
    std::string pic;
    int64_t power = 0;
    std::string uid;
    std::string allianceName;  // "alliancename"
    int level = 0;
    int serverId = -1;
    std::string abbr;
};
