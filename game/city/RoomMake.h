#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Makes items in a workshop.
class RoomMake : public PopupBaseView {
public:
    static RoomMake* create(int buildingKey) { return notBuilt("make items"); }
};
