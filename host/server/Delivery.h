#pragma once

#include "engine/base/Values.h"

/// Hands a reply or a push to the game as the Java socket client does: value by value through the exported functions.
void deliver(const std::string& name, engine::Dictionary* params);

/// While one lives, the game gets the same messages in one piece. The log-in data would else take much of each test's time.
struct DeliveryShortcut {
    DeliveryShortcut();
    ~DeliveryShortcut();
    DeliveryShortcut(const DeliveryShortcut&) = delete;
};

/// While one lives, the server sends its large numbers as doubles, which Java turns into texts such as "1.7E12".
struct LargeNumbersAsDoubles {
    LargeNumbersAsDoubles();
    ~LargeNumbersAsDoubles();
    LargeNumbersAsDoubles(const LargeNumbersAsDoubles&) = delete;
};
