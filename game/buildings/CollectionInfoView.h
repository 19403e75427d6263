#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

namespace engine {
class Dictionary;
}

/// The taxes that the player has just collected.
class CollectionInfoView : public PopupBaseView {
public:
    static CollectionInfoView* create(engine::Dictionary* taxes) { return notBuilt("show the collected taxes"); }
};
