#pragma once

#include "engine/base/Object.h"

/// Switches between what the player sees as scenes.
class SceneController : public engine::Object {
public:
    static SceneController* getInstance();

    /// Back to the loading and log-in scene.
    void gotoLoading(bool force);

    int currentSceneId = 0;  // 0 loading, 1 city, 2 battle replay, 11 world map
};
