#pragma once

#include <string>

// What lets the player change his name and his portrait: an item each, or its price in gold.

bool hasRenameItem();
int renamePrice();
bool hasPortraitItem();
int portraitPrice();
/// The way back from a photo to the portrait behind it costs nothing.
bool isPortraitFree(const std::string& picture);

/// Whether the player still has the name that the game gave him, "Lord" and a number, and the item to change it.
bool canChooseName();
