#pragma once

#include "engine/base/Object.h"

/// Tells the channel's statistics how the game is played.
class Analytics : public engine::Object {
public:
    static Analytics* getInstance();

    void startSession();
    void stopSession();
    void setAccount();
};
