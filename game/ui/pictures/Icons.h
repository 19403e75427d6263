#pragma once

#include <string>
#include <string_view>

namespace engine {
class Node;
class Sprite;
}  // namespace engine

// Pictures in the middle of a layout's node, in place of all that it held, with their longer side as long as `size`.

engine::Sprite* showIcon(engine::Node* holder, std::string_view picture, float size);

/// Shows a player's picture by his "pic" and "picVer": the one he has chosen, until the one he has uploaded arrives.
void showPortrait(engine::Node* holder, const std::string& uid, const std::string& pic, int picVer, float size);
