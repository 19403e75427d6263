#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Makes items in a workshop.
class RoomMake : public PopupBaseView {
public:
    static RoomMake* create(int buildingKey) { return notBuilt("make items"); }
};
