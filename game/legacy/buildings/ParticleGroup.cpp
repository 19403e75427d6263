/*
 * Collects effects so that one clear() takes them all away. add() makes the effect first, because
 * its blend decides which batch under the parent it joins.
 */
#include "game/legacy/buildings/ParticleGroup.h"

#include "game/ui/effects/ParticleController.h"

using namespace engine;

ParticleSystem* ParticleGroup::add(std::string_view name, Vec2 place) {
    auto* particles = m_parent ? ParticleController::createParticle(name, place) : nullptr;
    if (!particles) return nullptr;
    auto fitting = std::ranges::find_if(m_batches, [&](auto& batch) { return batch->getBlend() == particles->settings.blend; });
    ParticleBatch* batch = fitting == m_batches.end() ? nullptr : fitting->get();
    if (!batch) {
        batch = ParticleController::createParticleBatch();
        if (!batch) return nullptr;
        m_parent->addChild(batch);
        m_batches.emplace_back(batch);
    }
    batch->addChild(particles, 0, -1);
    return particles;
}

void ParticleGroup::addRange(std::string_view name, int first, int last, Vec2 place) {
    // Both ends count: "spark" from 2 to 4 adds spark_2, spark_3 and spark_4.
    for (int number = first; number <= last; ++number) add(fmt::format("{}_{}", name, number), place);
}

void ParticleGroup::clear() {
    // The list is emptied first, so the group is already empty() while the batches leave the
    // parent.
    for (auto& batch : std::exchange(m_batches, {})) batch->removeFromParent();
}
