/*
 * Turns a level into the file name of a picture; levels out of range get one too.
 */
#include "game/common/Castles.h"

#include "game/common/HighestLevels.h"
#include "game/models/State.h"

std::string CCCommonUtils::getCityIconByLevel(int level) {
    // Level 1 takes the first entry, so both bounds keep the index valid.
    bool hasPicture = level >= 1 && level <= highestBuildingLevel() && size_t(level) <= state().cityPics.size();
    return (hasPicture ? state().cityPics[size_t(level) - 1] : "c20") + ".png";
}

std::string CCCommonUtils::getVillageIconByLevel(int level) {
    constexpr int pictures = 4;
    return fmt::format("Village_lv{}.png", std::clamp(level, 1, pictures));
}
