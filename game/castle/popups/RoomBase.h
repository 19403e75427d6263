#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Base of the views that open from a room of the castle. When one leaves, it announces a changed scene.
class RoomBase : public PopupBaseView {
public:
    /// To be called first by the view's own `init`.
    bool init();

protected:
    void onExit() override;
};
