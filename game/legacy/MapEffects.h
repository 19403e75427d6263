#pragma once

#include "engine/draw/Sprite.h"

#include <optional>
#include <string>

/// Effects that the old city and the dragon village both show on their maps.
namespace MapEffects {

/// The lord's harvest skill, which shows its effect when the player sees the map.
struct Harvest {
    std::string seconds;
    engine::Vec2 place;
};
/// What the skill has left to show, if anything. It is shown once.
std::optional<Harvest> takeHarvest();

/// What the player presses turns grey.
inline constexpr engine::Color3 pressedColor{166, 166, 166};
/// Has a picture take a colour and lose it, again and again.
void pulse(engine::Sprite& picture, engine::Color3 color = pressedColor);
void stopPulse(engine::Sprite& picture);

/// Adds the turning beam of the watchtower.
void addWatchGlow(engine::Node& map, int z);
enum Piece : int { Coin = 1, Log = 2, Ingot = 3 };
/// Throws a spinning piece out of a building of that height, from where it flies off the map.
void throwPiece(engine::Node& layer, engine::Vec2 from, float height, Piece piece, int direction);

/// How a building tells of the yield that flies to the HUD: it shows what it holds, or the amount. Any other number is the
/// resource that flies, which a refund brings from buildings of all kinds.
enum YieldMode : int { ShowsStore = -1, ShowsAmount = -2 };

}  // namespace MapEffects
