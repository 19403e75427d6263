#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The alliance's buildings; one of them may be placed on a tile.
class AllianceTerritoryView : public PopupBaseView {
public:
    static AllianceTerritoryView* create(int tile, bool places) { return notBuilt("show the alliance's territory"); }
};
