#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"

/// The marks over the player's villages.
class OwnVillages : public MapPart {
public:
    using MapPart::MapPart;

    /// Each frame.
    void updateSelfVillage() { notBuilt("show the player's villages on the map"); }
};
