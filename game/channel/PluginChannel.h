#pragma once

#include "engine/base/Object.h"

#include <string>

/// The software of the channel that the app was published on.
class PluginChannel : public engine::Object {
public:
    static PluginChannel* getInstance();

    void loadPlugins();
    /// The payment that is under way, by its order; empty for none.
    std::string startToPay();
    /// Asks the channel to end the game.
    void Exit();
    /// The next purchase may begin.
    void resetPayState();
};
