#pragma once

#include "game/world/Kingdoms.h"

#include <string>

/// A tile by its place: "X:563 Y:631".
std::string placeText(int tileIndex, int kingdom = ownKingdom());
