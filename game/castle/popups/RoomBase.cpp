#include "game/castle/popups/RoomBase.h"

#include "engine/draw/ColorLayer.h"
#include "game/base/News.h"

using namespace engine;

bool RoomBase::init() {
    addChild(ColorLayer::create({0, 0, 0, 200}));
    return true;
}

void RoomBase::onExit() { post("scene_changed"); }
