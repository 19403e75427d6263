#pragma once

#include "game/ui/effects/ParticleController.h"

#include <string>
#include <string_view>

/// Adds particle effects by their names.
inline void addEffects(engine::Node* node, std::initializer_list<const char*> names, engine::Vec2 place = {}) {
    for (auto* name : names)
        if (auto* effect = ParticleController::createParticle(name, place)) node->addChild(effect);
}

/// Adds the effects "NAME_1", "NAME_2" and so on, which together are one.
inline void addParticles(engine::Node* node, std::string_view name, int count, engine::Vec2 place = {}, float scale = 1) {
    for (int number = 1; number <= count; ++number) {
        auto* particles = ParticleController::createParticle(fmt::format("{}_{}", name, number), place);
        if (!particles) continue;
        particles->setScale(scale);
        node->addChild(particles);
    }
}

/// Shows particle effects at a node's origin, in place of all that it held.
inline void showSparks(engine::Node* holder, std::initializer_list<const char*> effects) {
    holder->removeAllChildren();
    addEffects(holder, effects);
}
