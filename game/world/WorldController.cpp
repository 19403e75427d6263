#include "game/world/WorldController.h"

#include "engine/system/Clock.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"
#include "game/models/GlobalData.h"

namespace {

double deviceMilliseconds() { return double(engine::Clock::shared().wallTime()); }

}  // namespace

WorldController* WorldController::getInstance() { return PlayerObjects::get<WorldController>(); }

int WorldController::getMapTypeByDefault() { return notBuilt("know the usual map"); }

int WorldController::getMapXByType(int type) const {
    constexpr int kingdomFight = 2;
    return type == kingdomFight ? GlobalData::shared()->ckfWorldRow : 1201;
}

engine::Vec2 WorldController::getPointByIndex(int index, int width, int height) const {
    if (width < 0) width = getMapXByType(mapType);
    if (height < 0) height = getMapYByType(mapType);
    if (index < 1 || index > int64_t(width) * height) return {1, 1};
    return {float((index - 1) % width), float((index - 1) / width)};
}

int WorldController::getIndexByPoint(engine::Vec2 point, int width, int height) const {
    if (width < 0) width = getMapXByType(mapType);
    if (height < 0) height = getMapYByType(mapType);
    int x = int(std::floor(point.x)), y = int(std::floor(point.y));
    return x < 0 || y < 0 || x >= width || y >= height ? 0 : x + y * width + 1;
}

void WorldController::doWhenBackToGame() { notBuilt("fetch the map anew after a pause"); }
void WorldController::doResumeForGLSource(float) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("applicationWillEnterForeground");
}

double WorldController::getTime() const { return deviceMilliseconds() + m_clockOffset; }

void WorldController::resetTime(double serverMilliseconds) { m_clockOffset = serverMilliseconds - deviceMilliseconds(); }

bool WorldController::isViewOnAllianceGround() const { return notBuilt("tell whose ground the world map shows"); }

engine::Vec2 WorldController::getCrossPointAtCity(const MarchInfo&, float) const { return notBuilt("find where a march meets a city"); }

void WorldController::initServerMapPos() { notBuilt("place the kingdom among the others"); }
void WorldController::enterMap(int) { notBuilt("enter a map"); }
void WorldController::initMarchInfo(const engine::Array*) { notBuilt("know the player's marches"); }
void WorldController::initTreasureInfo(const engine::Array*) { notBuilt("know the player's treasure maps"); }
void WorldController::clearTreasureInfo() { notBuilt("forget the treasure maps"); }
void WorldController::getServerList() { notBuilt("ask for the list of kingdoms"); }
void WorldController::parseServerList(const engine::Dictionary*) { notBuilt("know the other kingdoms"); }
