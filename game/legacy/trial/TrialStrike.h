#pragma once

#include "game/legacy/trial/TrialRules.h"

namespace engine {
class Node;
}

/// How an attack looks on the monster. It plays around the origin of a node.
struct TrialStrike {
    /// How long the monster's health takes to fall.
    float duration() const;
    /// Plays the attack in a node, in place of all that this held.
    void showAtkParByType(engine::Node* stage, std::function<void()> onEnd) const;
    /// Lets the damage of one tile appear so many times, somewhere in a field of this height.
    void showReduceBlood(engine::Node* stage, int harm, int chainLength, float height) const;

    TrialRules::Element element;
    bool isStrong;
    bool isLastKill;  // which ends in slow motion
};
