#include "game/world/Kingdoms.h"

#include "game/models/State.h"

int ownKingdom() { return player().selfServerId; }
int nativeKingdom() { return state().isCrossFight ? player().crossFightSrcServerId : ownKingdom(); }
int shownKingdom() { return player().currentServerId; }

bool isFightKingdom(int kingdom) { return kingdom > lastOrdinaryKingdom; }
