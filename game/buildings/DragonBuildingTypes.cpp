/*
 * Finds the building types of a place: the first record with that position counts, and none gives
 * an empty string.
 */
#include "game/buildings/DragonBuildingTypes.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"

std::string DragonBuilding::typesAt(int pos) {
    for (auto* place : recordsOf(groupFor("dragon_postition")))
        if (place->integer("position") == pos) return place->text("building");
    return {};
}
