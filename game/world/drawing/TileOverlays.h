#pragma once

#include "game/base/NotBuilt.h"
#include "game/world/map/MapPart.h"

/// Draws what stands on a tile, with its names and labels.
class TileOverlays : public MapPart {
public:
    using MapPart::MapPart;

    void addUnderNode(int index) { notBuilt("draw what stands on a tile"); }
    // With each move of the map: hide what lies far outside the window
    void showAndHideUnBatchLabel() { notBuilt("hide far figures"); }
    void onShowAndHideSpinLb() { notBuilt("hide far labels"); }
};
