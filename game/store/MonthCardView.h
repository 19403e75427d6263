#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Cards that bring gold every day.
class MonthCardView : public PopupBaseView {
public:
    static MonthCardView* create() { return notBuilt("offer month cards"); }
};
