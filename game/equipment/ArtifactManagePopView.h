#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The artifact of a village.
class ArtifactManagePopView : public PopupBaseView {
public:
    static ArtifactManagePopView* create(int tile) { return notBuilt("manage a village's artifact"); }
};
