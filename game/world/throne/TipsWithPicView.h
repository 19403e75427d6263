#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

struct WorldCityInfo;

/// Explains a kind of tile, with its picture.
class TipsWithPicView : public PopupBaseView {
public:
    static TipsWithPicView* create(std::string_view kind, const WorldCityInfo& tile) { return notBuilt("explain a tile"); }
};
