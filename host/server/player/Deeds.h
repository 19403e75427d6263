#pragma once

#include <cstdint>
#include <functional>

class PracticeServer;

/// Something the player has done that quests, daily tasks and events may count.
struct Deed {
    /// Unless a comment says otherwise, the amount is how often or how many.
    enum Kind {
        LoggedIn,  // once a day
        SignedIn,
        BuildingRaised,  // id: its type
        VillageFounded,
        ResourceCollected,  // id: the resource
        TaxesLevied,
        Wished,
        PortRewardTaken,
        Researched,       // id: the research
        SoldiersTrained,  // id: the soldier
        TrapsBuilt,       // id: the trap
        SoldiersHealed,   // id: the soldier
        SpedUp,           // id: the queue's type; amount: seconds
        ItemUsed,         // id: the item
        ItemBought,       // id: the item
        ItemMade,         // id: the item
        MerchantTraded,
        EquipmentForged,  // id: the equipment
        GoldSpent,
        GoldBought,
        LotteryPlayed,
        LordLevelGained,
        PowerGained,        // id: its `Power`
        QuestCompleted,     // id: the quest
        ResourceGathered,   // id: the resource
        ResourcePlundered,  // id: the resource
        MonsterBeaten,      // id: its level
        BossAttacked,
        RelicExplored,
        CampaignWon,  // id: the stage
        Scouted,
        CityAttacked,
        BattleWon,
        SoldiersKilled,  // id: the soldier
        RallyJoined,
        AllianceJoined,
        AllyHelped,
        AllyReinforced,
        ResourceSent,  // id: the resource
        Donated,
        Chatted,
        FriendInvited,
    };

    Kind kind;
    int id = 0;
    int64_t amount = 1;
};

/// Counts what the player has done, once it is done for good: `tellDeed(server, {Deed::SoldiersTrained, soldierId, count})`.
void tellDeed(PracticeServer& server, const Deed& deed);
void onDeed(PracticeServer& server, std::function<void(PracticeServer&, const Deed&)> count);
