/*
 * Reads the kingdoms from player() and state() at each call, so an answer should not be kept
 * across a change of server.
 */
#include "game/world/Kingdoms.h"

#include "game/models/State.h"

int ownKingdom() { return player().selfServerId; }
int nativeKingdom() { return state().isCrossFight ? player().crossFightSrcServerId : ownKingdom(); }
int shownKingdom() { return player().currentServerId; }

constexpr int border = 5000;
bool isOrdinaryKingdom(int kingdom) { return kingdom < border; }
bool isFightKingdom(int kingdom) { return kingdom > border; }
