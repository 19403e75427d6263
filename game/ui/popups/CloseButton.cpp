/*
 * Places a cross from a layout file 24 to the left of the board's upper right corner and 22 below
 * it, or nothing if the layout can't be loaded.
 */
#include "game/ui/popups/CloseButton.h"

#include "game/ui/layout/Layouts.h"

void addCloseButton(engine::Node* board) {
    auto* cross = CCCommonUtils::createNode("ccbi/CloseButton.ccbi");
    if (!cross) return;
    auto [width, height] = board->getContentSize();
    cross->setPosition(width - 24, height - 22);
    board->addChild(cross);
}
