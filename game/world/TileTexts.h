#pragma once

#include <string>

/// A tile of the player's kingdom by its place: "X:563 Y:631".
std::string placeText(int tileIndex);
