#pragma once

#include "engine/base/Values.h"
#include "host/server/ServerTime.h"

#include <functional>

class PracticeServer;

/// What a quest, an achievement or a daily task asks for: the "type1" of its row, and its "type2" where only one thing counts.
struct Goal {
    enum Kind : int {
        BuildingLevel = 1,  // of a type of building
        Researches = 21,
        Monsters = 22,
        SecondsSpedUp = 23,
        Gathering = 24,  // on the map
        Training = 25,
        Alliance = 26,  // to be in one
        Forging = 27,
        Helps = 28,
        Power = 29,
        Rating = 30,
        Like = 31,
        GoldBought = 32,
        Kills = 33,
        EarlyLogIns = 34,
        LogIns = 35,
        BuildingsRaised = 36,
        Harvest = 37,  // in the city
        Healing = 38,
        ItemsUsed = 39,
        BattlesAbroad = 40,
        SignIns = 41,
        Donations = 42,
        Wishes = 43,
        Traps = 44,
        Scouting = 45,
        ItemsBought = 46,
        CampaignStage = 50,  // by the id of its quest
        RoadTasks = 51,      // claimed on a road, by its `QuestType`
    };

    static Goal of(const engine::Dictionary& row) { return {row.integer("type1"), row.integer("type2")}; }
    bool operator==(const Goal&) const = default;

    int kind = 0;
    int subject = 0;
};

/// How far the player has come. Levels and power count as the highest that he has had.
int64_t progressOf(PracticeServer& server, Goal goal, Span span = Span::Ever);
/// Brings the player further towards a goal. Deeds do this by themselves.
void advance(PracticeServer& server, Goal goal, int64_t amount = 1);
void onAdvance(PracticeServer& server, std::function<void(PracticeServer&, Goal, int64_t amount)> step);
