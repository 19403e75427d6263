#pragma once

#include "engine/base/Geometry.h"

#include <map>
#include <vector>

/// A finger that lands in a certain frame, moves evenly and is lifted some frames later.
struct Gesture {
    engine::Vec2 from;
    engine::Vec2 to;
    int frame = 0;
    int length = 1;  // in frames
};

/// Plays recorded fingers in place of a player's.
class GesturePlayer {
public:
    explicit GesturePlayer(std::vector<Gesture> gestures) : m_gestures(std::move(gestures)) {}

    /// Hands what the fingers do in this frame to the event dispatcher.
    void play(int frame);

private:
    std::vector<Gesture> m_gestures;
    std::map<int, const Gesture*> m_fingers;  // those that are down, by their number
};
