#pragma once

#include "engine/base/Object.h"

/// Counts down to the events of the world map, from its first use on.
class TimerController : public engine::Object {
public:
    static TimerController* getInstance();
};
