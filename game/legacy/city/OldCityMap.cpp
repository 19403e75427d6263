/*
 * Builds the node tree that the camera moves: first the layout, then layers and sprite batches
 * stacked over it by z, then separate batches for some building places. Loading the layout fills
 * the members through bindLayout, and addLayers reads two of those nodes, so the constructor's
 * order matters. Other parts of the city draw by adding to these layers and batches, and
 * batchOfPlace tells them which batch belongs to a place.
 */
#include "game/legacy/city/OldCityMap.h"

#include "game/legacy/city/OldCitySpecials.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

namespace {

template <class Kind>
Kind* addTo(Node* parent, int z) {
    auto* node = Kind::create();
    parent->addChild(node, z);
    return node;
}

/// Offers the members whose names are a prefix and a number.
void bindNumbered(LayoutBinder& layout, std::string_view prefix, const std::function<void(int, Node*)>& take) {
    // With the prefix "m_node", a member "m_node12" is offered as 12, while a bare "m_node" has no
    // number and is passed over.
    layout.membersWithPrefix(prefix, [&](std::string_view name, Node* node) {
        if (name.size() > prefix.size()) take(intOf(std::string(name.substr(prefix.size()))), node);
    });
}

}  // namespace

OldCityMap::OldCityMap(int style) {
    setContentSize({width, height});
    auto name = style == 0 ? std::string("ImperialCities") : fmt::format("ImperialCities_{}", style);
    // A style without a layout of its own falls back to the plain city, so style 3 needs
    // ImperialCities_3.ccbi to look different.
    if (!layoutExists("ccbi/" + name + ".ccbi")) name = "ImperialCities";
    // The layout lies at 90, just below the lowest layer that addLayers adds, at 91.
    CCBLoadFile(name, this, this, getContentSize())->setLocalZ(90);
    addLayers();
    addPlaceBatches();
}

void OldCityMap::bindLayout(LayoutBinder& layout) {
    bindNumbered(layout, "m_node", [&](int place, Node* node) {
        // A number outside the array is reported and not stored, since it would write past the end
        // of the places.
        if (expect(place >= 0 && place < placeCount, "Node citys could not more than m_nodeCity!")) places[place] = node;
    });
    bindNumbered(layout, "m_bigTileNode", [&](int pos, Node* node) { bigTileNodes[pos] = node; });
    // Several members can share one river's prefix, so they are gathered in a list. The match is
    // by prefix: a tenth river would also be caught by "m_river1".
    for (size_t i = 0; i < rivers.size(); ++i)
        layout.membersWithPrefix(fmt::format("m_river{}", i + 1),
                                 [&](std::string_view, Node* node) { rivers[i].push_back(node); });
    for (size_t i = 0; i < waves.size(); ++i)
        layout.membersWithPrefix(fmt::format("m_wave{}", i + 1), [&](std::string_view, Node* node) { waves[i].push_back(node); });
    for (size_t i = 0; i < torchPlaces.size(); ++i) layout.member(fmt::format("m_torchNode{}", i + 1), torchPlaces[i]);
    for (auto& slot : OldCitySpecials::slots) layout.member(slot.member, specialNodes[slot.id]);

    layout.members(BY_NAME(m_torchNode, m_wallNode, m_FountainTouchNode, m_failEffectNode, m_mcNode2, m_mcNode4, m_mcNode5,
                           m_desNode1, m_forestNode, m_couldNode, m_crossNode, m_crossClickNode));
}

void OldCityMap::addLayers() {
    particleLayer = addTo<Layer>(this, 91);
    wallBatch = addBatch(100);
    buildBatch = addBatch(199);
    flagWaveNode = addTo<Node>(this, 210);
    glowNode = addTo<Node>(this, 1180);
    wallTopBatch = addBatch(1998);
    soldierBatch = addBatch(1999);
    animalLayer = addTo<Layer>(this, 2001);
    nightLightNode = addTo<Node>(this, 2002);
    cloudBatch = addBatch(2010);
    treeBatch = addBatch(2011);
    nightLayer = addTo<Layer>(this, 2020);
    lockBatch = addBatch(2030);
    lvFontBatch = CCLabelBatchNode::create("Arial_Bold.fnt");
    addChild(lvFontBatch, 2040);
    effectLayer = addTo<Layer>(this, 2050);
    stateLayer = addTo<Layer>(this, 2060);
    upperParticleLayer = addTo<Layer>(this, 2070);
    ringLayer = addTo<Layer>(this, 2110);
    fountainNode = addTo<Node>(this, 2120);
    paradeLayer = addTo<Layer>(this, 2999);
    overlayLayer = addTo<Layer>(this, 3000);

    cloudBatch->setPosition(0, 120);
    fountainNode->setPosition(m_FountainTouchNode->getPosition());
    // The torch bowls hang inside the layout's own torch node, so they take no part in the z order
    // set above.
    torchBatch = make<SpriteBatch>(nullptr);
    m_torchNode->addChild(torchBatch);
    m_torchNode->setLocalZ(2);
}

void OldCityMap::addPlaceBatches() {
    // Pairs of place and z: a higher z is drawn later and covers the lower ones, so place 10 at
    // 1000 covers place 9 at 700.
    constexpr std::pair<int, int> zByPlace[] = {{0, 202},  {1, 1999},  {6, 701},  {7, 600},   {8, 900},
                                                {9, 700},  {10, 1000}, {11, 800}, {12, 200},  {13, 400},
                                                {14, 300}, {15, 500},  {16, 310}, {52, 1010}, {53, 1008}};
    for (auto [place, z] : zByPlace) m_placeBatches[place] = addBatch(z);
    // Places 2 and 3 share the batch of place 1 instead of getting their own.
    m_placeBatches[2] = m_placeBatches[3] = m_placeBatches[1];
}

SpriteBatch* OldCityMap::addBatch(int z) {
    auto* batch = make<SpriteBatch>(nullptr);
    addChild(batch, z);
    return batch;
}

// A place without an entry, such as 20, draws into the common buildBatch at 199.
SpriteBatch* OldCityMap::batchOfPlace(int place) const {
    auto own = m_placeBatches.find(place);
    return own == m_placeBatches.end() ? buildBatch : own->second;
}
