/*
 * Places an animal on the map, and turns a tap into an arrow from a fixed point to the animal's
 * middle.
 */
#include "game/legacy/streets/Animal.h"

#include "game/legacy/siege/GongJian2.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

Animal::Animal() {
    loadPictures("Animal");
    sizeAround(m_touchNode);
}

void Animal::setNamePos(int x, int y, Node* layer, Node* batch, int z) {
    standAt(x, y, layer);
    // standAt only notes the place, so the node itself has to be moved too.
    setPosition(origin());
    moveLooseSprites(batch, z * ordersPerPlace);
    m_batch = batch;
}

bool Animal::onTouchBegan(const Touch* touch) const { return isTouchInside(m_touchNode, touch); }

void Animal::onTouchEnded(const Touch*) {
    acceptTap([this] { shoot(); });
}

void Animal::shoot() {
    constexpr Vec2 archer{2040, 1180};
    Size size = getContentSize();
    // The shot comes a moment after the tap, and the batch is held weakly: it may be gone by then.
    if (m_batch) GongJian2::create(m_batch, archer, origin() + Vec2{size.width / 2, size.height / 2}, "jian_3.png");
}
