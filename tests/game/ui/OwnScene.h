#pragma once

#include "engine/scene/Director.h"

#include <gtest/gtest.h>

/// A scene on which a test shows nodes, without the game around them.
class OwnScene : public testing::Test {
protected:
    OwnScene() { engine::Director::shared().runScene(scene); }
    ~OwnScene() override {
        engine::Director::shared().runScene(engine::Scene::create());
        engine::Director::shared().step();
    }
    template <class T>
    T* shown(T* node) {
        scene->addChild(node);
        return node;
    }
    static void pass(float seconds) {
        for (int frame = 0; frame < std::lround(seconds * 20); ++frame) engine::Director::shared().step(0.05f);
    }

    engine::Ref<engine::Scene> scene = engine::Scene::create();
};
