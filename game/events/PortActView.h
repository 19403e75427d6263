#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The rewards that the port hands out each day.
class PortActView : public PopupBaseView {
public:
    static PortActView* create() { return notBuilt("show the port's rewards"); }
};
