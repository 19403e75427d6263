#pragma once

#include "engine/base/Values.h"
#include "engine/draw/Particles.h"

#include <string_view>

/// Makes particle effects by name: sparks, glows, fires, weather. Most take their picture from a sheet they share.
namespace ParticleController {

/// Loads the sheet that most effects share. Until then those are null: nothing shows.
void initParticle();

/// An effect that leaves when it is over. With `maxParticles` it is denser or thinner than its file says; `overrides` may name
/// another "maxParticles" and "textureFileName" too.
engine::ParticleSystem* createParticle(std::string_view name, engine::Vec2 position = {}, int maxParticles = 0,
                                       engine::Dictionary* overrides = nullptr);
/// Makes an effect for scripts, which give the path without its ending.
engine::ParticleSystem* createParticleForLua(std::string_view path);
/// An effect with a picture of its own, such as "rain" or "explode".
engine::ParticleSystem* createFightingParticle(std::string_view name, float duration, engine::Vec2 position, bool autoRemove);
/// Draws many effects of one picture together: that of the given effect, or the glow that most are made of.
engine::ParticleBatch* createParticleBatch(engine::ParticleSystem* particle = nullptr);

}  // namespace ParticleController
