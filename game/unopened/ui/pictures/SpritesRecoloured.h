#pragma once

#include "engine/draw/Sprite.h"

#include <string_view>
#include <vector>

/// Pictures that take the place of others, in other colours.
namespace CCCommonUtils {

engine::Sprite* createGraySprite(std::string_view frameName);  // as it is, not yet grey
/// A copy of what a picture shows now, brightened or grey.
engine::Sprite* graylightWithCCSprite(engine::Sprite* sprite, bool light);
/// Adds the node's children to a list.
void getRGBAProtocols(engine::Node* node, std::vector<engine::Ref<engine::Node>>& children);
/// Lays the cloth of a member's rank over an alliance's flag.
void changeAllianceFlagBGByRank(engine::Sprite* sprite, int rank, bool gray);

}  // namespace CCCommonUtils
