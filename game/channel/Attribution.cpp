#include "game/channel/Attribution.h"

#include "game/app/NotBuilt.h"

void Attribution::start(std::string_view) { notBuilt("tell the attribution service of the game's start"); }
void Attribution::onPause() { notBuilt("tell the attribution service of a pause"); }
void Attribution::onResume() { notBuilt("tell the attribution service of a pause's end"); }
