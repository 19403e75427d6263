#pragma once

#include "game/world/model/Bookmarks.h"

#include <vector>

/// The player's bookmarks of a kind: the new ones, then those of his kingdom, then the rest, each with the latest first.
/// Those in kingdoms that exist only for fights are left out unless he is in one.
std::vector<FavoriteTile> listBookmarks(int kind);

/// Tells the alliance of a tile, unless the player has shared one only just now.
void shareWithAlliance(engine::Vec2 tile, int kingdom);
