#pragma once

#include "engine/base/Object.h"

/// The software of the channel that the app was published on.
class PluginChannel : public engine::Object {
public:
    static PluginChannel* getInstance();

    void loadPlugins();
    /// Asks the channel to end the game.
    void Exit();
    /// The next purchase may begin.
    void resetPayState();
};
