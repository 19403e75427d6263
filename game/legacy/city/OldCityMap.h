#pragma once

#include "engine/draw/SpriteBatch.h"
#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/Places.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/text/CCLabelBatch.h"

#include <array>
#include <map>

/// What the camera moves: the old city's layout, and the layers and batches above it in the order in which they are drawn.
class OldCityMap : public engine::Layer, public engine::LayoutOwner, public AnimationManagerTaker {
public:
    using Place = CCSafeObject<engine::Node>;
    using Batch = CCSafeObject<engine::SpriteBatch>;
    static constexpr int width = 3565, height = 2190;

    explicit OldCityMap(int style);

    void setAnimationManager(engine::LayoutAnimation* animation) override { m_animation = animation; }
    engine::LayoutAnimation* getAnimationManager() const { return m_animation; }

    /// What a building on a place draws into.
    engine::SpriteBatch* batchOfPlace(int place) const;
    engine::SpriteBatch* addBatch(int z);

    // From the layout
    std::array<Place, placeCount> places;
    std::map<int, Place> bigTileNodes;  // by a big tile's `pos`
    std::map<int, Place> specialNodes;  // by the id of the special building that belongs there
    std::array<std::vector<Place>, 7> rivers;
    std::array<std::vector<Place>, 3> waves;
    std::array<Place, 8> torchPlaces;
    Place m_torchNode, m_wallNode, m_FountainTouchNode, m_failEffectNode;
    Place m_mcNode2, m_mcNode4, m_mcNode5;  // where people walk, and two flower beds
    Place m_desNode1;                       // of the help character
    Place m_forestNode, m_couldNode, m_crossNode, m_crossClickNode;

    // Above the layout
    CCSafeObject<engine::Layer> particleLayer, upperParticleLayer, nightLayer, effectLayer, stateLayer, ringLayer, paradeLayer;
    CCSafeObject<engine::Layer> overlayLayer;  // the city takes no taps while anything is in it
    CCSafeObject<engine::Layer> animalLayer;
    Place flagWaveNode, glowNode, nightLightNode, fountainNode;
    Batch wallBatch, wallTopBatch, buildBatch, soldierBatch, cloudBatch, treeBatch, lockBatch, torchBatch;
    CCSafeObject<CCLabelBatchNode> lvFontBatch;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void addLayers();
    void addPlaceBatches();

    std::map<int, Batch> m_placeBatches;
    engine::Weak<engine::LayoutAnimation> m_animation;
};
