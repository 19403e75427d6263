#pragma once

#include "game/events/area/AreaEventView.h"

/// The siege of monsters on the ground of the alliance.
class AllianceMonsterAreaActivity : public AreaEventView {
public:
    static AllianceMonsterAreaActivity* create() { return engine::makeInitialised<AllianceMonsterAreaActivity>(); }
    bool init();
};
