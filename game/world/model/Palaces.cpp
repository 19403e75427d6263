/*
 * Reads palaces from the data table by number, and matches the player's appointment times to
 * buildings on the map.
 */
#include "game/world/model/Palaces.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/model/WorldGeometry.h"

engine::Dictionary* palaceRow(int number) {
    constexpr int rowBeforeFirst = 90000;
    // Palace 1 has row 90001.
    return rowFor(rowBeforeFirst + number);
}

int tileOfPalace(int number) { return palaceRow(number)->integer("index"); }

std::string nameOfPalace(int number) { return textFor(palaceRow(number)->text("name")); }

std::string nameOfPalaceAt(int tile) { return textFor(state().getZodiacSprByPos(tile, "name")); }

double appointmentEndOf(const WorldCityInfo& building) {
    if (!WorldGeometry::isInSelfServer(building.serverId)) return 0;
    // Buildings other than palaces share this one time.
    if (building.cityType != WorldCityType::ZodiacBuilding) return player().relinquishEndTime;
    // The times are kept by palace number, so the tile of each is compared with the building's
    // main tile.
    for (auto [number, endTime] : player().palaceTimes)
        if (tileOfPalace(number) == building.getMainIndex()) return endTime;
    return 0;
}
