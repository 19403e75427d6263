#pragma once

#include "game/world/Kingdoms.h"

// From any scene to a tile of the world map; all views close.

void goToWorldTile(int index, int kingdom = ownKingdom());
/// The tile's menu opens once the map has fetched it.
void openWorldTile(int index, int kingdom = ownKingdom());
