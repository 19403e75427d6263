#pragma once

#include "engine/scene/Scene.h"

/// Leads the player to what a quest asks for, with a hand that points.
class TaskGuideController : public engine::Layer {
public:
    enum Target : int { None = -1, Artifact = 15, VillageGoods = 17 };

    static TaskGuideController* share();

    /// Has the hand point at a node, while there is a target.
    void addForTaskGuide(engine::Node* node);

    int targetKind = None;
};
