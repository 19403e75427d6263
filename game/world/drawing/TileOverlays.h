#pragma once

#include "game/ui/sheets/Sheets.h"
#include "game/world/map/MapPart.h"

/// Draws what stands on a tile, with its names and labels.
class TileOverlays : public MapPart {
public:
    using MapPart::MapPart;

    /// Draws a tile that has been wiped.
    void addUnderNode(int index);
    // With each move of the map: hide what lies far outside the window
    void showAndHideUnBatchLabel();
    void onShowAndHideSpinLb();

private:
    Sheets m_sheets{Sheet::world(4)};
};
