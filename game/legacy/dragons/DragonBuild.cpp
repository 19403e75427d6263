#include "game/legacy/dragons/DragonBuild.h"

#include "game/buildings/status/CityFire.h"
#include "game/legacy/dragons/DragonBuildListView.h"
#include "game/legacy/dragons/DragonGround.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// The bubble over a dragons' building, which knows only the work on it and a full store.
class DragonBuildState : public BuildingBubble {
public:
    explicit DragonBuildState(int buildKey) : BuildingBubble(dragonGround(), buildKey) {
        if (!setUp(true)) return;
        showBuildingWork();
        start();
    }
};

}  // namespace

DragonBuild::DragonBuild(int keyOrPlace, CCLabelBatchNode* levelLabels) : BuildingNode(dragonGround()) {
    setUp(keyOrPlace, levelLabels);
}

Vec2 DragonBuild::centre() const { return onMap({middle(), std::trunc(getContentSize().height / 2)}); }

/// Ends a building's glitter, which outlasts a tick only while the player's city burns.
void DragonBuild::canShowState() {
    if (!CityFire::isBurning()) m_particles.clear();
}

void DragonBuild::showForgeFire() {
    onHideForgeFirePar();
    m_forgeParticles.addSeries("SmithyFire", 4, {0, -20});
}

BuildingNode::Looks DragonBuild::looks() const {
    bool isNest = m_buildKey == dragonBuildings().getBuildKey(DragonBuilding::Nest, 0);
    return {.scaffolding = {middle(), getContentSize().height / 2}, .ringRise = isNest ? 100.f : 0.f};
}

BuildingBubble* DragonBuild::createBubble() const { return make<DragonBuildState>(m_buildKey); }

void DragonBuild::openBuildList() { openFullView(DragonBuildListView::create(m_buildKey)); }
