#include "game/world/Kingdoms.h"

#include "game/models/State.h"

int ownKingdom() { return player().selfServerId; }
int nativeKingdom() { return state().isCrossFight ? player().crossFightSrcServerId : ownKingdom(); }
int shownKingdom() { return player().currentServerId; }

bool isFightKingdom(int kingdom) {
    constexpr int lastOrdinaryKingdom = 5000;
    return kingdom > lastOrdinaryKingdom;
}
