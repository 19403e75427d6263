#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// A super mine and those who gather there.
class TerritoryResourceDetailView : public PopupBaseView {
public:
    static TerritoryResourceDetailView* create(const WorldCityInfo& tile) { return notBuilt("show a super mine"); }
};
