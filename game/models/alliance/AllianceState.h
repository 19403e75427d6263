#pragma once

#include <cstdint>

/// What the player has of his alliance: its announcement, its ground, and his share of its warehouse.
struct AllianceState {
    int isAnnounce = 0;  // "isAnnounce": 1 when the player has read the announcement, -1 when the server does not say

    int territoryFlagMax = 0;         // "maxDef": the defence of a whole banner
    int territoryPositiveEffect = 0;  // "territory_positive_effect"; above 0 while the alliance's ground helps
    int territoryCollectEffect = 0;   // 1 when the tile last chosen lies on the alliance's ground
    int territoryNegativeEffect = 0;  // "territory_negative_effect"
    int allianceTerritory1K13 = 0;    // "alliance_territory1" k9: the castle level that super mines ask for

    int64_t territoryStorage = 0;       // "storage": the load that the player has brought to the alliance warehouse today
    int64_t territoryStorageTotal = 0;  // "storageTotal": the load of all that the player keeps in the warehouse
};
