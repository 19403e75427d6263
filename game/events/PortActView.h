#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The rewards that the port hands out each day.
class PortActView : public PopupBaseView {
public:
    static PortActView* create() { return notBuilt("show the port's rewards"); }
};
