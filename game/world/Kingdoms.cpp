#include "game/world/Kingdoms.h"

#include "game/models/State.h"

int ownKingdom() { return player().selfServerId; }
int shownKingdom() { return player().currentServerId; }
