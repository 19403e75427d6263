#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// How far the healing of the wounded is.
class HealthingView : public PopupBaseView {
public:
    static HealthingView* create(int buildingKey) { return notBuilt("show the healing"); }
};
