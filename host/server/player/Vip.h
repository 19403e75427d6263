#pragma once

#include "engine/base/Values.h"

class PracticeServer;

/// The data table's row of the player's VIP level. Its numbered "effect"s hold for good.
const engine::Dictionary& vipLevelOf(PracticeServer& server);
/// The row of the player's VIP level for its other columns, which hold for a time: empty while his VIP state is over.
const engine::Dictionary& vipPrivilegesOf(PracticeServer& server);
