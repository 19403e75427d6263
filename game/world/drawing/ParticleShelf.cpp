/*
 * Keeps particle effects by key and draws those with the same texture and blend through a shared
 * batch. An effect counts as ended once it has no parent, and ended ones are swept out when
 * something is added under their key. Removing a key leaves its batches in place for later
 * effects; only `clear` takes them down.
 */
#include "game/world/drawing/ParticleShelf.h"

#include "game/base/Lists.h"
#include "game/ui/effects/ParticleController.h"

using namespace engine;

void ParticleShelf::add(ParticleSystem* particle, int key) {
    auto* batch = particle ? batchFor(particle) : nullptr;
    if (!batch) return;
    forgetEnded(key);
    batch->addChild(particle, 0, key);
    m_effects[key].emplace_back(particle);
}

std::span<const Ref<ParticleSystem>> ParticleShelf::find(int key) const {
    auto* effects = findIn(m_effects, key);
    return effects ? std::span(*effects) : std::span<const Ref<ParticleSystem>>();
}

void ParticleShelf::remove(int key) {
    // `find` returns a view into the stored list, so the entry may be erased only after the loop.
    for (auto& particle : find(key)) particle->removeFromParent();
    m_effects.erase(key);
}

void ParticleShelf::forgetEnded(int key) {
    auto* effects = findIn(m_effects, key);
    if (!effects) return;
    std::erase_if(*effects, [](auto& particle) { return !particle->getParent(); });
    if (effects->empty()) m_effects.erase(key);
}

void ParticleShelf::clear() {
    for (auto& batch : std::exchange(m_batches, {})) batch->removeFromParent();
    m_effects.clear();
}

ParticleBatch* ParticleShelf::batchFor(ParticleSystem* particle) {
    for (auto& batch : m_batches)
        if (batch->getTexture() == particle->getTexture() && batch->getBlend() == particle->settings.blend) return batch.get();
    auto* batch = particle->getTexture() ? ParticleController::createParticleBatch(particle) : nullptr;
    if (!batch) return nullptr;
    // With a shared counter each new batch gets the next z and lies above the earlier ones;
    // without one it gets 0.
    m_holder->addChild(batch, m_nextZ ? (*m_nextZ)++ : 0);
    m_batches.emplace_back(batch);
    return batch;
}
