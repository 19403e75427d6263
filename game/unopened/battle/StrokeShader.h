#pragma once

#include "engine/draw/ShaderState.h"

namespace utilShader {

/// Draws a picture with an outline, `outlineSize` pixels wide.
engine::ShaderState* getStrokeProgramState(float outlineSize, engine::Color3 outlineColor, engine::Size textureSize,
                                           engine::Color3 foregroundColor);

}  // namespace utilShader
