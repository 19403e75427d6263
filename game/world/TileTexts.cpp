#include "game/world/TileTexts.h"

#include "game/base/text/FigureTexts.h"
#include "game/world/WorldController.h"

std::string placeText(int tileIndex) { return placeText(world().getPointByIndex(tileIndex)); }
