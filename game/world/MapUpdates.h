#pragma once

#include "game/texts/world/Marches.h"

#include <string>

// What replies and pushes do for those who look at the world map.

/// Fetches the area that the map shows anew, if it is open.
void refetchMap();
/// The same for the area around a tile.
void refetchMapAround(int index);
/// The player's city stands on another tile now. Those who marched on it are forgotten; attacks on his other places go on.
void moveOwnCity(int index);

/// Tells the alliance's chat of a tile: a text with its column and row, and a link to it.
void announceTile(int index, const std::string& textKey, const std::string& linkKey = Text::tapToSee);
