#pragma once

#include "engine/base/Values.h"
#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"

/// What the player comes to the map for: to place something, to search, to follow advice.
class MapItems : public MapPart {
public:
    using MapPart::MapPart;

    void showgotoItemTypeView() { notBuilt("open what the player was advised to do"); }
    void onShake() { notBuilt("find monsters by shaking"); }
    /// Goes to what a search has found; `markSearchTarget` marks it.
    void callBackMapSearchInfo(const engine::Dictionary* params) { notBuilt("go to what a search has found"); }
};
