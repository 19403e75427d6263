/*
 * Builds the stack of nodes that the map's parts draw into and joins the fixed ones to the screen.
 * The constructor hangs three groups on the map: what lies on the ground, what lies above it, and
 * the tile menu on top. Cover, interface and tile dialogs belong to no map; `attachToScreen` puts
 * them into levels of the scene and `detachFromScreen` takes them out again. Draw order follows
 * from the order in the constructor's lists, so moving a name there changes what covers what.
 */
#include "game/world/map/MapLayers.h"

#include "engine/base/Log.h"
#include "engine/map/TileMap.h"
#include "game/app/SceneController.h"
#include "game/ui/lines/CCLineBatchedSprite.h"
#include "game/ui/text/CCLabelBatch.h"

using namespace engine;

namespace {

constexpr int levelUnderViews = 1;

Node* addLayer(Node& parent, int z) {
    auto* layer = Node::create();
    parent.addChild(layer, z);
    return layer;
}

}  // namespace

// The depths 3, 4 and 5 keep the ground's nodes below the marches and both below the tile menu.
MapLayers::MapLayers(TileMap& map)
    : m_groundLayer(map.getLayer("ground")),
      m_underLayer(addLayer(map, 3)),
      m_upperLayer(addLayer(map, 4)),
      m_marchLineLayer(CCLineBatchedLayer::create()),
      m_labelBatch(CCLabelBatchNode::create("Arial_Bold_Regular.fnt")),
      m_popupLayer(addLayer(map, 5)) {
    if (!m_groundLayer) logWarning("tileLayer is nullptr");

    int z = 0;
    m_towerRangeNode = addLayer(*m_underLayer, z);  // as deep as the next one
    // The place in the list is the depth: `m_allianceAreaNode` gets 0, `m_underBaseNode` 1 and
    // `m_towerBattleNode` 18.
    for (Node** layer : {&m_allianceAreaNode, &m_underBaseNode, &m_marchUnderNode, &m_reservedNode, &m_underExtraNode,
                         &m_spinNode, &m_underItemNode, &m_tileItemNode, &m_unbatchLabelNode, &m_autographNode, &m_underDecorNode,
                         &m_underTopNode, &m_tileLabelNode, &m_allianceAreaLabelNode, &m_batchExtraNode, &m_throneTimeNode,
                         &m_zodiacTimeNode, &m_teleportNode, &m_towerBattleNode})
        *layer = addLayer(*m_underLayer, z++);

    // The counter runs on through the four steps below: the lines get 0, the ten nodes after them
    // 1 to 10, the label batch 11 and the last nine 12 to 20. It ends at 21, free for a node added
    // later.
    m_upperLayer->addChild(m_marchLineLayer, m_layerZOrder++);
    for (Node** layer : {&m_marchEffectNode, &m_walkParticleNode, &m_flagParticleNode, &m_winNumNode, &m_winNumLabelNode,
                         &m_marchNode, &m_marchTopNode, &m_battleNode, &m_battleArmyNode, &m_towerAttackNode})
        *layer = addLayer(*m_upperLayer, m_layerZOrder++);
    m_upperLayer->addChild(m_labelBatch, m_layerZOrder++);
    for (Node** layer : {&m_spinLabelNode, &m_cityTopNode, &m_towerShotNode, &m_markLineNode, &m_selfVillageNode,
                         &m_maskLayerNode, &m_cloudNode, &m_marchExtraNode, &m_searchMarkNode})
        *layer = addLayer(*m_upperLayer, m_layerZOrder++);
    m_flagParticleNode->setScale(0.4f);
}

void MapLayers::attachToScreen() {
    // Without this level nothing is attached, not even the nodes meant for the other one.
    auto* level = scenes().getLevelNode(SceneController::TileMenuLevel);
    if (!level) return logWarning("LEVEL_WORLD_UI is nullptr");
    level->addChild(m_tilePopupNode);
    for (auto* node : {&m_guiNode, &m_coverNode}) scenes().getLevelNode(levelUnderViews)->addChild(*node);
}

void MapLayers::detachFromScreen() {
    m_tilePopupNode->removeAllChildren();
    m_coverNode->removeAllChildren();
    m_coverNode->removeFromParent();
    m_guiNode->removeFromParent();
    // The parent is null if `attachToScreen` has not attached the node. Otherwise its whole level
    // is emptied, together with whatever else hangs there.
    if (auto* level = m_tilePopupNode->getParent()) level->removeAllChildren();
}

// Nodes for marches, teleports and the count-downs of throne and palaces are not in this list and
// keep their content.
void MapLayers::clearTiles() {
    for (auto* layer :
         {m_autographNode, m_flagParticleNode, m_batchExtraNode, m_markLineNode, m_selfVillageNode, m_underBaseNode,
          m_unbatchLabelNode, m_underExtraNode, m_tileItemNode, m_underDecorNode, m_underTopNode, m_underItemNode, m_spinNode,
          m_allianceAreaNode, m_allianceAreaLabelNode, m_tileLabelNode, m_winNumLabelNode, m_winNumNode, m_towerBattleNode})
        layer->removeAllChildren();
}
