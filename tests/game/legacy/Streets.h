#pragma once

#include "engine/draw/ColorLayer.h"
#include "game/app/SceneController.h"
#include "game/legacy/specials/SpeBuild.h"

/// A piece of meadow in front of the city, for what stands in the old city's streets.
inline engine::Node* layMeadow() {
    auto* meadow = engine::ColorLayer::create({125, 154, 82, 255});
    scenes().getLevelNode(SceneController::SceneLevel)->addChild(meadow, 1, 77);
    return meadow;
}

inline void removeMeadow() { scenes().getLevelNode(SceneController::SceneLevel)->removeChildByTag(77); }

inline SpeBuild* placeSpecial(engine::Node* map, int id, int x, int y) {
    auto* building = SpeBuild::create(id);
    auto* batch = engine::Node::create();
    building->setPosition(float(x), float(y));
    map->addChild(batch);
    map->addChild(building);
    building->setNamePos(x, y, map, batch, 0);
    return building;
}
