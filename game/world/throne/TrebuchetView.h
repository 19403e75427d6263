/*
 * Offers a popup for two kinds of building, told apart by the type of the data handed to `create`.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldCityInfo.h"

/// Tells of a palace or a trebuchet.
class TrebuchetView : public PopupBaseView {
public:
    static TrebuchetView* create(const ZodiacActivityBuildInfo&) { return notBuilt("tell of a palace"); }
    static TrebuchetView* create(const TrebuchetInfo&) { return notBuilt("tell of a trebuchet"); }
};
