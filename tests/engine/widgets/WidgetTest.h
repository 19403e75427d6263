#pragma once

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"

#include <gtest/gtest.h>

/// A scene in the running game, a finger on it, and a keyboard.
class WidgetTest : public testing::Test {
protected:
    WidgetTest() { engine::Director::shared().runScene(scene); }
    ~WidgetTest() override {
        engine::EventDispatcher::shared().cancelTouches();  // or the next test begins with this one's finger down
        frames(1);
        engine::Director::shared().runScene(nullptr);
    }

    static void frames(int count) {
        for (int i = 0; i < count; ++i) engine::Director::shared().step();
    }
    static void down(engine::Vec2 place, int id = 0) {
        engine::EventDispatcher::shared().touchDown(id, place);
        frames(1);
    }
    static void move(engine::Vec2 place, int id = 0) {
        engine::EventDispatcher::shared().touchMove(id, place);
        frames(1);
    }
    static void up(engine::Vec2 place, int id = 0) {
        engine::EventDispatcher::shared().touchUp(id, place);
        frames(1);
    }
    static void tap(engine::Vec2 place) {
        down(place);
        up(place);
    }
    /// Drags evenly, lingers until the speed is forgotten, and lifts.
    static void drag(engine::Vec2 from, engine::Vec2 to) {
        dragAndHold(from, to);
        up(to);
    }
    static void dragAndHold(engine::Vec2 from, engine::Vec2 to) {
        down(from);
        for (int i = 1; i <= 10; ++i) move(from + (to - from) * (float(i) / 10));
        frames(20);
    }
    static void type(std::string text) {
        engine::EventDispatcher::shared().textTyped(std::move(text));
        frames(1);
    }

    engine::Ref<engine::Scene> scene = engine::Scene::create();
};
