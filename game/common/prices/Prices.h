#pragma once

#include <cstdint>

/// What it costs in gold not to wait, and not to gather.
namespace CCCommonUtils {

/// The gold for skipping so many seconds: at least 1, unless there are none.
int getGoldByTime(int seconds);
/// The gold for skipping a time in which the wounded are healed.
int getGoldByTimeForZHILIAO(int seconds);
/// The gold for so much of a resource, from wood to silver.
int getResGlodByType(int type, int amount);
/// Whether the player has less gold than this.
bool isLackOfGold(int64_t amount);

}  // namespace CCCommonUtils

/// What work asks for the time that is skipped.
enum class WorkPrice {
    Full,
    FreeAtLast,  // its last minutes cost nothing, see `GlobalData::freeSpdT`
    Healing,     // a curve of its own
};
/// What skipped time costs for the work in a kind of queue, see `QueueType`.
WorkPrice workPriceOf(int queueType);
/// The gold that ends work at once; 0 for work that is done.
int goldToFinish(int secondsLeft, WorkPrice price);
