#pragma once

#include "game/texts/world/Marches.h"
#include "game/world/Kingdoms.h"

#include <string>

struct WorldCityInfo;
class WorldMapView;

// What replies and pushes do for those who look at the world map.

/// A tile that news or orders are about; null while it is not known, as when the map shows another kingdom.
WorldCityInfo* findTileOf(int kingdom, int index);
inline WorldCityInfo* findTileAtHome(int index) { return findTileOf(ownKingdom(), index); }
/// The open map, if it shows the player's own kingdom.
WorldMapView* openMapOfHome();

/// Lets a village of the player's kingdom burn up to a time of the map's clock; 0 puts the fire out.
void burnVillage(int index, double until);

/// Fetches the area that the map shows anew, if it is open.
void refetchMap();
/// Fetches the area around a tile anew, if the map is open.
void refetchMapAround(int index);
/// Notes that the player's city stands on another tile. Those who marched on it are forgotten; attacks on his other places go on.
void moveOwnCity(int index);

/// Tells the alliance's chat of a tile: a text with its column and row, and a link to it.
void announceTile(int index, const std::string& textKey, const std::string& linkKey = Text::tapToSee);
