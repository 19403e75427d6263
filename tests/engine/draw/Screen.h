#pragma once

#include "engine/draw/SpriteFrame.h"
#include "engine/draw/Texture.h"
#include "engine/system/Window.h"

#include <gtest/gtest.h>
#include <initializer_list>
#include <ostream>

namespace engine {

inline void PrintTo(Color4 color, std::ostream* out) {
    *out << "(" << int(color.r) << ", " << int(color.g) << ", " << int(color.b) << ", " << int(color.a) << ")";
}

}  // namespace engine

namespace tests {

inline const engine::Color4 red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, yellow{255, 255, 0}, grey{128, 128, 128},
    nothing{0, 0, 0, 0}, dark{0, 0, 0};

/// The one window of the test program: in memory, 640 by 480 units, a pixel each.
engine::Window& window();

/// What a player would see of a node, placed in an otherwise black scene. The scene goes on running until the next one.
engine::Image shown(engine::Node* node);
engine::Image shown(std::initializer_list<engine::Node*> nodes);

/// The colour at a place, y upwards from the lower left corner.
engine::Color4 colorAt(const engine::Image& image, float x, float y);

/// A small picture from its pixels, top row first: hard-edged, so that colours stay themselves when it is enlarged.
engine::Texture* picture(int width, std::initializer_list<engine::Color4> pixels);

}  // namespace tests
