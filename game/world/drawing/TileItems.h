#pragma once

#include "game/world/drawing/BatchTagType.h"
#include "game/world/drawing/ParticleShelf.h"
#include "game/world/map/MapPart.h"

#include <string>

/// The pieces that are drawn for tiles, and the batches of their particles.
class TileItems : public MapPart {
public:
    explicit TileItems(WorldMapView& view);

    /// Draws a piece of a tile. Null for particles, and for a piece that is there already. `place` is for the verified badge and
    /// the name backgrounds.
    engine::Node* addBatchItem(BatchTagType type, int index, engine::Vec2 place = {});
    void delBatchItem(BatchTagType type, int index);

    /// Puts a node into a layer until its tile is wiped.
    template <class Piece>
    Piece* add(int index, engine::Node* layer, Piece* node, int z = 0) {
        layer->addChild(node, z);
        m_tileNodes[index].emplace_back(node);
        return node;
    }
    /// What is drawn for a tile, in the order of drawing.
    std::span<const engine::Ref<engine::Node>> nodesOf(int index) const;
    bool hasNodes(int index) const { return !nodesOf(index).empty(); }
    /// Removes all nodes of a tile.
    void delUnderNode(int index);
    /// Wipes a tile and restores its ground. Only the index and the point of the record count.
    void releaseCity(const WorldCityInfo& tile);
    /// Removes the nodes of all tiles, and the batches of their particles. The dust of marches stays.
    void clear();

    /// Shows an effect until its piece is removed or its tile is wiped. Null when there is none of that name.
    engine::ParticleSystem* addParticle(BatchTagType type, int index, std::string_view name, engine::Vec2 place);
    /// Shows the effects SERIES`first` to SERIES`last` until their piece is removed or their tile is wiped.
    void addParticles(BatchTagType type, int index, std::string_view series, int first, int last, engine::Vec2 place);
    void addParticleToBatch(engine::ParticleSystem* particle, int tag) { m_tileParticles.add(particle, tag); }
    /// Lasts as long as the flag on its tile.
    void addFlagParticleToBatch(engine::ParticleSystem* particle, int index);
    // The dust of marches
    void addWalkParticleToBatch(engine::ParticleSystem* particle, int key) { m_walkParticles.add(particle, key); }
    void removeWalkParticle(int key) { m_walkParticles.remove(key); }

private:
    // How the pieces look (TileItemsPieces.cpp)
    engine::Node* makePiece(BatchTagType type, const WorldCityInfo& tile, engine::Vec2 place);
    void startParticles(BatchTagType type, const WorldCityInfo& tile);
    engine::Node* makeShield(BatchTagType type, const WorldCityInfo& tile);
    engine::Node* makeCrossShield(const WorldCityInfo& tile);
    engine::Node* makeFlag(const WorldCityInfo& tile);

    // Those that nothing in the game shows (TileItemsSpare.cpp)
    engine::Node* makeSparePiece(BatchTagType type, const WorldCityInfo& tile, engine::Vec2 place);
    void startSpareParticles(BatchTagType type, const WorldCityInfo& tile);
    void collapseTrebuchet(const WorldCityInfo& tile);

    std::unordered_map<int, std::vector<engine::Ref<engine::Node>>> m_tileNodes;  // by tile
    ParticleShelf m_tileParticles, m_flagParticles;                               // by the tag of their piece
    ParticleShelf m_walkParticles;
};
