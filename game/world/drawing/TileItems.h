#pragma once

#include "engine/draw/Particles.h"
#include "game/base/NotBuilt.h"
#include "game/world/drawing/BatchTagType.h"
#include "game/world/map/MapPart.h"

/// The pieces that are drawn for tiles, and the batches of their particles.
class TileItems : public MapPart {
public:
    using MapPart::MapPart;

    /// Null for particles, and for a piece that is there already.
    engine::Node* addBatchItem(BatchTagType type, int index) { return notBuilt("draw a piece of a tile"); }
    void delBatchItem(BatchTagType type, int index) { notBuilt("remove a piece of a tile"); }
    /// Whether anything is drawn for a tile.
    bool hasNodes(int index) const { return notBuilt("know what is drawn for a tile"); }
    /// Wipes a tile and restores its ground. Only the index and the point of the record count.
    void releaseCity(const WorldCityInfo& tile) { notBuilt("wipe a tile"); }
    /// Removes the nodes and the general and flag particles of all tiles, with their batches. The layers are emptied after this.
    void clear() { notBuilt("wipe all tiles"); }

    void addParticleToBatch(engine::ParticleSystem* particle, int tag) { notBuilt("show particles on a tile"); }
};
