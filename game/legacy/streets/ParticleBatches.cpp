/*
 * Sorts particles into batches by blend and texture, and remembers these batches so that clear can
 * take them off the layer again.
 */
#include "game/legacy/streets/ParticleBatches.h"

#include "game/ui/effects/ParticleController.h"

using namespace engine;

void ParticleBatches::add(std::string_view name, Vec2 place) {
    auto* particle = m_layer ? ParticleController::createParticle(name, place) : nullptr;
    if (!particle) return;
    for (auto& batch : m_batches) {
        // A batch draws with one texture and one blend, so both have to match; otherwise the
        // particle gets a new batch.
        bool fits = batch->getBlend() == particle->settings.blend && batch->getTexture() == particle->getTexture();
        if (fits) return batch->addChild(particle);
    }
    auto* batch = ParticleController::createParticleBatch(particle);
    batch->addChild(particle);
    m_layer->addChild(batch);
    m_batches.emplace_back(batch);
}

void ParticleBatches::add(std::string_view name, int first, int last, Vec2 place) {
    for (int number = first; number <= last; ++number) add(fmt::format("{}_{}", name, number), place);
}

void ParticleBatches::clear() {
    // The list is emptied first, so m_batches holds nothing while the batches leave their parent.
    for (auto& batch : std::exchange(m_batches, {})) batch->removeFromParent();
}
