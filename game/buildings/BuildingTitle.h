#pragma once

#include <string>

/// What the HUD calls a building's screen: its name and level, and whether that is the highest.
std::string titleOfBuilding(int buildingKey);
