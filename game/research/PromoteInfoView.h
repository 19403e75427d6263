#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Advice on how to become stronger.
class PromoteInfoView : public PopupBaseView {
public:
    static PromoteInfoView* create(int topic);
};
