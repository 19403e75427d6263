#pragma once

#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"

/// Draws one tile. The painters of the different kinds of tiles are made of this, and live for one drawing.
class TilePainter {
public:
    TilePainter(WorldMapView& view, const WorldCityInfo& tile);

protected:
    /// Puts a node into a layer until the tile is wiped.
    template <class Piece>
    Piece* add(engine::Node* layer, Piece* node, int z = 0) {
        return m_items.add(m_index, layer, node, z);
    }
    template <class Piece>
    Piece* addTagged(engine::Node* layer, Piece* node, int tag, int z = 0) {
        node->setTag(tag);
        return add(layer, node, z);
    }
    engine::Node* addItem(BatchTagType type) { return m_items.addBatchItem(type, m_index); }
    /// Adds the picture that stands for the tile. Those of nearer tiles cover it.
    engine::Sprite* addGround(std::string_view frame, engine::Vec2 offset = {}, float scale = 1,
                              engine::Vec2 anchor = MapPieces::middle);
    /// Adds a name on a dark strip. All strips of a layer lie below all its names, so that each kind is drawn in one call.
    engine::Label* addPlate(engine::Node* layer, engine::Label* name, float margin = 30);
    bool isMainTile() const { return m_tile.getMainIndex() == m_index; }

    static constexpr int textZ = 1;

    WorldMapView& m_view;
    MapLayers& m_layers;
    TileItems& m_items;
    const WorldCityInfo& m_tile;
    const int m_index;
    const engine::Vec2 m_at;  // the tile's middle
    const double m_now;
};

/// Paints a fortress, banner, tower, super mine or warehouse.
void paintAllianceBuilding(WorldMapView& view, const WorldCityInfo& tile);
/// Paints the throne or a palace of the zodiac, with the state of the war for it.
void paintWarBuilding(WorldMapView& view, const WorldCityInfo& tile);
/// Paints a player's city or a village.
void paintSettlement(WorldMapView& view, const WorldCityInfo& tile);
