#pragma once

#include "game/base/News.h"

/// Turns the city on the screen to a building. The castle also opens its buttons, if asked to; the old city points at it.
void focusBuilding(int buildingKey, bool open = true);
/// Leads from any scene to a building of the city; all views close.
void visitBuilding(int buildingKey);
/// Opens the material workshop, where `news` tells what is needed. Who can't go there now reads where materials come from.
void seekInWorkshop(NewsName news, engine::Object* need);

// Nothing in the game calls these.
/// Turns the old city to the building whose work ends first. The castle stays as it is.
void onGoToBuilding();
