#pragma once

#include "engine/base/Object.h"

enum class WorldActivityState : int;

/// Announces the war for the throne, from its first use on.
class TimerController : public engine::Object {
public:
    static TimerController* getInstance();
    TimerController();

    /// Counts down, each second, the last quarter of an hour before the war.
    void checkWarTime();
    /// Announces the war's new state.
    void showSystemNotice(WorldActivityState state);
};

inline TimerController& throneTimer() { return *TimerController::getInstance(); }
