#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"

/// What a speed-up item can hasten. An item of the first kind hastens all.
namespace SpeedUp {
enum : int { All = 1, Training = 3, Healing = 4, Research = 6, Building = 7, Forging = 8, Alchemy = 10, Crafting = 11 };
}

/// The items that hasten a queue.
class PropSpeedupView : public PopupBaseView {
public:
    static void show(int speedUp, int buildingKey, int queueId) {
        notBuilt("offer speed-up items");
        tellNotOpenYet();
    }
};
