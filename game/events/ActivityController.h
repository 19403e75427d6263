#pragma once

#include "game/models/ActivityInfo.h"
#include "game/models/AllianceEventInfo.h"

/// Keeper of all that is known of events and activities.
class ActivityController : public engine::Object {
public:
    static ActivityController* getInstance();

    AllianceActivityInfo allianceActivity;  // the siege of monsters
    CCSafeObject<engine::Array> activityList = engine::Array::create();  // of ActivityEventObj: all events that the player can see
    ActivityEventInfo monsterAreaEvent;  // monsters on the ground of the alliance
};
