#pragma once

#include "game/ui/popups/PopupBaseView.h"

class CrazyParam;

/// Base of the views that open from a room of the castle. When one leaves, it announces a changed scene.
class RoomBase : public PopupBaseView {
public:
    RoomBase();
    /// Darkens what is behind. To be called first by the view's own `init`.
    bool init();

protected:
    void onExit() override;

    CrazyParam* m_crazyParam;  // the city's tables
};
