#pragma once

#include "game/base/WindowSize.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the full views of a building or room. The city shines through more than behind others, and the HUD keeps what such a
/// view needs.
class ArcPopupBaseView : public PopupBaseView {
public:
    ArcPopupBaseView() { showArcModel(); }
    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void showArcModel() {
        setModelLayerOpacity(128);
        setContentSize(windowSize());
    }
};
