/*
 * Shows nodes alone in a new scene and reads colours back from a screenshot, so that drawing can
 * be tested by its result. A test makes a node, often from the plain textures offered here, has it
 * shown, and then asks for single pixels.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Director.h"
#include "tests/game/screens/Screenshot.h"

#include <gtest/gtest.h>

/// What a player sees of nodes on black, a pixel for each unit.
class Effects : public testing::Test {
protected:
    // Leaves an empty scene running, so the nodes of one test are not on stage in the next.
    ~Effects() override {
        engine::Director::shared().runScene(engine::Scene::create());
        engine::Director::shared().step();
    }
    static engine::Image shown(engine::Node* node) {
        auto* scene = engine::Scene::create();
        scene->addChild(node);
        engine::Director::shared().runScene(scene);
        return screenshot();
    }
    static engine::Color3 colorAt(const engine::Image& image, int x, int y) {
        // Image rows run from the top while y counts from the bottom, so y 0 is row height - 1.
        // Each pixel takes four bytes, and x and y must lie inside the image.
        auto* pixel = &image.pixels[(size_t(image.height - 1 - y) * size_t(image.width) + size_t(x)) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }
    static int redAt(const engine::Image& image, int x, int y) { return colorAt(image, x, y).r; }
    /// Shows a picture as wide as the screen, and expects this colour in its middle.
    static void expectShown(engine::Sprite* sprite, engine::Color3 color, int tolerance = 1) {
        constexpr int width = 640;
        sprite->setAnchorPoint({});
        // A picture 4 wide is scaled by 160. The pixel read is at 320, 320, so the picture must be
        // more than half as high as it is wide.
        sprite->setScale(width / sprite->getContentSize().width);
        auto seen = colorAt(shown(sprite), width / 2, width / 2);
        EXPECT_NEAR(seen.r, color.r, tolerance);
        EXPECT_NEAR(seen.g, color.g, tolerance);
        EXPECT_NEAR(seen.b, color.b, tolerance);
    }

    static engine::SpriteFrame* picture(int size) {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < size * size; ++i) pixels.insert(pixels.end(), {200, 100, 0, 255});
        return engine::SpriteFrame::create(engine::Texture::create(engine::Image{size, size, pixels}),
                                           engine::Rect(0, 0, float(size), float(size)));
    }
    static engine::Texture* green() { return engine::Texture::create(engine::Image{1, 1, {100, 210, 0, 255}}); }
};
