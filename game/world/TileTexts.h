#pragma once

#include "game/world/Kingdoms.h"

#include <string>

/// A tile by its place: "X:563 Y:631".
std::string placeText(int tileIndex, int kingdom = ownKingdom());

/// How far a tile is from the player's city, in the kilometres that he reads.
float kilometresTo(int tileIndex);
