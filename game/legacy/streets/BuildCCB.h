// Nothing in the game leads here.
#pragma once

#include "game/legacy/streets/MapDecor.h"

/// The scaffolding around a building that is being worked on.
class BuildCCB : public MapDecor {
public:
    enum : int { Small = 0, Large = 1 };

    static BuildCCB* create(int size) { return engine::make<BuildCCB>(size); }
    explicit BuildCCB(int size) { loadPictures(size == Large ? "CityBuild_L" : "CityBuild_S"); }

    void setNamePos(int x, int y, engine::Node* layer, engine::Node* batch, int z);

    // Nothing in the game calls these.
    /// Chips and sparks fly where the workers are.
    void onShowParticle();

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    std::vector<engine::Vec2> m_lumberPlaces, m_miningPlaces;
};
