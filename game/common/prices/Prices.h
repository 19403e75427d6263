#pragma once

#include <cstdint>

/// What it costs in gold not to wait, and not to gather.
namespace CCCommonUtils {

/// Skipping a time in seconds; 0 only for none.
int getGoldByTime(int seconds);
/// The same while the wounded are healed.
int getGoldByTimeForZHILIAO(int seconds);
/// So much of a resource, from wood to silver.
int getResGlodByType(int type, int amount);
/// Whether the player has less gold than that.
bool isLackOfGold(int64_t amount);

}  // namespace CCCommonUtils
