/*
 * Sends bursts of particle comets from a point towards the HUD and posts the news that goes with
 * them. sendFrom picks the gain from the building's level, send splits it into power and
 * experience, and sendComet flies one kind.
 */
#include "game/legacy/GainComets.h"

#include "engine/draw/Particles.h"
#include "game/base/News.h"
#include "game/base/WindowSize.h"
#include "game/hud/News.h"
#include "game/models/city/BuildingInfo.h"
#include "game/troops/News.h"
#include "game/ui/effects/ParticleController.h"

using namespace engine;
using namespace engine::actions;

static void sendComet(Node& holder, Vec2 from, bool isPower) {
    static const std::pair<Color4, Color4> powerColours[] = {
        {{255, 196, 0, 255}, {0, 0, 0, 0}}, {{255, 140, 0, 255}, {255, 245, 128, 0}}, {{255, 230, 0, 255}, {0, 0, 0, 0}}};
    Size window = windowSize();
    Vec2 target{isPower ? window.width / 2 : 80, window.height - 80};
    for (int i = 0; i < 3; ++i) {
        auto* particle = ParticleController::createParticle(fmt::format("Collection_expF_{}", i + 1), from);
        if (!particle) continue;
        auto& look = particle->settings;
        look.positionType = i == 1 ? ParticleSettings::PositionType::Free : ParticleSettings::PositionType::Relative;
        if (isPower) std::tie(look.startColor.middle, look.endColor.middle) = powerColours[i];
        particle->runAction(exponentialOut(moveTo(1, target)));
        // The eased move has covered about 97% of its way after 0.5 seconds, so the comets fade as
        // they arrive and are gone at 0.7, before the move's full second is up.
        particle->runAction(sequence({delay(0.5f), fadeOut(0.2f), removeSelf()}));
        holder.addChild(particle);
    }
    // Run by the holder, so the news comes once for the three comets, just as they begin to fade.
    holder.runAction(sequence({delay(0.5f), call([=] { post(isPower ? News::powerFlies : News::experienceFlies); })}));
}

static GainComets::Gain gainOfLevel(const FunBuildInfo& building) {
    using namespace GainComets;
    bool hasPower = building.powerByLevel.contains(building.level) && building.powerByLevel.at(building.level) > 0;
    // Power 50 with experience 0 gives Power, 0 with 20 gives Experience; equal answers give
    // PowerAndExperience.
    return hasPower == (building.lastExp > 0) ? PowerAndExperience : hasPower ? Power : Experience;
}

void GainComets::send(Node& holder, Vec2 from, Gain gain) {
    if (gain != Experience) sendComet(holder, from, true);
    if (gain != Power) sendComet(holder, from, false);
}

void GainComets::sendFrom(Node& holder, Vec2 from, const FunBuildInfo& building, Occasion occasion) {
    if (occasion == MorePower) return send(holder, from, Power);
    post(News::powerGained);  // the HUD counts up to it
    send(holder, from, gainOfLevel(building));
}
