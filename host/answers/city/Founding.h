#pragma once

#include "engine/base/Values.h"
#include "game/texts/city/RoomBuild.h"

class PracticeServer;

namespace Refusal {
inline constexpr auto NoMoreVillages = Text::noFurtherVillageYet;
}

/// Whether the castle's level allows one village more.
bool mayFoundVillage(PracticeServer& server);
/// Makes a village that stands on a tile the player's. Answers its "building" and "queue", as the game takes them.
engine::Dictionary* takeOverVillage(PracticeServer& server, int point, int level, int64_t time);
