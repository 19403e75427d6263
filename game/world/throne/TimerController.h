#pragma once

#include "engine/base/Object.h"

enum class WorldActivityState : int;

/// Announces the war for the throne, from its first use on.
class TimerController : public engine::Object {
public:
    static TimerController* getInstance();
    TimerController();

    /// Shows a count-down now and then in the last quarter of an hour before the war. Called each second.
    void checkWarTime();
    /// Announces that the war has begun. Other states pass in silence.
    void showSystemNotice(WorldActivityState state);
};

inline TimerController& throneTimer() { return *TimerController::getInstance(); }
