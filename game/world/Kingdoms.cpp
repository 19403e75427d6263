#include "game/world/Kingdoms.h"

#include "game/models/GlobalData.h"

int ownKingdom() { return GlobalData::shared()->playerInfo.selfServerId; }
int shownKingdom() { return GlobalData::shared()->playerInfo.currentServerId; }
