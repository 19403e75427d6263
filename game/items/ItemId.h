#pragma once

/// Items that the game itself asks for.
namespace ItemId {
enum : int {
    RandomMove = 200001,
    Move = 200002,
    VillageFireFighters = 200003,
    Recall = 200004,
    FreeMove = 200005,
    RallyRecall = 200006,
    VillageMove = 200007,
    AllianceMove = 200008,
    Gift = 200010,
    Horn = 200011,
    GiftBox = 200013,
    AllianceGift = 200014,
    Rename = 200021,
    Portrait = 200026,
    WoodBoost = 200027,
    FoodBoost = 200028,
    IronBoost = 200029,
    StoneBoost = 200030,
    BuildingMove = 200032,
    WallRepair = 200033,
    SkillReset = 200040,
    FirstTreasureMap = 200042,
    LastTreasureMap = 200046,
    FirstQueue = 200100,  // from here to the next: the use of a second building queue
    LastQueue = 200105,
    Sweep = 200319,
    Bait = 200321,
    Stamina = 200381,
    GatheringBoost = 200427,
    FirstBox = 200590,  // the tutorial teaches to open it
    MaterialBox = 200603,
    VeteransBadge = 200663,  // trains the best soldiers, and is donated to the alliance
    Fireworks = 200680,
    GrandFireworks = 200681,
    VillageBoost = 209605,  // its parameter is what all villages yield more, in percent
};
}
