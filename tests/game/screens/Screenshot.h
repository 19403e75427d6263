#pragma once

#include "engine/base/Geometry.h"

#include <filesystem>

/// The highest that can be drawn.
constexpr engine::Size tallWindow{640, 1386};

/// Draws what the player sees now.
void saveScreenshot(const std::filesystem::path& file);
