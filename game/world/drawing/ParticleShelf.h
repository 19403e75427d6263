#pragma once

#include "engine/draw/Particles.h"

#include <span>
#include <unordered_map>
#include <vector>

/// Keeps particle effects under keys, in as few batches as their pictures and blends allow.
class ParticleShelf {
public:
    using Effects = std::vector<engine::Ref<engine::ParticleSystem>>;

    /// The batches become children of `holder`; each takes the next z-order from `nextZ`, where there is one.
    explicit ParticleShelf(engine::Node* holder, int* nextZ = nullptr) : m_holder(holder), m_nextZ(nextZ) {}

    /// Adds an effect, which takes the key as its tag. Null adds nothing.
    void add(engine::ParticleSystem* particle, int key);
    std::span<const engine::Ref<engine::ParticleSystem>> find(int key) const;
    void remove(int key);
    /// Lets go of the effects under a key that have left their batch.
    void forgetEnded(int key);
    /// Removes all effects, and their batches.
    void clear();

private:
    engine::ParticleBatch* batchFor(engine::ParticleSystem* particle);

    engine::Node* m_holder;
    int* m_nextZ;
    std::vector<engine::Ref<engine::ParticleBatch>> m_batches;
    std::unordered_map<int, Effects> m_effects;
};
