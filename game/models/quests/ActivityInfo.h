#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/Property.h"

#include <cstdint>
#include <map>
#include <string>

/// The events that the game tells by their `ActivityEventObj::activityEnum`.
namespace EventKind {
enum : int { PalaceWar = 9, Horde = 10 };
}

/// An event in the list that players see.
class ActivityEventObj : public engine::Object {
public:
    /// How the list shows it.
    enum Type : int {
        Scored = 1,
        Special = 2,
        Siege = 3,
        Boss = 4,
        FixedText = 5,
        Exchange = 6,
        CrossKingdomFight = 7,
        DragonBattle = 8,
        FirstRoad = 9,
        PalaceWar = 11,
        ThroneWar = 12,
        SecondRoad = 15,
    };

    void parse(const engine::Dictionary* data);
    engine::Dictionary* toDic() const;

    int64_t startTime = 0;  // game clock
    int64_t endTime = 0;    // game clock
    std::string id;
    std::string name;
    std::string desc;
    std::string descDia;       // "desc", the text key
    std::string descInfo;      // "desc_info", text key
    std::string activityId;    // "activityid"
    std::string advertisePic;  // "Advertise_pic"
    std::string exchange;
    std::string story;
    std::string num;
    int popup = -1;
    int type = 0;
    int activityEnum = 0;  // an `EventKind`
    int sort = 0;
    CCSafeObject<engine::Array> reward = engine::Array::create();
};

/// The event that runs now, with its phases and what its ranks win.
class ActivityEventInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);
    void reset();

    int64_t readyTime = 0, beginTime = 0, endTime = 0;  // game clock
    std::string id;
    std::string events;
    std::string target;
    std::string reward;
    int64_t curPhase = 0, maxPhase = 0;  // counted from 1
    int nextRound = 0;
    int64_t nextTime = 0;  // game clock
    PROPERTY(CCSafeObject<engine::Array>, RankReward, rankReward);
    PROPERTY(CCSafeObject<engine::Array>, TotalRankReward, totalRankReward);  // "allianceRankReward" before "totalRankReward"
};

/// An activity that counts points, with the steps and rewards for the player's level.
class ActivityInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    int level = 0;
    int64_t startTime = 0;  // "st", game clock
    int64_t endTime = 0;    // "et", game clock
    std::string id;
    int type = 0;  // "t"
    std::string lv;
    std::string rewardFlag;
    std::map<int, int> actions;           // "action": points by kind of action
    CCSafeObject<engine::Array> scores;   // "scoreRange": the points of each step
    CCSafeObject<engine::Array> rewards;  // "prize": "type", "value" and the points that they "need"
    CCSafeObject<engine::Array> board;
    int64_t score = 0;

private:
    /// Which of the ranges of levels in `lv` the player belongs to.
    size_t tier() const;
    void takeSteps(const engine::Dictionary* data);
};

/// A line of news from an event: who did what.
class ActivityNewEventInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    /// The line that players read; empty for a type that has none.
    std::string getContent() const;
    /// The name of a kind of event on the world map.
    static std::string getWorldActivityTypeStr(int kind);

    int64_t time = 0;  // "ct", server time
    int type = 0;      // "t"
    bool isRead = false;
    std::string ctText;                                     // "ct"
    PROPERTY(CCSafeObject<engine::Array>, Params, params);  // "p"
};
