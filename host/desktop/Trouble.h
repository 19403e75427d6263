#pragma once

class SavedGame;

/// Has the window say, once, that the game can't be saved. The player reads it as soon as he is in the game.
void tellTrouble(SavedGame& saved);
