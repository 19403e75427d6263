#pragma once

#include "engine/widgets/RichText.h"

#include <string_view>

namespace CCCommonUtils {

/// A text with coloured passages, wrapped at a width. They are marked like this: <a color="255,0,0">red</a>.
engine::RichText* getRichText(std::string_view text, float width, float fontSize, engine::Color4 color, engine::Vec2 anchor);

}  // namespace CCCommonUtils
