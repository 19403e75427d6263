#pragma once

#include "engine/scene/Scene.h"

/// The old castle city, whose people talk now and then.
class ImperialScene : public engine::Layer {
public:
    /// The old city on the screen, or null.
    static ImperialScene* current();

    void onMoveToPos(float x, float y, int anchor, float duration, float zoom, bool bounded);
    void onShowSpeBtnsView(int x, int y, int id);
    /// The big tile that was being cleared has finished its animation.
    void onRemoveSpeBuild();
    /// Somebody has said his line: the wait for the next begins.
    void reSetTalkTime();
    /// Takes the pictures of the city's own look away.
    void removeCustomBatchLayer();
    /// Lets what a building has yielded fly to the HUD.
    void onFlyOutPut(int buildingKey, int amount, int mode);
};
