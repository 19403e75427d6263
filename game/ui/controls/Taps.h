#pragma once

#include "engine/base/Geometry.h"
#include "game/base/Observing.h"

namespace engine {
class Node;
}

/// Whether a place on the screen lies on a node that can be seen there. A node without a size is as large as what it holds.
bool isSeenAt(const engine::Node* node, engine::Vec2 place);

/// Makes any node a place to tap; a second handler takes the place of the first. A finger counts where the node is seen, reaches
/// nothing behind it, and scrolls the list around it when it drags. The owner is not kept alive.
void setTapHandler(engine::Node* node, engine::Object* owner, std::function<void()> handler);

/// Makes any node a place to tap, and a method of the owner or a lambda its handler. Screens and rows have it as a member,
/// without the first argument.
template <class Owner, class Handler>
void onTap(Owner* owner, engine::Node* node, Handler handler) {
    setTapHandler(node, owner, functionOf(owner, handler));
}
