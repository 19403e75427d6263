/*
 * Keeps one number for each player on the device: the level above which news is still untold, or 0
 * when nothing waits. countFrom sets it, markTold clears it, and the rest compares it with the
 * player's present level.
 */
#include "game/lord/LevelNews.h"

#include "game/base/DeviceStore.h"
#include "game/lord/LordLevels.h"
#include "game/models/State.h"

namespace {

constexpr int allTold = 0;

std::string key() { return player().uid + "levelNewsSince"; }
int untoldSince() { return deviceStore().integer(key(), allTold); }

}  // namespace

void LevelNews::countFrom(int level) {
    if (untoldSince() == allTold || level < untoldSince()) remember(key(), level);
}

void LevelNews::markTold() {
    if (untoldSince() != allTold) remember(key(), allTold);
}

int LevelNews::lastTold() {
    int before = player().level - 1;
    // After a rise from 7 to 9 with 7 noted, this gives min(7, 8) = 7; with nothing noted it gives
    // 8.
    return untoldSince() == allTold ? before : std::min(untoldSince(), before);
}

// The gift for reaching a level stands in the row of the level before: level 5 looks at row
// 100104.
bool LevelNews::isAnnounced(int level) { return !LordLevels::rowOf(level - 1).text("level_item").empty(); }

bool LevelNews::areDue() { return untoldSince() != allTold && untoldSince() < player().level && isAnnounced(player().level); }
