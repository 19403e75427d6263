#pragma once

/// Turns the city on the screen to a building. The castle also opens its buttons, if asked to; the old city points at it.
void focusBuilding(int buildingKey, bool open = true);
/// Turns the city on the screen to the material workshop, and opens that.
void visitWorkshop(int buildingKey);
