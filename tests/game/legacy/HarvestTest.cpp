/*
 * Creates harvest animations for five resource numbers, once the common pictures and the particles
 * are loaded, and expects none to have a parent after 3.9 seconds.
 */
#include "game/legacy/HarvestSkillAni.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "tests/game/ui/OwnScene.h"

using namespace engine;

namespace {

using HarvestTest = OwnScene;

TEST_F(HarvestTest, ABurstLeavesWhenItIsOver) {
    CCLoadSprite::loadCommonResource();
    ParticleController::initParticle();
    // Holding a reference keeps a burst alive after it has left the tree, so its parent can still
    // be asked for.
    std::vector<Ref<Node>> bursts;
    for (int resource : {0, 1, 2, 3, 5}) bursts.emplace_back(shown(HarvestSkillAni::create(resource)));
    pass(3.9f);
    for (auto& burst : bursts) EXPECT_FALSE(burst->getParent());
}

}  // namespace
