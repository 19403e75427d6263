/*
 * Keeps the chain that a finger draws over the tiles, together with the wires between them. The
 * cells and the board talk through news: a pressed tile starts a chain, a crossed one extends or
 * shortens it, and the board posts back which tiles were chained or freed. After each such change
 * m_onChainChange tells the owner. Lifting the finger only stops the drawing; the chain itself
 * stays until a new press, a touch beside the tiles or a new deal.
 */
#include "game/legacy/trial/TrialBoard.h"

#include "engine/scene/Actions.h"
#include "game/base/News.h"
#include "game/legacy/News.h"
#include "game/legacy/trial/TrainingCell.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <numbers>

using namespace engine;
using namespace TrialRules;

namespace {

// Rows count downwards while y grows upwards: tile 1 lies at (0, 396), tile 6 at (146, 264) and
// tile 16 at (438, 0).
Vec2 placeOf(int tile) { return {146 * gridPos(tile).x, 396 - 132 * gridPos(tile).y}; }

}  // namespace

TrialBoard::TrialBoard(std::function<void()> onChainChange)
    : m_onChainChange(std::move(onChainChange)), m_handSprite(CCLoadSprite::createSprite("UI_hand.png")) {
    m_handSprite->setAnchorPoint({});
    m_handSprite->setRotation(-12);
    // The order of adding is the order of drawing: wires below the tiles, the hand above both.
    addChild(m_wireLayer);
    addChild(m_tiles);
    addChild(m_handSprite);
    observe(News::trialTilePressed, &TrialBoard::beginChain);
    observe(News::trialTileCrossed, &TrialBoard::drawOver);
    observe(News::trialTileBurst, &TrialBoard::removeWireLeaving);
}

// Does not run m_onChainChange, although the chain is emptied.
void TrialBoard::deal() {
    m_chaining = false;
    m_handSprite->setVisible(false);
    m_tiles->removeAllChildren();
    clearChain();
    for (int tile = 1; tile <= tileCount; ++tile) {
        auto* cell = TrainingCell::create(tile);
        cell->setPosition(placeOf(tile));
        m_tiles->addChild(cell, 0, tile);
    }
}

void TrialBoard::onFingerDown() {
    // A press on a tile has already begun its chain by now, and that chain must survive.
    if (m_chaining) return;
    clearChain();
    m_onChainChange();
}

bool TrialBoard::playHandAction() {
    using namespace actions;
    auto move = getTwoLegalNeighbor();
    if (!move) return false;
    m_handSprite->stopAllActions();
    m_handSprite->setScale(0);
    m_handSprite->setPosition(placeOf(move->first));
    // An earlier run ended with a fade to nothing, so the opacity has to be restored.
    m_handSprite->setOpacity(255);
    m_handSprite->setVisible(true);
    m_handSprite->runAction(sequence({scaleTo(0.35f, 1.2f), scaleTo(0.21f, 0.8f), scaleTo(0.21f, 1), delay(0.7f),
                                      moveTo(0.84f, placeOf(move->second)), delay(0.07f), fadeOut(1.05f)}));
    return true;
}

void TrialBoard::clearChain() {
    m_chain.clear();
    m_wireLayer->removeAllChildren();
    post(News::trialChainGone);
}

void TrialBoard::beginChain(int tile) {
    clearChain();
    m_chaining = true;
    m_handSprite->setVisible(false);
    post(News::trialChainBegan, boxed(int(elementOf(tile))));
    append(tile);
    m_onChainChange();
}

void TrialBoard::drawOver(int tile) {
    if (!m_chaining || m_chain.empty() || tile == m_chain.back()) return;
    if (std::ranges::count(m_chain, tile) > 0) {
        // Going back over a chained tile unwinds the chain to it. With 3, 7, 8 and the finger on
        // 3, first 8 is freed and wire 2 removed, then 7 and wire 1.
        while (m_chain.back() != tile) {
            post(News::trialTileFreed, boxed(m_chain.back()));
            m_chain.pop_back();
            removeWireLeaving(int(m_chain.size()));
        }
    } else if (isLegalNeighbor(m_chain.back(), tile)) {
        // The wire must come before append, because its tag is the chain's length at this moment,
        // the place of the tile it leaves.
        addOneFixedWire(placeOf(m_chain.back()), placeOf(tile));
        append(tile);
    }
    m_onChainChange();
}

void TrialBoard::append(int tile) {
    m_chain.push_back(tile);
    auto* added = Dictionary::create();
    added->set("idx", tile);
    added->set("pos", int(m_chain.size()));
    post(News::trialTileChained, added);
}

void TrialBoard::addOneFixedWire(Vec2 from, Vec2 to) {
    auto* wire = NineSlice::create(CCLoadSprite::getSF("training_line2.png"), {10, 10, 10, 10});
    wire->setAnchorPoint({0, 0.5f});
    wire->setContentSize({from.distance(to), 30});
    wire->setPosition(from);
    // atan2 counts counter-clockwise and the node turns clockwise, hence the minus: a wire from
    // tile 1 to tile 6 is turned by about 42 degrees, down to the right.
    wire->setRotation(-std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>);
    m_wireLayer->addChild(wire, 0, int(m_chain.size()));
}

void TrialBoard::removeWireLeaving(int place) {
    if (auto* wire = m_wireLayer->getChildByTag(place)) wire->removeFromParent();
}
