#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"

/// The effects that somebody has put on a layer, in as few batches as their looks allow.
class ParticleBatches {
public:
    void setLayer(engine::Node* layer) { m_layer = layer; }

    /// Nothing happens without a layer.
    void add(std::string_view name, engine::Vec2 place);
    /// The effects "NAME_first" to "NAME_last".
    void add(std::string_view name, int first, int last, engine::Vec2 place);
    void clear();

private:
    engine::Weak<engine::Node> m_layer;
    std::vector<CCSafeObject<engine::ParticleBatch>> m_batches;
};
