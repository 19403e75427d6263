#pragma once

#include "engine/base/Object.h"

/// Looks after the app as a whole: its clock ticks, waiting overlays, coming back from the background, and its end.
class GameController : public engine::Object {
public:
    static GameController* getInstance();

    void quitGame();
};
