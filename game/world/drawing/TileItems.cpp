/*
 * Creates, tracks and removes the pieces drawn for map tiles. Type and tile index together make a
 * tag, which finds a node in its layer and the effects of the same piece on a shelf. Nodes and
 * effects are also listed under their tile, so that a whole tile can be wiped without knowing what
 * was drawn on it. Removal therefore has to keep layer, shelf and list in step.
 */
#include "game/world/drawing/TileItems.h"

#include "engine/map/TileMap.h"
#include "game/base/Lists.h"
#include "game/ui/effects/ParticleController.h"
#include "game/world/map/MapLayers.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum BatchTagType;

namespace {

bool isMonster(BatchTagType type) { return type == MonsterAttack || type == MonsterDeath || type == MonsterIdle; }

// Adding and deleting both ask here, so a piece is looked for in the layer it was put into.
Node* layerOf(const MapLayers& layers, BatchTagType type) {
    return isMonster(type) ? layers.m_tileLabelNode : type == AllianceFlag ? layers.m_batchExtraNode : layers.m_tileItemNode;
}

int zOrderOf(BatchTagType type, int index) {
    switch (type) {
        case LevelBadge:
        case OfficerTitle:
        case GuardianTitle: return 1;
        case OfficerIcon:
        case GuardianIcon: return 2;
        case LevelBg:
        case AllianceLevelBg: return 3;
        case VerifiedBadge: return 4;
        // Monsters are stacked by tile index, so one on a higher index is drawn over one on a
        // lower.
        default: return isMonster(type) ? index : 0;
    }
}

}  // namespace

TileItems::TileItems(WorldMapView& view)
    : MapPart(view),
      m_tileParticles(m_layers.m_upperLayer, &m_layers.m_layerZOrder),
      m_flagParticles(m_layers.m_flagParticleNode),
      m_walkParticles(m_layers.m_walkParticleNode) {}

Node* TileItems::addBatchItem(BatchTagType type, int index, Vec2 place) {
    int tag = getBatchTag(type, index);
    auto* layer = layerOf(m_layers, type);
    auto* tile = world().findTile(index);
    // A tag already in the layer means the piece is there, which makes repeated calls harmless to
    // the list.
    if (!tile || layer->getChildByTag(tag)) return nullptr;

    auto* piece = makePiece(type, *tile, place);
    if (piece) {
        piece->setTag(tag);
        return add(index, layer, piece, zOrderOf(type, index));
    }
    // Effects that have run out are dropped first; otherwise they would still fill the key and
    // keep the piece from starting again.
    m_tileParticles.forgetEnded(tag);
    if (m_tileParticles.find(tag).empty()) startParticles(type, *tile);
    return nullptr;
}

void TileItems::delBatchItem(BatchTagType type, int index) {
    int tag = getBatchTag(type, index);
    (type == FlagParticle ? m_flagParticles : m_tileParticles).remove(tag);
    layerOf(m_layers, type)->removeChildByTag(tag);
    // Whatever has lost its parent leaves the list, which covers the node just removed.
    if (auto* nodes = findIn(m_tileNodes, index)) std::erase_if(*nodes, [](auto& node) { return !node->getParent(); });
}

std::span<const Ref<Node>> TileItems::nodesOf(int index) const {
    auto* nodes = findIn(m_tileNodes, index);
    return nodes ? std::span(*nodes) : std::span<const Ref<Node>>();
}

void TileItems::delUnderNode(int index) {
    // Taking the entry out of the map first keeps the nodes referenced during the loop and lets
    // the tile count as empty at once.
    auto entry = m_tileNodes.extract(index);
    if (!entry) return;
    for (auto& node : entry.mapped()) {
        node->removeFromParent();
        // Has to follow removeFromParent, as the shelf lets go of effects that have left their
        // batch.
        m_tileParticles.forgetEnded(node->getTag());
    }
}

void TileItems::releaseCity(const WorldCityInfo& tile) {
    delUnderNode(tile.cityIndex);
    // delUnderNode tidies the shelf of tile particles alone, so the flag's effects are removed
    // here.
    m_flagParticles.remove(getBatchTag(FlagParticle, tile.cityIndex));
    if (m_layers.m_groundLayer) m_layers.m_groundLayer->restoreTile(int(tile.cityPos.x), int(tile.cityPos.y));
}

// The loop ends because delUnderNode takes one entry out of the map at each turn.
void TileItems::clear() {
    while (!m_tileNodes.empty()) delUnderNode(m_tileNodes.begin()->first);
    m_tileParticles.clear();
    m_flagParticles.clear();
}

ParticleSystem* TileItems::addParticle(BatchTagType type, int index, std::string_view name, Vec2 place) {
    auto* particle = ParticleController::createParticle(name, place);
    if (!particle) return nullptr;
    addParticleToBatch(particle, getBatchTag(type, index));
    // Listed as a tile node as well, so that delUnderNode finds it.
    m_tileNodes[index].emplace_back(particle);
    return particle;
}

void TileItems::addParticles(BatchTagType type, int index, std::string_view series, int first, int last, Vec2 place) {
    // Both ends are included, and a first above last adds nothing.
    for (int number = first; number <= last; ++number) addParticle(type, index, fmt::format("{}{}", series, number), place);
}

void TileItems::addFlagParticleToBatch(ParticleSystem* particle, int index) {
    m_flagParticles.add(particle, getBatchTag(FlagParticle, index));
    m_tileNodes[index].emplace_back(particle);
}
