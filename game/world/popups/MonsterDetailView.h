#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// A relic, and how deep it may be explored.
class MonsterDetailView : public PopupBaseView {
public:
    static MonsterDetailView* create(int tile) { return notBuilt("show a relic"); }
};
