#pragma once

#include <string>

/// A building's level, marked when there is none above it.
std::string textOfBuildingLevel(int level);
/// What a building's screen is called: its name and level. Empty for a key without a building.
std::string titleOfBuilding(int buildingKey);
