#pragma once

// From any scene to a tile of the world map; all views close. Kingdom -1 is the one that the player looks at.

void goToTile(int index, int kingdom = -1);
/// The tile's menu opens once the map has fetched it.
void goToTileAndOpen(int index, int kingdom = -1);
