/*
 * Checks that a turn of the mouse wheel scrolls the list under it and elsewhere acts as two
 * fingers that zoom. The fixture puts a list over a scene that listens for two fingers, and each
 * test compares how far the list has scrolled with how the zoom has changed. Swallowing nodes, on
 * the list or in front of everything, show what a wheel passes through and what stops it.
 */
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "engine/widgets/ScrollView.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// A list over a map that two fingers zoom.
struct Wheel : testing::Test {
    Wheel() {
        auto* fingers = MultiTouchListener::create();
        auto distance = [](auto& touches) { return touches[0]->getLocation().distance(touches[1]->getLocation()); };
        fingers->onBegan = [=, this](auto& touches) { firstDistance = distance(touches); };
        // Zoom is multiplied by the ratio of last to first distance, so a spread and an equal
        // pinch cancel out.
        fingers->onEnded = [=, this](auto& touches) { zoom *= distance(touches) / firstDistance; };
        EventDispatcher::shared().addListener(fingers, scene);
        list->setDirection(ScrollDirection::Vertical);
        list->setContainerSize({200, 2000});
        list->setContentOffset(list->minContainerOffset());
        scene->addChild(list);
        Director::shared().runScene(scene);
    }
    ~Wheel() override { Director::shared().runScene(nullptr); }

    static void turn(Vec2 place, float notches) {
        EventDispatcher::shared().wheelTurned(place, notches);
        // Gives the movement that a turn sets off time to finish.
        for (int frame = 0; frame < 120; ++frame) Director::shared().step();
    }
    // Measured from the top, so 0 means not scrolled at all.
    float scrolled() const { return list->getContentOffset().y - list->minContainerOffset().y; }

    /// A node that keeps every finger for itself.
    void addSwallowerTo(Node* parent) {
        auto* node = Node::create();
        auto* listener = TouchListener::createSwallowing();
        listener->onBegan = [](Touch*) { return true; };
        // The wheel may start a touch on a row but must not end one there, as that would press it.
        listener->onEnded = [](Touch*) { ADD_FAILURE() << "the wheel has tapped"; };
        EventDispatcher::shared().addListener(listener, node);
        parent->addChild(node);
    }

    static constexpr Vec2 onList{100, 100}, onMap{400, 400};
    Ref<Scene> scene = Scene::create();
    Ref<ScrollView> list = ScrollView::create({200, 300});
    float firstDistance = 0, zoom = 1;
};

TEST_F(Wheel, ScrollsTheListUnderItAlsoThroughItsRows) {
    addSwallowerTo(list);
    turn(onList, -2);
    EXPECT_NEAR(scrolled(), 300, 20);
    // Five notches back are more than the two before, so the list must stop exactly at its top.
    turn(onList, 5);
    EXPECT_EQ(scrolled(), 0);
    EXPECT_EQ(zoom, 1);
}

TEST_F(Wheel, LeavesTheListToTheNextTap) {
    int presses = 0;
    auto* button = make<Widget>();
    button->setContentSize({200, 2000});
    button->setAnchorPoint({});
    button->setTouchEnabled(true);
    button->setTouchHandler([&](Widget*, TouchEvent event) { presses += event == TouchEvent::Ended; });
    list->addChild(button);
    EventDispatcher::shared().wheelTurned(onList, -2);
    // Few enough frames that the list has just begun to move. The tap that follows must still
    // press the button.
    for (int frame = 0; frame < 5; ++frame) Director::shared().step();
    EXPECT_GT(scrolled(), 50);
    EventDispatcher::shared().touchDown(0, onList);
    EventDispatcher::shared().touchUp(0, onList);
    Director::shared().step();
    EXPECT_EQ(presses, 1);
}

TEST_F(Wheel, IsTwoFingersElsewhere) {
    turn(onMap, 2);
    EXPECT_NEAR(zoom, 1.25, 0.02);
    // Undoes the zoom: 1.25 * 0.8 = 1.
    turn(onMap, -2);
    EXPECT_NEAR(zoom, 1, 0.01);
    EXPECT_EQ(scrolled(), 0);
}

TEST_F(Wheel, DoesNotReachBehindADialog) {
    // Added after the list, so it lies in front of it and takes both places.
    addSwallowerTo(scene);
    for (Vec2 place : {onList, onMap}) turn(place, -2);
    EXPECT_EQ(scrolled(), 0);
    EXPECT_EQ(zoom, 1);
}

}  // namespace
