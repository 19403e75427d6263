#pragma once

#include "engine/base/Values.h"

class PracticeServer;

// What the game is told of the player's goods where its own request does not ask for them.

void pushResources(PracticeServer& server);
void pushGold(PracticeServer& server);
/// Tells how many of an item the player has now.
void pushItem(PracticeServer& server, const engine::Dictionary& item);
/// Adds items to the player's, and tells the game. Returns them with their new count.
engine::Dictionary& giveItem(PracticeServer& server, int itemId, int count = 1);
