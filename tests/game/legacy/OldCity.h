#pragma once

#include "game/app/SceneController.h"
#include "game/legacy/ImperialScene.h"
#include "game/models/State.h"

/// Puts the old city in the place of the scene that is shown; no scene switch leads there.
inline ImperialScene* enterOldCity() {
    state().lordInfo.levelUp = player().level;  // or a gift would cover it
    auto* level = scenes().getLevelNode(SceneController::SceneLevel);
    level->removeAllChildren();
    auto* city = ImperialScene::create();
    level->addChild(city);
    return city;
}

inline void leaveOldCity() { ImperialScene::current()->removeFromParent(); }
