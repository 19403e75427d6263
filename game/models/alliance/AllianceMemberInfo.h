#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/Property.h"

#include <cstdint>
#include <string>
#include <tuple>
#include <vector>

/// A member, an applicant or a player to invite, as the alliance's lists show them.
class AllianceInfoMember : public engine::Object {
public:
    /// Reads an entry of a list of members or of players who were found.
    void parseInfo(const engine::Dictionary* data);
    /// For how long the member has been away; 0 while he is on line, and where it is not known.
    int64_t secondsOffline() const;

    PROPERTY(int, Rank, rank);  // see AllianceRank; 0 for who is no member
    PROPERTY(std::string, Name, name);
    PROPERTY(std::string, Uid, uid);
    PROPERTY(std::string, Pic, pic);
    PROPERTY(int, PicVer, picVer);
    PROPERTY(int64_t, Kills, kills);
    PROPERTY(double, OffLineTime, offLineTime);  // server milliseconds; 0 when unknown
    PROPERTY(int, PointId, pointId);
    PROPERTY(std::string, Head, head);
    PROPERTY(std::string, AllianceId, allianceId);
    PROPERTY(int64_t, Points, points);
    PROPERTY(int64_t, Power, power);
    PROPERTY(bool, Online, online);
    PROPERTY(int, MainCityLv, mainCityLv);
    PROPERTY(std::string, Lang, lang);
    PROPERTY(std::string, Abbr, abbr);
    PROPERTY(std::string, ApplyMessage, applyMessage);
};

/// Someone's troops in a rally, at an ally's city or in a territory building.
class YuanJunInfo : public engine::Object {
public:
    void parseInfo(const engine::Dictionary* data);

    PROPERTY(int, Rank, rank);
    PROPERTY(std::string, Name, name);
    PROPERTY(std::string, Uid, uid);  // "MonsterUid" for a monster
    PROPERTY(std::string, Uuid, uuid);
    PROPERTY(std::string, AllianceId, allianceId);
    PROPERTY(std::string, Pic, pic);
    PROPERTY(int, picVer, picVer);
    PROPERTY(int64_t, Kills, kills);
    PROPERTY(int64_t, Points, points);
    PROPERTY(int64_t, Power, power);
    PROPERTY(int64_t, Num, num);  // "totalTroops"
    PROPERTY(bool, Open, open);
    PROPERTY(int, Index, index);
    PROPERTY(std::string, TeamId, teamId);
    PROPERTY(double, ArrivalTime, arrivalTime);  // game clock
    PROPERTY(double, StartTime, startTime);      // game clock
    PROPERTY(int, State, state);
    PROPERTY(int64_t, TeamSoldier, teamSoldier);  // troops that the rally can still take
    PROPERTY(bool, IsLeader, isLeader);
    PROPERTY(bool, CanUse, canUse);
    PROPERTY(CCSafeObject<engine::Array>, Soldiers, soldiers);
    PROPERTY(CCSafeObject<engine::Array>, Generals, generals);

    // Nothing in the game calls these.
    std::string getTeamPic() const;
};

/// A rally for an attack or a defence, with its troops and what was sent to its target.
class AllianceTeamInfo : public engine::Object {
public:
    /// The two lists of the war screen: single marches and rallies, each for us or against us.
    enum Battle : int { OwnMarch = 0, EnemyMarch = 1, OwnRally = 2, EnemyRally = 3 };
    using Troops = std::vector<CCSafeObject<YuanJunInfo>>;
    /// The troops that a reply lists.
    static Troops troopsIn(const engine::Array* list);

    void parseInfo(const engine::Dictionary* data);

    PROPERTY(std::string, AttackUid, attackUid);
    PROPERTY(std::string, AttackName, attackName);
    PROPERTY(std::string, AttackAName, attackAName);
    PROPERTY(std::string, AttackAAbb, attackAAbb);  // "attackAAbbr"
    PROPERTY(std::string, TargetPic, targetPic);
    PROPERTY(int, AttackPicVer, attackPicVer);
    PROPERTY(std::string, TargetAIcon, targetAIcon);
    PROPERTY(double, WaitTime, waitTime);      // game clock
    PROPERTY(double, CreateTime, createTime);  // game clock
    PROPERTY(int64_t, CurrSoldiers, currSoldiers);
    PROPERTY(int64_t, MaxSoldiers, maxSoldiers);
    PROPERTY(std::string, TargetUid, targetUid);
    PROPERTY(int, TargetPicVer, targetPicVer);
    PROPERTY(int, TargetId, targetId);
    PROPERTY(int, TargetType, targetType);
    PROPERTY(int, AttackId, attackId);
    PROPERTY(std::string, TargetName, targetName);
    PROPERTY(std::string, TargetAName, targetAName);
    PROPERTY(int, TargetCityLevel, targetCityLevel);
    PROPERTY(std::string, TargetAAbbr, targetAAbbr);
    PROPERTY(int, Type, type);
    PROPERTY(std::string, TeamId, teamId);
    PROPERTY(std::string, AttackAIcon, attackAIcon);
    PROPERTY(int, MySide, mySide);
    PROPERTY(int, ReinfoceCount, reinfoceCount);
    PROPERTY(int, reinforceMax, reinforceMax);
    PROPERTY(std::string, monsterId, monsterId);
    PROPERTY(std::string, AttackPic, attackPic);
    PROPERTY(double, MarchTime, marchTime);  // game clock
    PROPERTY(int, BattleType, battleType);   // a Battle
    PROPERTY(int, MonsterCount, monsterCount);
    PROPERTY(std::string, marchId, marchId);  // "uuid"
    PROPERTY(int, marchType, marchType);      // "mType"
    PROPERTY(Troops, Member, member);
    PROPERTY(Troops, Reinforce, reinforce);
    PROPERTY(std::string, TerritoryFlag, territoryFlag);  // "territoryFight"; the next seven describe that building
    PROPERTY(std::string, TerritoryType, territoryType);  // "building"
    PROPERTY(std::string, TerritoryName, territoryName);
    PROPERTY(std::string, TerritoryPic, territoryPic);
    PROPERTY(int, TerritoryStat, territoryStat);
    PROPERTY(std::string, TerritoryAlAbbr, territoryAlAbbr);   // "allianceAbbr"
    PROPERTY(double, TerritoryCrashTime, territoryCrashTime);  // "updateTime", server time
    PROPERTY(int, TerritoryLevel, territoryLevel);

    std::tuple<std::string, std::string> identity() const { return {teamId, marchId}; }

    // Nothing in the game calls these.
    void parseOnePersonInfo(const engine::Dictionary*) {}
    std::string getAttAlliancePic() const;
    std::string getTargetAlliancePic() const;

private:
    void readTerritory(const engine::Dictionary* data);
};
