/*
 * Makes a medal's glow by giving each of its particle effects a start and an end colour.
 */
#include "game/quests/honours/MedalGlow.h"

#include "game/quests/AchievementController.h"
#include "game/ui/effects/ParticleController.h"

namespace {

engine::Color4 colourAt(const float* parts) {
    // Turns a share from 0 to 1 into a byte, rounded: 0.5 becomes 128.
    auto byte = [=](int index) { return uint8_t(std::lround(parts[index] * 255)); };
    return {byte(0), byte(1), byte(2), byte(3)};
}

}  // namespace

void addMedalParticle(engine::Node* holder, const std::string& medalId, float scale, engine::Vec2 place) {
    for (auto& [number, colours] : achievements().getMedalIconColor(medalId)) {
        auto* glow = ParticleController::createParticle(fmt::format("Achievement_{}", number), place);
        if (!glow) continue;
        // The first four numbers are the start colour, the next four the end colour, so eight are
        // needed.
        glow->settings.startColor.middle = colourAt(&colours[0]);
        glow->settings.endColor.middle = colourAt(&colours[4]);
        glow->setScale(scale);
        holder->addChild(glow);
    }
}
