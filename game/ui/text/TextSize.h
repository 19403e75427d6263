#pragma once

#include "engine/draw/text/TextBlock.h"

#include <string_view>

/// The font of what players write.
inline constexpr std::string_view writtenFont = "arial";

/// Typesets one line in that font.
engine::TextBlock setLine(std::string_view line, float fontSize, engine::Direction direction = engine::Direction::OfText);
/// The size of one line in that font. Blanks at its end count, and an empty line is as high as any other.
engine::Size textSize(std::string_view line, float fontSize);
