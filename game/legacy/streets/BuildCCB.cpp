/*
 * Moves the scaffolding's sprites into the scene's batch, and collects the places marked in its
 * layout, at which onShowParticle adds its effects.
 */
#include "game/legacy/streets/BuildCCB.h"

using namespace engine;

void BuildCCB::setNamePos(int x, int y, Node* layer, Node* batch, int z) {
    constexpr int beforeTheBuilding = 200;
    standAt(x, y, layer);
    // The first sprite gets the order 200 within the span of its place, the next one 201.
    moveLooseSprites(batch, z * ordersPerPlace + beforeTheBuilding);
}

void BuildCCB::onShowParticle() {
    for (Vec2 place : m_lumberPlaces) addParticles("CityLumbering", 1, 2, place);
    for (Vec2 place : m_miningPlaces) addParticles("CityMining", 1, 3, place);
}

void BuildCCB::bindLayout(LayoutBinder& layout) {
    layout.membersWithPrefix("m_famuNode", [this](auto, Node* node) { m_lumberPlaces.push_back(node->getPosition()); });
    layout.membersWithPrefix("m_datieNode", [this](auto, Node* node) { m_miningPlaces.push_back(node->getPosition()); });
}
