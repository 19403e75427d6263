/*
 * Puts particle effects under a holder node in batches, so that those with the same texture and
 * blending are drawn together. Single effects and numbered series both end in `addToBatch`, which
 * finds or makes the matching batch.
 */
#include "game/ui/animations/BatchedEffects.h"

using namespace engine;

namespace {

// Nothing is remembered between calls: the holder's direct children are searched each time. A null
// result means that no batch could be made, and the effect is then not added.
ParticleBatch* batchFor(Node* holder, ParticleSystem* effect) {
    for (auto& child : holder->getChildren()) {
        auto* batch = dynamic_cast<ParticleBatch*>(child.get());
        if (batch && batch->getTexture() == effect->getTexture() && batch->getBlend() == effect->settings.blend) return batch;
    }
    auto* batch = ParticleController::createParticleBatch(effect);
    if (batch) holder->addChild(batch);
    return batch;
}

}  // namespace

void addToBatch(Node* holder, ParticleSystem* effect) {
    if (auto* batch = batchFor(holder, effect)) batch->addChild(effect);
}

ParticleSystem* addBatchedEffect(Node* holder, std::string_view name, Vec2 place) {
    auto* effect = ParticleController::createParticle(name, place);
    if (effect) addToBatch(holder, effect);
    return effect;
}

void addBatchedEffects(Node* holder, std::string_view name, int count, Vec2 place) {
    for (int number = 1; number <= count; ++number) addBatchedEffect(holder, fmt::format("{}_{}", name, number), place);
}

void addBatchedEffectsAt(Node* holder, std::string_view name, int count, const Node* target) {
    auto [width, height] = target->getContentSize();
    // The middle goes through world coordinates, since target and holder may have different
    // parents.
    addBatchedEffects(holder, name, count, holder->toNode(target->toWorld({width / 2, height / 2})));
}
