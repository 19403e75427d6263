#pragma once

/// Whether the player still has the name that the game gave him, "Lord" and a number, and the item to change it.
bool canChooseName();
