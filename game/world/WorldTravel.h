#pragma once

// From any scene to a tile of the world map; all views close. Kingdom -1 is the one that the player looks at.

void goToWorldTile(int index, int kingdom = -1);
/// The tile's menu opens once the map has fetched it.
void openWorldTile(int index, int kingdom = -1);
