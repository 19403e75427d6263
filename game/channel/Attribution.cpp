#include "game/channel/Attribution.h"

#include "game/base/NotBuilt.h"

void Attribution::start(std::string_view) { notBuilt("tell the attribution service of the game's start"); }
void Attribution::onPause() { notBuilt("tell the attribution service of a pause"); }
void Attribution::onResume() { notBuilt("tell the attribution service of a pause's end"); }
void Attribution::track(std::string_view) { notBuilt("tell the attribution service of an event"); }
void Attribution::trackRevenue(std::string_view, double, std::string_view) { notBuilt("tell the attribution service of a purchase"); }
