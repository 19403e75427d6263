#pragma once

#include "engine/draw/ClippingNode.h"

/// Makes nodes that show their children only within a shape. They are placed by their middle.
namespace ClippingNodeExt {

engine::ClippingNode* createRect(engine::Size size, engine::Vec2 position);
/// The circle, as wide as the node, lies around the node's lower left corner.
engine::ClippingNode* createCircle(engine::Size size, engine::Vec2 position);

}  // namespace ClippingNodeExt
