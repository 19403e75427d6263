#include "game/channel/AdTracking.h"

#include "game/base/NotBuilt.h"

AdTracking* AdTracking::getInstance() {
    static AdTracking tracking;
    return &tracking;
}

void AdTracking::onRegister(std::string_view) { notBuilt("tell advertisers of a new player"); }
void AdTracking::onLevelUp(const std::map<std::string, std::string>&) { notBuilt("tell advertisers of a new level"); }
