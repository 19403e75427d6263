/*
 * Keeps the frame of one place in step with the player's move by listening to three pieces of
 * news. onMoveBuild decides by the number of places already chosen in the shared ground; taking
 * back the last choice turns its frame green again, and the end of the move hides it.
 */
#include "game/legacy/buildings/MoveMark.h"

#include "game/base/Observing.h"
#include "game/buildings/News.h"
#include "game/legacy/buildings/BuildingNode.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr Color3 red{255, 0, 0}, green{0, 255, 0};

}  // namespace

MoveMark::MoveMark(const BuildingNode& node, const BuildingGround& ground, bool isLarge)
    : m_node(node), m_ground(ground), m_frame(CCLoadSprite::createSprite("Tile_frame.png")) {
    m_frame->setVisible(false);
    m_frame->setScale(isLarge ? 1.3f : 1);
    m_frame->setPosition(isLarge ? Vec2{131, 67} : Vec2{93, 56});
    observe(this, News::moveMarked, &MoveMark::onMoveBuild);
    observe(this, News::lastMoveTakenBack, &MoveMark::onCancelLastMoveBuild);
    observe(this, News::movingEnded, &MoveMark::hide);
}

// An empty place counts only while its picture is visible; a node without a place does not count.
bool MoveMark::takesPart() const { return m_node.getCurPos() >= 0 && (!m_node.isTile() || m_node.getPicture()->isVisible()); }

void MoveMark::onMoveBuild(int place) {
    size_t chosen = m_ground.getMovePositions().size();
    if (!takesPart() || chosen > 2) return;
    if (chosen == 0) {
        if (!m_node.isTile()) offer();
    } else if (place == m_node.getCurPos()) {
        m_frame->setColor(red);
    } else if (chosen == 1) {
        // With one place chosen, its partner must lie on the same side, outer or inner. Buildings
        // there keep the frame they already have, so only empty places are offered now.
        if (isOuterPlace(place) != isOuterPlace(m_node.getCurPos())) hide();
        else if (m_node.isTile()) offer();
    }
}

void MoveMark::offer() {
    bool isOuter = isOuterPlace(m_node.getCurPos());
    // Without this, a second offer would start another endless pulse beside the running one.
    m_frame->stopAllActions();
    m_frame->runAction(repeatForever(sequence({scaleTo(0.5f, isOuter ? 1.15f : 1.5f), scaleTo(0.5f, isOuter ? 1 : 1.3f)})));
    m_frame->setColor(green);
    m_frame->setVisible(true);
}

void MoveMark::onCancelLastMoveBuild(int place) {
    if (takesPart() && place == m_node.getCurPos()) m_frame->setColor(green);
}

void MoveMark::hide() {
    m_frame->stopAllActions();
    m_frame->setVisible(false);
}
