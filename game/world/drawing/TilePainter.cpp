/*
 * Puts together what the painting of one tile needs, and passes new nodes on to be kept under that
 * tile's index.
 */
#include "game/world/drawing/TilePainter.h"

#include "game/models/State.h"
#include "game/world/WorldMapView.h"

using namespace engine;

TilePainter::TilePainter(WorldMapView& view, const WorldCityInfo& tile)
    : m_view(view),
      m_layers(view.layers()),
      m_items(view.tileItems()),
      m_tile(tile),
      m_index(tile.cityIndex),
      m_at(viewPointOf(tile)),
      m_now(mapTime()) {}

Sprite* TilePainter::addGround(std::string_view frame, Vec2 offset, float scale, Vec2 anchor) {
    // The index serves as tag and as drawing order, so tile 205 covers tile 204.
    return addTagged(m_layers.m_underBaseNode, MapPieces::picture(frame, m_at + offset, scale, anchor), m_index, m_index);
}

Label* TilePainter::addPlate(Node* layer, Label* name, float margin) {
    add(layer, MapPieces::plateBehind(name, margin));
    return add(layer, name, textZ);
}
