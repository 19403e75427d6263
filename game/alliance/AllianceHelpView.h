#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The allies who ask for help with their work.
class AllianceHelpView : public PopupBaseView {
public:
    static AllianceHelpView* create() { return notBuilt("list who asks for help"); }
};
