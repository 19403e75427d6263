#pragma once

#include "engine/scene/Scene.h"

/// The old castle city, whose people talk now and then.
class ImperialScene : public engine::Layer {
public:
    /// Somebody has said his line: the wait for the next begins.
    void reSetTalkTime();
    /// Takes the pictures of the city's own look away.
    void removeCustomBatchLayer();
    /// Lets what a building has yielded fly to the HUD.
    void onFlyOutPut(int buildingKey, int amount, int mode);
};
