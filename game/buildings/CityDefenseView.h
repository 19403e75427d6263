#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The city wall: its defence, its repair, its fire.
class CityDefenseView : public PopupBaseView {
public:
    static CityDefenseView* create(int buildingKey) { return notBuilt("show the city wall"); }
};
