#pragma once

class WorldMapView;

/// Does what other screens have left for the moment when the map has its tiles; see `WorldErrands`.
void runFetchErrands(WorldMapView& view);
/// Lets a mark jump over a tile that a search has found. False while the tile is not known.
bool markSearchTarget(WorldMapView& view, int index);
