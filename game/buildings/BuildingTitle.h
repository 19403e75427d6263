#pragma once

#include <string>

namespace engine {
class Node;
}

/// A building's level, marked when there is none above it.
std::string textOfBuildingLevel(int level);
/// What a building's screen is called: its name and level. Empty for a key without a building.
std::string titleOfBuilding(int buildingKey);
/// Has the HUD call a full view so for as long as it is shown, also when the building has grown.
void setTitleOfBuilding(engine::Node* view, int buildingKey);
