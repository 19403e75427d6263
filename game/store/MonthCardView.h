#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// Cards that bring gold every day.
class MonthCardView : public PopupBaseView {
public:
    static MonthCardView* create() { return notBuilt("offer month cards"); }
};
