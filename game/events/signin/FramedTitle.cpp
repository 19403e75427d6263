/*
 * Sets two ornaments 10 units beyond the title's ends, by its width at the call.
 */
#include "game/events/signin/FramedTitle.h"

#include "engine/widgets/Label.h"

using namespace engine;

void frameTitle(const Label* title, Node* left, Node* right) {
    float distance = title->getBoundingBox().size.width / 2 + 10;
    left->setPositionX(-distance);
    right->setPositionX(distance);
}
