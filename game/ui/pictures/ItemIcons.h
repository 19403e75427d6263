#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Label;
class Node;
class Sprite;
}  // namespace engine

namespace CCCommonUtils {

/// The frame around an item's icon, in the colour of a quality.
engine::Sprite* getItemBGByColor(int quality);
/// Lays what an item holds or saves, "10K" or "15m", over the upper edge of its picture. Others have no badge.
void addItemBadge(engine::Node* icon, int itemId);
/// Puts an item's icon into the middle of a container, with what it holds on a badge, and fills those labels that are given.
void createGoodsIcon(int itemId, engine::Node* container, engine::Size size, engine::Label* count = nullptr,
                     engine::Label* name = nullptr, engine::Label* description = nullptr, float opacity = 255);

}  // namespace CCCommonUtils
