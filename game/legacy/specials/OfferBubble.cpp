/*
 * Fills a special building's bubble with either an icon on a board or a moving figure without one.
 * Both ways end in `fill`, which replaces the old content and hides the bubble, so the owner must
 * make it visible again after each filling. While it is hidden it takes no touch.
 */
#include "game/legacy/specials/OfferBubble.h"

#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

OfferBubble::OfferBubble() {
    setLayout("SpeBuildOffer");
    setVisible(false);
}

void OfferBubble::showIcon(std::string_view picture, float scale) {
    auto* icon = CCLoadSprite::createSprite(picture);
    icon->setScale(scale);
    fill(icon, {0, 110}, true);
}

void OfferBubble::showFigure(std::string_view name) {
    auto* figure = QoSkeletonAnimation::create(fmt::format("Spine/Imperial/{}.json", name), "Imperial/Imperial_30.atlas");
    // The empty node still clears the earlier content, so that only the board is left to show.
    if (!figure) return fill(Node::create(), {}, true);
    figure->play("animation", Plays::Forever);
    fill(figure, {0, 60}, false);
}

bool OfferBubble::isHitBy(const Touch* touch) const { return isVisible() && isTouchInside(m_touchNode, touch); }

void OfferBubble::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_board, m_content, m_touchNode)); }

void OfferBubble::fill(Node* content, Vec2 place, bool withBoard) {
    content->setPosition(place);
    m_content->removeAllChildren();
    m_content->addChild(content);
    m_board->setVisible(withBoard);
    setVisible(false);
}
