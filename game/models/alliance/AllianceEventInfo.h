#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/Property.h"

#include <cstdint>
#include <string>

/// What a line of an alliance's history tells.
namespace AllianceEventType {
enum : int {
    GathererDrivenOut = 0,
    MemberAttacked = 1,
    Researched = 2,
    Joined = 3,
    Left = 4,
    Announcement = 5,
    Announcement2 = 6,
    PrizeWon = 8,
    BuildingBegun = 9,
    BuildingRemoved = 10,
    TerritoryAttacked = 11,
    TerritoryTaken = 12,
    TerritoryBurnt = 13,
    DrivenFromTerritory = 14,
    BattleLost = 15,
};
}

/// A line of the alliance's history.
class AllianceEventInfo : public engine::Object {
public:
    static AllianceEventInfo* create() { return engine::make<AllianceEventInfo>(); }
    void parse(const engine::Dictionary* data);

    /// The line that players read. Sets the place that it names, too.
    std::string getContent();

    int64_t time = 0;  // "ct", server time; 0 for the announcement
    int type = 0;      // "t", an `AllianceEventType`
    int posX = 0, posY = 0;
    std::string content;  // of an announcement
    bool viewFlag = false;
    int64_t ct = 0;                                         // as the server tells it, in milliseconds
    PROPERTY(CCSafeObject<engine::Array>, Params, params);  // "p"

private:
    std::string lineOfBuilding();
    void readPlace(size_t index);
};

/// A line of the alliance's battle bulletin.
class AllianceFightInfo : public engine::Object {
public:
    /// Reads one line, a JSON text.
    void parseInfo(const std::string& text);

    enum Winner : int { Attacker = 0, Defender = 1 };
    enum Kind : int { Attack = 0, Rally = 4, Boss = 6, Siege = 8 };

    PROPERTY(double, Time, time);
    PROPERTY(int, Win, win);    // a `Winner`
    PROPERTY(int, Type, type);  // a `Kind`
    PROPERTY(int, Role, role);
    PROPERTY(std::string, AttackName, attackName);
    PROPERTY(std::string, AttackAID, attackAID);
    PROPERTY(std::string, AttackAlliance, attackAlliance);
    PROPERTY(int64_t, AttackKill, attackKill);
    PROPERTY(std::string, DefName, defName);
    PROPERTY(std::string, defAlliance, defAlliance);
    PROPERTY(std::string, DefAID, defAID);
    PROPERTY(std::string, Reward, reward);
    PROPERTY(std::string, AttAsn, attAsn);
    PROPERTY(std::string, DefAsn, defAsn);
    PROPERTY(int64_t, DefKill, defKill);
    PROPERTY(bool, SelfIsAtt, selfIsAtt);
    PROPERTY(std::string, MonsterId, monsterId);
};

/// The siege of monsters on the alliance: when, where and how it goes.
class AllianceActivityInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    /// How the player has defended his city.
    enum Defence : int { Absent = 0, HasFought = 1, Beaten = 2 };

    double activityST = 0, activityET = 0;  // game clock, like all times here
    double siegeST = 0, siegeET = 0;
    int round = 0;
    int x = 0, y = 0;
    double nextRoundTime = 0;
    int monsterId = 0;
    int count = 0;
    int64_t userKill = 0;
    int userRank = 0;
    int64_t allKill = 0;
    int allRank = 0;
    int state = 0;
    double rewardTime = 0;
    int userState = 0;  // a `Defence`
    PROPERTY(CCSafeObject<engine::Array>, MonsterInfo, monsterInfo);
};

/// A present for all members.
class AllianceGiftInfo : public engine::Object {
public:
    void updateInfo(const engine::Dictionary* data);

    std::string id;
    std::string icon;
    std::string desc;
    std::string name;
    std::string giftId;
    int gifttype = 0;
    int giftlevel = 0;
    double timeleft = 0;
    int valid = 0;
    int item = 0;
    int64_t exp = 0;
    int para = 0;
};
