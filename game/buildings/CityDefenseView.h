#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The city wall: its defence, its repair, its fire.
class CityDefenseView : public PopupBaseView {
public:
    static CityDefenseView* create(int buildingKey) { return notBuilt("show the city wall"); }
};
