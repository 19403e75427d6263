#pragma once

#include "engine/base/Weak.h"
#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"

/// Particle effects that come and go together. Those that blend alike share a batch.
class ParticleGroup {
public:
    /// Sets where the batches hang. Without a parent nothing shows.
    void setParent(engine::Node* parent) { m_parent = parent; }
    /// Adds an effect; null when it cannot be shown.
    engine::ParticleSystem* add(std::string_view name, engine::Vec2 place);
    /// Adds the effects "NAME_first" up to "NAME_last".
    void addRange(std::string_view name, int first, int last, engine::Vec2 place);
    void addSeries(std::string_view name, int count, engine::Vec2 place) { addRange(name, 1, count, place); }
    void clear();
    bool empty() const { return m_batches.empty(); }

private:
    engine::Weak<engine::Node> m_parent;
    std::vector<CCSafeObject<engine::ParticleBatch>> m_batches;
};
