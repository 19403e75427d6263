#include "game/channel/Crash.h"

#include "game/base/NotBuilt.h"

Crash* Crash::getInstance() {
    static Crash crash;
    return &crash;
}

void Crash::setUserIdentifier(std::string_view) { notBuilt("name the player in crash reports"); }
