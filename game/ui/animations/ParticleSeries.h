#pragma once

#include "game/ui/effects/ParticleController.h"

#include <string>
#include <string_view>

/// Adds the effects "NAME_1", "NAME_2" and on that together are one.
inline void addParticles(engine::Node* node, std::string_view name, int count, float scale = 1) {
    for (int number = 1; number <= count; ++number) {
        auto* particles = ParticleController::createParticle(fmt::format("{}_{}", name, number));
        if (!particles) continue;
        particles->setScale(scale);
        node->addChild(particles);
    }
}

/// Particle effects at a node's origin, in place of all that it held.
inline void showSparks(engine::Node* holder, std::initializer_list<const char*> effects) {
    holder->removeAllChildren();
    for (auto* name : effects)
        if (auto* effect = ParticleController::createParticle(name)) holder->addChild(effect);
}
