#pragma once

#include "engine/scene/Node.h"

class CCLabelBatchNode;
class CCLineBatchedLayer;
namespace engine {
class TileLayer;
class TileMap;
}  // namespace engine

/// The nodes into which the parts of the world map draw, from the back to the front. They last as long as the view.
struct MapLayers {
    using Node = engine::Node;

    explicit MapLayers(engine::TileMap& map);
    void attachToScreen();
    void detachFromScreen();
    /// Empties the nodes that hold what is drawn for tiles.
    void clearTiles();

    engine::TileLayer* m_groundLayer;  // null for a map without one

    // On the ground
    Node* m_underLayer;
    Node *m_towerRangeNode, *m_allianceAreaNode, *m_underBaseNode, *m_marchUnderNode, *m_reservedNode, *m_underExtraNode;
    Node *m_spinNode, *m_underItemNode, *m_tileItemNode, *m_unbatchLabelNode, *m_autographNode, *m_underDecorNode;
    Node *m_underTopNode, *m_tileLabelNode, *m_allianceAreaLabelNode, *m_batchExtraNode, *m_throneTimeNode, *m_zodiacTimeNode;
    Node *m_teleportNode, *m_towerBattleNode;
    static constexpr int palaceTimeTag = 5;  // plus its tile: the tag of a palace's count-down in `m_zodiacTimeNode`

    // Above the ground
    Node* m_upperLayer;
    CCLineBatchedLayer* m_marchLineLayer;
    Node *m_marchEffectNode, *m_walkParticleNode, *m_flagParticleNode, *m_winNumNode, *m_winNumLabelNode, *m_marchNode;
    Node *m_marchTopNode, *m_battleNode, *m_battleArmyNode, *m_towerAttackNode;
    CCLabelBatchNode* m_labelBatch;
    Node *m_spinLabelNode, *m_cityTopNode, *m_towerShotNode, *m_markLineNode, *m_selfVillageNode, *m_maskLayerNode, *m_cloudNode;
    Node *m_marchExtraNode, *m_searchMarkNode;
    int m_layerZOrder = 0;  // of the next node in the upper layer

    Node* m_popupLayer;  // the menu of a tile

    // Fixed on the screen
    engine::Ref<Node> m_coverNode = Node::create();
    engine::Ref<Node> m_guiNode = Node::create();
    engine::Ref<Node> m_tilePopupNode = Node::create();  // dialogs about a tile, and the menu of a march
};
