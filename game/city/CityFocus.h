#pragma once

/// Turns the city on the screen to a building. The castle also opens its buttons, if asked to; the old city points at it.
void focusBuilding(int buildingKey, bool open = true);
/// Turns the city on the screen to the material workshop, and opens that.
void visitWorkshop(int buildingKey);
/// Turns the old city to the building whose work ends first. The castle stays as it is.
void onGoToBuilding();
/// The type of building that the old city points at when it is next entered; 0 for none.
int& buildingTypeToVisit();
