/*
 * Lays a dark, partly transparent layer behind a room's view, and posts the news when that view
 * leaves.
 */
#include "game/castle/popups/RoomBase.h"

#include "engine/draw/ColorLayer.h"
#include "game/app/News.h"
#include "game/base/News.h"
#include "game/castle/CrazyParam.h"

using namespace engine;

RoomBase::RoomBase() : m_crazyParam(CrazyParam::getInstance()) {}

bool RoomBase::init() {
    addChild(ColorLayer::create({0, 0, 0, 200}));
    return true;
}

void RoomBase::onExit() { post(News::sceneChanged); }
