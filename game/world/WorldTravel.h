#pragma once

#include "game/world/model/WorldGeometry.h"

/// Leads from another scene to the world map, or from one of its maps to another. Without a tile it shows the player's city.
void openWorld(int index = -1, int mapType = MapType::Default);
/// Leads from any scene to the map of the player's own kingdom; all views close. Where that is shown already, it stays as it is.
void showOwnMap();
/// Opens the map on which a kingdom lies, at a tile of it; -1 for the place of the player's city.
void openWorldIn(int kingdom, int index);

// From any scene to a tile of the world map; all views close.

void goToWorldTile(int index, int kingdom = ownKingdom());
/// Leads to a tile on an errand of the player's: it does not count as his first visit to the map, on which he is greeted.
void enterWorldAt(int index);
/// Leads to a tile, whose menu opens once the map has fetched it.
void openWorldTile(int index, int kingdom = ownKingdom());
/// Opens the menu of a tile in the player's own kingdom. While he fights in another one he reads instead that it lies at home.
void openWorldTileAtHome(int index);
