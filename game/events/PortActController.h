#pragma once

#include "engine/base/Object.h"

/// The rewards that the port hands out: for time spent in the game, for each day, for new players.
class PortActController : public engine::Object {
public:
    static PortActController* getInstance();

    /// Whether the timed reward can be collected.
    bool isCanRwd() const;
};
