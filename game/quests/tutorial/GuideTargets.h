#pragma once

#include "engine/scene/Node.h"
#include "game/quests/tutorial/GuideStep.h"

/// Where on the screen the areas of the tutorial's steps are.
namespace GuideTargets {

/// The node of an area; null while the player cannot get at it. Asking for a room or a tile moves the view there; asking for a
/// part of the HUD closes a room's menu that hides it.
engine::Node* getNode(const GuideArea& area);
/// Whether a node hangs in the scene, and neither it nor anything above it is hidden.
bool isShown(const engine::Node* node);
/// What the player is to tap of an area's node, in the window.
engine::Rect rectOf(const GuideArea& area, engine::Node& node);

}  // namespace GuideTargets
