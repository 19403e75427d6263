#pragma once

/// What the server tells of the world map beside its tiles and marches.
struct WorldState {
    int ckfWorldRow = 0;        // "ckf_world_row": rows of the map for fights between kingdoms
    int flushPoint = 0;         // the tile of the monster that is there for the tutorial
    double needOccupyTime = 0;  // milliseconds for which the palace must be held in its war

    // While the player's villages yield more
    double villageAddOutPutEndTime = 0;  // milliseconds on the map's clock
    int villageAddOutPutPercent = 0;
};
