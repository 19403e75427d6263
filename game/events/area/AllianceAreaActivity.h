#pragma once

#include "game/events/area/AreaEventView.h"

/// The alliances' war for ground.
class AllianceAreaActivity : public AreaEventView {
public:
    static AllianceAreaActivity* create() { return engine::makeInitialised<AllianceAreaActivity>(); }
    bool init();
};
