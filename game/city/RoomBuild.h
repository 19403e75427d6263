#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Builds and upgrades what stands at a place.
class RoomBuild : public PopupBaseView {
public:
    static RoomBuild* create(int position) { return notBuilt("build and upgrade"); }
};
