#pragma once

#include "engine/base/Values.h"

/// The gifts of the winter holidays: a stocking, a calendar of fourteen days, a snowball fight.
class ChristmasActController : public engine::Object {
public:
    static ChristmasActController* getInstance();

    void pushSocksMsg(const engine::Dictionary* news);

    int lastSeenDay = 0;      // of the month, in the city
    bool dayChanged = false;  // since the calendar's data came
};
