#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The material workshop.
class ToolCreateView : public PopupBaseView {
public:
    static ToolCreateView* create() { return notBuilt("open the material workshop"); }
    /// Whether its opening animation is over.
    bool hasOpened() const { return notBuilt("know whether the workshop has opened"); }
};
