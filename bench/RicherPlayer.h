#pragma once

#include "engine/base/Values.h"

namespace bench {

/// Log-in data with so many times as much in each list, of which no two entries are the same to the game.
engine::Ref<engine::Dictionary> richer(const engine::Dictionary& player, int times);

}  // namespace bench
