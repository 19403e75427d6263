/*
 * Offers the factory for a tile's arrow tower popup, which answers with `notBuilt`.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

// Declared only, as the tile is passed by reference.
struct WorldCityInfo;

/// An arrow tower that stands.
class TerritoryInformationView : public PopupBaseView {
public:
    static TerritoryInformationView* create(const WorldCityInfo& tile) { return notBuilt("show an arrow tower"); }
};
