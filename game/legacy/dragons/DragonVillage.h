#pragma once

#include "engine/layout/Layout.h"
#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/Places.h"
#include "game/legacy/dragons/DragonBuild.h"
#include "game/legacy/MapEffects.h"

/// What the camera of the `DragonScene` moves: its places, each with a tile or a building, which follow the controller's news.
class DragonVillage : public engine::Layer, public engine::LayoutOwner {
public:
    static constexpr float width = 3565, height = 2040;

    DragonVillage();

    /// Fills all places anew.
    void onUpdateInfo();
    void clearAll();

    // Null where there is none
    DragonBuild* at(int place) const;
    /// The building with a key, or on a place.
    DragonBuild* find(int keyOrPlace) const;
    DragonBuild* highestOf(int type) const;

    // Where taps go; see `Places`
    int placeUnder(engine::Touch* touch) const;

    // Nothing in the game calls these.
    int findCanBuildTile(int place) const;
    void playWatchGlow();
    /// Throws something out of a building.
    void flyOutPut(int buildKey, MapEffects::Piece piece, int direction);
    /// Shows an effect on the map, in a batch with those that blend alike.
    void addParticleToBatch(std::string_view name, engine::Vec2 place) { m_particles.add(name, place); }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void followBuildings();
    Places places() const;
    /// Shows a building or a tile instead of what stood on its place.
    DragonBuild* show(int keyOrPlace);
    void clear(int place);
    void onGetBuildInitEnd(int key);
    void onUpgradeNewBuild(int key);

    std::array<CCSafeObject<engine::Node>, placeCount> m_places;
    CCSafeObject<engine::Node> m_batch, m_effectLayer = engine::Node::create(), m_stateLayer = engine::Node::create();
    CCSafeObject<CCLabelBatchNode> m_lvFontBatch;
    ParticleGroup m_particles;
};
