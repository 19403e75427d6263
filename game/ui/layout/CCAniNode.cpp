/*
 * Loads a layout with the node as both parent and owner, and takes the root's size; a failed load
 * leaves the size alone.
 */
#include "game/ui/layout/CCAniNode.h"

#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

Node* CCAniNode::setLayout(std::string_view name, Size room) {
    auto* root = CCBLoadFile(name, this, this, room);
    if (root) setContentSize(root->getContentSize());
    return root;
}
