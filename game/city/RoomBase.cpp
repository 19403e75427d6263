/*
 * Lays a half-transparent black ground under a room's popup and announces `scene_changed` when the
 * popup leaves the screen.
 */
#include "game/city/RoomBase.h"

#include "engine/draw/Sprite.h"
#include "game/app/CCSafeNotificationCenter.h"
#include "game/city/CrazyParam.h"

using namespace engine;

RoomBase::RoomBase() : m_crazyParam(CrazyParam::getInstance()) {}

bool RoomBase::init() {
    addChild(ColorLayer::create({0, 0, 0, 200}));
    return true;
}

void RoomBase::onExit() { CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("scene_changed"); }
