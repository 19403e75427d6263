#pragma once

#include "engine/scene/Node.h"
#include "game/ui/effects/ParticleController.h"

/// Particle effects at a node's origin, in place of all that it held.
inline void showSparks(engine::Node* holder, std::initializer_list<const char*> effects) {
    holder->removeAllChildren();
    for (auto* name : effects)
        if (auto* effect = ParticleController::createParticle(name)) holder->addChild(effect);
}
