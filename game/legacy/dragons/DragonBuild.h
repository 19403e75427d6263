#pragma once

#include "game/legacy/buildings/BuildingNode.h"
#include "game/ui/text/CCLabelBatch.h"

/// A tile or a building of the dragon village. All types behave alike.
class DragonBuild : public BuildingNode {
public:
    static DragonBuild* create(int keyOrPlace, CCLabelBatchNode* levelLabels) {
        return engine::make<DragonBuild>(keyOrPlace, levelLabels);
    }
    DragonBuild(int keyOrPlace, CCLabelBatchNode* levelLabels);

    /// The middle of the building, on the map.
    engine::Vec2 centre() const;

    void canShowState() override;
    void onHideForgeFirePar() { m_forgeParticles.clear(); }

    // Nothing in the game calls these.
    void showForgeFire();

private:
    Looks looks() const override;
    BuildingBubble* createBubble() const override;
    void openBuildList() override;
    std::string highestLevelText() const override { return "MAX"; }
    void onPlaced(int) override { m_forgeParticles.setParent(m_particleNode); }
    void onDeleted() override { onHideForgeFirePar(); }

    ParticleGroup m_forgeParticles;
};
