/*
 * Searches the places through `at`, which may give null: under() finds the front node that accepts
 * a touch, and emptyPlace() finds room as near to the wish as the wall allows.
 */
#include "game/legacy/buildings/Places.h"

#include "game/legacy/buildings/BuildingNode.h"

using namespace engine;

int Places::under(Touch* touch) const {
    int front = -1, frontZ = 0;
    for (int place = 0; place < placeCount; ++place) {
        auto* node = at(place);
        if (!node || !node->onTouchBegan(touch)) continue;
        int z = node->getParent()->getLocalZ();
        // On equal orders the lower place number stays in front.
        if (front >= 0 && z <= frontZ) continue;
        front = place;
        frontZ = z;
    }
    return front;
}

int Places::emptyPlace(int wanted, const BuildingGround& ground) const {
    if (!isPlace(wanted)) return -1;
    if (isEmpty(wanted)) return wanted;
    for (int place = 0; place < placeCount; ++place)
        if (isWithinWall(place) == isWithinWall(wanted) && isEmpty(place) && ground.isOpenGround(place)) return place;
    return -1;
}

bool Places::isEmpty(int place) const { return at(place) && at(place)->isTile(); }
