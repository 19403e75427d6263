#pragma once

#include "game/texts/items/Bag.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

namespace Refusal {
/// For what an alliance has on the map: it lies at home, and an order names only its tile.
inline constexpr auto NotAbroad = Text::notDuringKingdomWar;
}  // namespace Refusal

/// Whether the player fights in another kingdom.
inline bool isAbroad(PracticeServer& server) { return userOf(server).integer("crossFightSrcServerId") > 0; }
