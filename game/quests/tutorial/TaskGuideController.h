#pragma once

#include "game/base/NotBuilt.h"

#include "engine/scene/Node.h"

/// Points a hand at what the player has to tap for a quest.
class TaskGuideController : public engine::Object {
public:
    static constexpr int nothing = -1;

    static TaskGuideController* share() {
        static auto* guide = new TaskGuideController;
        return guide;
    }

    /// Leads the player to where a quest or a daily task is done: its "go", "gotype" and "goTaskGuide".
    void goToQuestTarget(int value, int goType, const std::string& target) { notBuilt("lead the player to a quest's target"); }
    /// Notes what the hand is to point at, by the name that tables give it.
    void getTypeByEnum(const std::string& name) { notBuilt("know what the hand is to point at"); }
    /// Puts the hand on a node, while there is something to point at.
    void addForTaskGuide(engine::Node* node) {
        if (target != nothing) notBuilt("point at what a quest needs");
    }
    void removeTaskGuide() {}

    int target = nothing;  // what the hand points at, by number
    int guideLevel = 0;    // the level that the quest asks for
    int targetValue = 0;   // what it is about, such as a type of building
};
