#pragma once

/// The size in which bitmap fonts are drawn.
inline constexpr float bitmapFontSize = 30;
