/*
 * Plays a resource's harvest particles, with its layout's animation if there is one, and then
 * removes itself.
 */
#include "game/legacy/HarvestSkillAni.h"

#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

HarvestSkillAni::HarvestSkillAni(int resource) {
    static constexpr const char* layouts[] = {"HarvestWood", "HarvestStone", "HarvestIron", "HarvestFood"};
    // Wood to Food index the table directly, so its order must follow the enum. Gold has no layout
    // and plays the particles alone.
    bool hasLayout = resource >= Resource::Wood && resource <= Resource::Food;
    if (hasLayout) CCBLoadFile(layouts[resource], this, this);
    // Buildings that are harvested together do not all burst at once.
    if (hasLayout || resource == Resource::Gold) scheduleOnce(&HarvestSkillAni::play, float(state().getRand(0, 2)));
}

void HarvestSkillAni::play(float) {
    constexpr float withoutLayout = 2;
    addParticles(this, "Harvest", 10);
    auto* animation = getAnimationManager();
    // With no animation there is no completion to wait for, so a timer ends it.
    if (!animation) return scheduleOnce(&HarvestSkillAni::leaveLater, withoutLayout);
    animation->setCompletion(this, &HarvestSkillAni::leave);
    animation->play("Harvest");
}
