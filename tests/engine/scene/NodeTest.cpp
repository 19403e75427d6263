/*
 * Checks nodes alone and inside scenes: conversion between spaces, drawing order, lookup of
 * children, entering and leaving, and timers. Recorder writes its events into a vector owned by
 * the test, which then compares the whole list, so order and number both count. Tests that run a
 * scene do so through the shared Director and end with runScene(nullptr), and timers are moved on
 * by stepping the Scheduler by hand.
 */
#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scheduler.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class Recorder : public Node {
public:
    explicit Recorder(std::vector<std::string>& events, std::string name) : m_events(events) { setName(name); }
    void onEnter() override { m_events.push_back(getName() + " enters"); }
    void onExit() override { m_events.push_back(getName() + " leaves"); }
    void draw(Canvas&, const Transform&) override { m_events.push_back(getName()); }
    void tick(float) { m_events.push_back(getName() + " ticks"); }

private:
    std::vector<std::string>& m_events;
};

TEST(Node, ConvertsBetweenSpacesBeforeItIsAttached) {
    auto* parent = Node::create();
    parent->setContentSize({100, 50});
    parent->setPosition(200, 100);
    parent->setRotation(90);  // clockwise: up becomes right
    auto* child = Node::create();
    child->setScale(2);
    child->setPosition(50, 25);
    parent->addChild(child);

    // (0, 10) doubles to (0, 20), which the turn makes (20, 0). The child sits at (50, 25), the
    // parent's middle, which is also its fixed point at (200, 100), so the result is (220, 100).
    Vec2 world = child->toWorld({0, 10});
    EXPECT_NEAR(world.x, 220, 1e-3);
    EXPECT_NEAR(world.y, 100, 1e-3);
    Vec2 back = child->toNode(world);
    EXPECT_NEAR(back.x, 0, 1e-3);
    EXPECT_NEAR(back.y, 10, 1e-3);
}

TEST(Node, DrawsByZThenByAge) {
    std::vector<std::string> events;
    auto* scene = Scene::create();
    auto* parent = make<Recorder>(events, "parent");
    scene->addChild(parent);
    for (auto [name, z] : {std::pair{"a", 1}, {"b", 0}, {"c", -1}, {"d", 0}, {"e", 1}})
        parent->addChild(make<Recorder>(events, name), z);
    parent->getChildren();  // sorts once, with "a" behind "d"
    // A stable sort of the present order c, b, d, a, e would leave a behind d; it has to go by
    // age, before b.
    parent->getChildByName("a")->setLocalZ(0);

    Canvas canvas;
    scene->visit(canvas, {});
    EXPECT_EQ(events, (std::vector<std::string>{"c", "parent", "a", "b", "d", "e"}));
}

TEST(Node, FindsChildrenAmongManyAsAWalkWould) {
    auto* parent = Node::create();
    std::vector<Node*> children;
    for (int i = 0; i < 100; ++i) {
        auto* child = Node::create();
        // Children 7 and 57 share a name and a tag; the older one is found until it is removed.
        child->setName("n" + std::to_string(i % 50));
        parent->addChild(child, 0, i % 50);
        children.push_back(child);
    }
    EXPECT_EQ(parent->getChildByTag(7), children[7]);
    parent->removeChild(children[7]);
    EXPECT_EQ(parent->getChildByTag(7), children[57]);
    EXPECT_EQ(parent->getChildByName("n7"), children[57]);
    children[57]->setTag(-5);
    EXPECT_EQ(parent->getChildByTag(7), nullptr);
    EXPECT_EQ(parent->getChildByTag(-5), children[57]);
    parent->removeAllChildren();
    EXPECT_EQ(parent->getChildByTag(8), nullptr);
}

/// Leaves something behind in its parent when it goes.
class Litterer : public Node {
public:
    explicit Litterer(Node* litter) : m_litter(litter) {}
    void onExit() override { getParent()->addChild(m_litter); }

private:
    Ref<Node> m_litter;
};

TEST(Node, WhatIsAddedWhileItsParentLeavesDoesNotRunOn) {
    auto& director = Director::shared();
    Ref<Scene> scene = Scene::create();
    Ref<Node> litter = Node::create();
    scene->addChild(make<Litterer>(litter));
    director.runScene(scene);
    // The litter is added from onExit, while the scene is being left, and must not count as
    // running until the scene is run again.
    director.runScene(nullptr);
    EXPECT_EQ(litter->getParent(), scene);
    EXPECT_FALSE(litter->isRunning());
    director.runScene(scene);
    EXPECT_TRUE(litter->isRunning());
    director.runScene(nullptr);
}

TEST(Node, TimersSleepWhileItIsAwayAndEndWithCleanUp) {
    std::vector<std::string> events;
    auto& director = Director::shared();
    Ref<Scene> scene = Scene::create();
    director.runScene(scene);
    Ref<Recorder> node = make<Recorder>(events, "node");
    node->schedule(&Recorder::tick, 1);
    scene->addChild(node);
    events.clear();

    auto seconds = [&](float count) {
        for (int i = 0; i < int(count * 60 + 0.5f); ++i) Scheduler::shared().step(Director::frameSeconds);
    };
    // The tick at 1 leaves half a second, which is kept while the node is away: the next comes 0.5
    // seconds after its return. removeFromParent ends the timer, unlike detachFromParent, so the
    // last 5 seconds are silent.
    seconds(1.5f);
    node->detachFromParent();
    seconds(5);
    scene->addChild(node);
    seconds(0.5f);
    node->removeFromParent();
    scene->addChild(node);
    seconds(5);
    EXPECT_EQ(events,
              (std::vector<std::string>{"node ticks", "node leaves", "node enters", "node ticks", "node leaves", "node enters"}));
    director.runScene(nullptr);
}

}  // namespace
