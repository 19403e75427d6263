#pragma once

#include "game/legacy/streets/MapDecor.h"

/// The scaffolding around a building that is being worked on.
class BuildCCB : public MapDecor {
public:
    enum Extent : int { Small = 0, Large = 1 };

    static BuildCCB* create(Extent extent) { return engine::make<BuildCCB>(extent); }
    explicit BuildCCB(Extent extent) { loadPictures(extent == Large ? "CityBuild_L" : "CityBuild_S"); }

    void setNamePos(int x, int y, engine::Node* layer, engine::Node* batch, int z);

    // Nothing in the game calls these.
    /// Chips and sparks fly where the workers are.
    void onShowParticle();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    std::vector<engine::Vec2> m_lumberPlaces, m_miningPlaces;
};
