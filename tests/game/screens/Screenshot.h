#pragma once

#include "engine/base/Geometry.h"
#include "engine/draw/Image.h"

#include <filesystem>

/// The highest that can be drawn.
constexpr engine::Size tallWindow{640, 1386};

/// What the player sees now, a pixel for each unit.
engine::Image screenshot();

void saveScreenshot(const std::filesystem::path& file);
