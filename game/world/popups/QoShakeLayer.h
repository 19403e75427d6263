#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Shows a monster that a shake has found.
class QoShakeLayer : public PopupBaseView {
public:
    static QoShakeLayer* create(int tileIndex, int monsterId) { return notBuilt("show what a shake has found"); }
    void refreshInfo(int tileIndex, int monsterId) { notBuilt("show the next monster that a shake has found"); }
};
