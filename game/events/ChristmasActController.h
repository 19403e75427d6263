#pragma once

#include "engine/base/Object.h"

/// The gifts of the winter holidays: a stocking, a calendar of fourteen days, a snowball fight.
class ChristmasActController : public engine::Object {
public:
    static ChristmasActController* getInstance();

    int lastSeenDay = 0;      // of the month, in the city
    bool dayChanged = false;  // since the calendar's data came
};
