#pragma once

#include <map>
#include <vector>

/// The types of buildings that the player's rooms can hold and that wait for a level of his castle alone, by that level.
std::map<int, std::vector<int>> buildingsByOpeningLevel();
