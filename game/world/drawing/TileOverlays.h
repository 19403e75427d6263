#pragma once

#include "engine/scene/Node.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/map/MapPart.h"

#include <map>
#include <string>

/// Draws what stands on a tile, with its names and labels.
class TileOverlays : public MapPart {
public:
    using MapPart::MapPart;

    /// Draws a tile that has been wiped.
    void addUnderNode(int index);
    // With each move of the map: hide what lies far outside the window
    void showAndHideUnBatchLabel();
    void onShowAndHideSpinLb();

    // Nothing in the game calls these.
    /// The layer for the pictures of a numbered pack such as "City_3", which is loaded with it. Null for other names.
    engine::Node* getCityBatchNode(const std::string& pack);
    /// Exchanges the sheet with the throne's looks.
    void loadThroneResource(int id);

private:
    Sheets m_sheets{Sheet::world(4)};
    std::map<int, engine::Node*> m_cityBatchNodes;  // by the pack's number
    int m_throneResourceId = 0;
};
