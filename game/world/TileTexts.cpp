#include "game/world/TileTexts.h"

#include "game/base/text/FigureTexts.h"
#include "game/world/WorldController.h"

std::string placeText(int tileIndex, int kingdom) { return placeText(world().getPointIn(kingdom, tileIndex)); }

float kilometresTo(int tileIndex) {
    constexpr float unitsPerKilometre = 100;
    return world().getViewPointOfTile(tileIndex).distance(world().getViewPoint(world().ownCityPoint)) / unitsPerKilometre;
}
