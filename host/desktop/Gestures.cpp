/*
 * Keeps the fingers that are down between calls, and moves, lifts and lands them frame by frame.
 */
#include "host/desktop/Gestures.h"

#include "engine/input/EventDispatcher.h"

void GesturePlayer::play(int frame) {
    auto& dispatcher = engine::EventDispatcher::shared();
    for (auto finger = m_fingers.begin(); finger != m_fingers.end();) {
        auto [number, gesture] = *finger;
        int age = frame - gesture->frame;
        if (gesture->from != gesture->to) {
            // With a length of 10 the finger is halfway at age 5.
            dispatcher.touchMove(number, gesture->from + (gesture->to - gesture->from) * (float(age) / float(gesture->length)));
        }
        bool isOver = age >= gesture->length;
        if (isOver) dispatcher.touchUp(number, gesture->to);
        finger = isOver ? m_fingers.erase(finger) : std::next(finger);
    }
    for (auto& gesture : m_gestures) {
        // Frames have to come one by one: a skipped one would lose the gestures that begin in it.
        if (gesture.frame != frame) continue;
        // Lifted fingers are already erased, so a number given back in this frame can be taken
        // again.
        int number = 0;
        while (m_fingers.contains(number)) ++number;
        m_fingers[number] = &gesture;
        dispatcher.touchDown(number, gesture.from);
    }
}
