#include "game/world/WorldController.h"

#include "game/app/CCSafeNotificationCenter.h"
#include "game/app/NotBuilt.h"

#include <chrono>

namespace {

double deviceMilliseconds() {
    using namespace std::chrono;
    return duration<double, std::milli>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

WorldController* WorldController::getInstance() {
    static WorldController controller;
    return &controller;
}

int WorldController::getMapTypeByDefault() { return notBuilt("know the usual map"); }
engine::Vec2 WorldController::getPointByIndex(int, int) const { return notBuilt("find a tile on the map"); }
void WorldController::doWhenBackToGame() { notBuilt("fetch the map anew after a pause"); }
void WorldController::doResumeForGLSource(float) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("applicationWillEnterForeground");
}

double WorldController::getTime() const { return deviceMilliseconds() + m_clockOffset; }

void WorldController::resetTime(double serverMilliseconds) { m_clockOffset = serverMilliseconds - deviceMilliseconds(); }

bool WorldController::isViewOnAllianceGround() const { return notBuilt("tell whose ground the world map shows"); }

engine::Vec2 WorldController::getCrossPointAtCity(const MarchInfo&, float) const { return notBuilt("find where a march meets a city"); }
