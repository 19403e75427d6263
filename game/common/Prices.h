#pragma once

/// What it costs in gold not to wait, and not to gather.
namespace CCCommonUtils {

/// Skipping a time in seconds; 0 only for none.
int getGoldByTime(int seconds);
/// The same while the wounded are healed.
int getGoldByTimeForZHILIAO(int seconds);

}  // namespace CCCommonUtils
