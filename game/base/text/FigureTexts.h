#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

// Figures as players read them, the same on every screen. Plain numbers are `CC_CMDITOA`, countdowns `CC_SECTOA`, and lengths
// of time `changeTimeAddUnit`.

/// "Level 14", beside names, on pictures and in sentences alike.
std::string levelText(std::string_view level);
inline std::string levelText(int64_t level) { return levelText(std::to_string(level)); }
/// How many of a thing: "×5,000".
std::string amountText(int64_t amount);
/// An amount where there is little room, as on a picture: "10K", "1.5M".
std::string shortAmount(double amount);
/// What the player has and what he needs, both short unless they would read the same though he lacks some.
std::pair<std::string, std::string> shortAmounts(int64_t held, int64_t needed);
/// How much of a whole: "4,024/100,000".
std::string shareText(int64_t reached, int64_t whole);
/// What is added, or taken away: "+1,500", "-30".
std::string changeText(int64_t change);
/// What comes in an hour: "3,600/h".
std::string perHour(std::string_view figure);
std::string perHour(int64_t amount);
/// Stands where there is no figure to tell. Before a figure, "~" means "about".
inline constexpr auto noFigure = "–";
/// A place on the world map: "X:563 Y:631".
std::string placeText(engine::Vec2 tile);
