#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains what stands on a tile.
class TipsWithPicView : public PopupBaseView {
public:
    static TipsWithPicView* create(std::string_view topic, const WorldCityInfo& tile) { return notBuilt("explain a tile"); }
};
