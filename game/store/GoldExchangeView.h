#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// The store's packs of gold.
class GoldExchangeView : public PopupBaseView {
public:
    static GoldExchangeView* create();
};
