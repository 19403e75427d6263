#pragma once

#include "engine/base/Values.h"

/// Brings the log-in data into the game state, in steps small enough for one frame each.
namespace CCCommonUtils {

constexpr int lastInitStep = 48;

/// Clears what an earlier log-in has left behind.
void resetData(engine::Dictionary* data);
/// Applies one step, from 0 to `lastInitStep`.
void initOperation(int step, engine::Dictionary* data);
/// Applies all steps at once.
void parseData(engine::Dictionary* data);
/// Applies all steps in a running game, whose screens follow. So a step replaces what it finds: it never adds to it.
void refreshData(engine::Dictionary* data);

}  // namespace CCCommonUtils
