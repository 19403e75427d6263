#pragma once

#include "game/models/AllianceEventInfo.h"

/// Keeper of all that is known of events and activities.
class ActivityController : public engine::Object {
public:
    static ActivityController* getInstance();

    /// Shows what the day offers, after log-in.
    void showEnterView();

    AllianceActivityInfo allianceActivity;  // the siege of monsters
};
