/*
 * Takes drops on either of two nodes, accepts more only while the workshop runs no queue, and goes
 * back on a tap outside m_touchNode.
 */
#include "game/legacy/dragons/DragonFoodMakeView.h"

#include "game/items/workshop/MaterialWorkshop.h"

using namespace engine;

bool DragonFoodMakeView::isDropTarget(Vec2 place) const { return isSeenAt(m_makeNode, place) || isSeenAt(m_make2Node, place); }

bool DragonFoodMakeView::takesMore() const { return !MaterialWorkshop::runningQueue(); }

void DragonFoodMakeView::tapAt(Vec2 place) {
    if (isSeenAt(m_makeNode, place)) offerFinish();
    else if (!isSeenAt(m_touchNode, place)) goBack();
}
