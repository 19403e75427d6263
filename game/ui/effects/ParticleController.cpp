/*
 * Builds particle effects from files that the caller names and hands them back without a parent,
 * so the caller has to add them to a node. Three of the four makers give null until `initParticle`
 * has loaded the shared sheet, so that call comes first; `createFightingParticle` works without
 * it.
 */
#include "game/ui/effects/ParticleController.h"

#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace ParticleController {

namespace {

constexpr auto sheet = "World/Particle.plist";

bool isReady() { return FrameCache::shared().isSheetLoaded(sheet); }

std::string fileOf(std::string_view name) { return fmt::format("particle/{}.plist", name); }

}  // namespace

void initParticle() { FrameCache::shared().addSheet(sheet); }

ParticleSystem* createParticle(std::string_view name, Vec2 position, int maxParticles, Dictionary* overrides) {
    if (!isReady()) return nullptr;
    auto settings = ParticleSettings::load(fileOf(name));
    if (!settings) return nullptr;
    // The overrides are read after this, so their "maxParticles" wins: with 50 here and 80 there
    // the effect gets 80. A value of 0 or less keeps the number from the file.
    if (maxParticles > 0) settings->maxParticles = maxParticles;
    if (overrides) {
        overrides->readIfPresent("maxParticles", settings->maxParticles);
        overrides->readIfPresent("textureFileName", settings->picture);
    }
    auto* particle = ParticleSystem::create(*settings);
    particle->setPosition(position);
    particle->setRemovedWhenDone(true);
    return particle;
}

ParticleSystem* createParticleForLua(std::string_view path) {
    if (!isReady()) return nullptr;
    // The path is used as it stands, without the "particle/" that `fileOf` puts in front.
    auto* particle = ParticleSystem::create(std::string(path) + ".plist");
    expect(particle, "Particles: file not found");
    return particle;
}

ParticleSystem* createFightingParticle(std::string_view name, float duration, Vec2 position, bool autoRemove) {
    auto* particle = ParticleSystem::create(fileOf(name));
    if (!particle) return nullptr;
    particle->settings.duration = duration;
    particle->setPosition(position);
    particle->setRemovedWhenDone(autoRemove);
    return particle;
}

ParticleBatch* createParticleBatch(ParticleSystem* particle) {
    if (!isReady()) return nullptr;
    if (particle && particle->getTexture()) return ParticleBatch::create(particle->getTexture());
    auto* glow = CCLoadSprite::getSF("Effect_0000.png");
    return glow ? ParticleBatch::create(glow->texture) : nullptr;
}

}  // namespace ParticleController
