#pragma once

#include "engine/base/Values.h"
#include "game/texts/castle/RoomBuild.h"

class PracticeServer;
class Reply;

namespace Refusal {
inline constexpr auto NoMoreVillages = Text::noFurtherVillageYet;
}

/// Whether the castle's level allows one village more.
bool mayFoundVillage(PracticeServer& server);
/// Answers the command that has the player's builders begin a village on the tile "pointId".
void foundVillage(PracticeServer& server, const engine::Dictionary& request, Reply& reply);
/// Makes a village that stands on a tile the player's. Returns its "building" and "queue", as the game takes them.
engine::Dictionary* takeOverVillage(PracticeServer& server, int point, int level);
