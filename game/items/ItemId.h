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
    Rename = 200021,
    Portrait = 200026,
    SkillReset = 200040,
    FirstQueue = 200100,  // from here to the next: the use of a second building queue
    LastQueue = 200105,
    Stamina = 200381,
    MaterialBox = 200603,
    VillageBoost = 209605,  // its parameter is what all villages yield more, in percent
};
}

/// What a status item does: its "type2".
namespace StatusKind {
enum : int {
    Protection = 1,
    CitySkin = 100,
};
}
