#pragma once

#include <string>

/// What stands on the world map for a city or a village of a level.
namespace CCCommonUtils {

std::string getCityIconByLevel(int level);
std::string getVillageIconByLevel(int level);

}  // namespace CCCommonUtils
