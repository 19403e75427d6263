#pragma once

/// Closes all views and shows a tile of the world, from whatever scene.
void goToWorldTile(int index);
/// The same, and the tile's menu opens when it is there.
void openWorldTile(int index);
