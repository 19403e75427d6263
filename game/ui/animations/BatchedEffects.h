#pragma once

#include "game/ui/effects/ParticleController.h"

// Particle effects that are drawn together: a holder has one batch for each picture and way of blending.

void addToBatch(engine::Node* holder, engine::ParticleSystem* effect);
/// Returns the new effect; null where effects are not shown.
engine::ParticleSystem* addBatchedEffect(engine::Node* holder, std::string_view name, engine::Vec2 place = {});
/// Adds the effects "NAME_1", "NAME_2" and so on.
void addBatchedEffects(engine::Node* holder, std::string_view name, int count, engine::Vec2 place = {});
/// Adds the effects "NAME_1", "NAME_2" and so on, in the middle of another node.
void addBatchedEffectsAt(engine::Node* holder, std::string_view name, int count, const engine::Node* target);
