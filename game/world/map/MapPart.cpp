/*
 * Ties a part to its view and that view's layers, which must therefore exist before a part is
 * made.
 */
#include "game/world/map/MapPart.h"

#include "game/world/WorldMapView.h"

MapPart::MapPart(WorldMapView& view) : m_view(view), m_layers(view.layers()) {}
