#pragma once

#include "game/world/popups/TipsWithPicView.h"

/// The catch of the player's fishermen, the latest first, and how long they will stay.
class FishInfoView : public TipsBoard {
public:
    static FishInfoView* create() { return engine::makeInitialised<FishInfoView>(); }
    bool init();

private:
    void askForCatch();
    void followMarch();
    void showCatch();
};
