#pragma once

#include "engine/base/Object.h"

enum class WorldActivityState : int;

/// Announces the war for the throne, from its first use on.
class TimerController : public engine::Object {
public:
    static TimerController* getInstance();
    TimerController();

    /// Each second: counts down the last quarter of an hour.
    void checkWarTime();
    /// The war has come into a new state.
    void showSystemNotice(WorldActivityState state);
};

inline TimerController& throneTimer() { return *TimerController::getInstance(); }
