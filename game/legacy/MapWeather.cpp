/*
 * Runs sunshine and falling particles over the map from two nodes placed relative to the window.
 * The owner's ticks choose the weather, while `m_isDay` and `m_raining` decide whether sunshine
 * may start. Rain ends itself by a timer; the sun's rays are turned on a schedule of their own.
 */
#include "game/legacy/MapWeather.h"

#include "game/base/CCMathUtils.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"

using namespace engine;

MapWeather::MapWeather(Node& map, float scale) : m_map(map) {
    m_sunNode->setPosition(windowSize().width + 50 * scale, windowSize().height - 50 * scale);
    m_dropNode->setPosition(windowSize().width / 2, windowSize().height / 2);
    for (Node* node : {m_sunNode.get(), m_dropNode.get()}) {
        node->setScale(scale);
        addChild(node);
    }
}

bool MapWeather::tossCoin() { return CCMathUtils::getRandomInt(0, 9) <= 4; }

void MapWeather::setDay(bool isDay) {
    if (std::exchange(m_isDay, isDay) == isDay) return;
    if (isDay) showSunshine();
    else hideSunshine();
}

void MapWeather::tick(int seconds) {
    // At 160 a won toss brings rain, and a lost one falls through to sunshine, since 160 is also a
    // multiple of 80. Rain from 160 ends at 225, before the tick at 240 asks for sunshine again.
    if (seconds % 160 == 0 && tossCoin()) showRain();
    else if (seconds % 80 == 0) showSunshine();
}

void MapWeather::showSunshine() {
    // Relies on `setDay` having stored the new value before it calls this.
    if (!m_isDay || m_raining) return;
    showSparks(m_sunNode, {"OpticalFlares_4", "OpticalFlares_1", "OpticalFlares_3", "OpticalFlares_5"});
    schedule(&MapWeather::setSunAngle, 1.f / 24);
}

void MapWeather::hideSunshine() {
    m_sunNode->removeAllChildren();
    unschedule(&MapWeather::setSunAngle);
}

/// Turns the rays between 30 and 70 degrees as the camera pans.
void MapWeather::setSunAngle(float) {
    float middle = windowSize().width / 2;
    Size size = m_map.getContentSize();
    Vec2 corner = m_map.localTransform().apply(Vec2{size.width, size.height});
    float now = std::atan2(corner.x - middle, corner.y);
    // Angles from the vertical, seen from the middle of the window's bottom edge to the map's top
    // right corner. The two limits are for an unscaled map panned fully to its top left and to its
    // bottom right; they give 70 and 30 degrees, and halfway between gives 50.
    float flattest = std::atan2(size.width - middle, windowSize().height), steepest = std::atan2(middle, size.height);
    m_sunNode->setRotation((now - steepest) / (flattest - steepest) * 40 + 30);
}

void MapWeather::showRain() {
    constexpr float rainSeconds = 65;
    m_raining = true;
    startFalling("rain");
    m_dropNode->removeAllChildren();
    if (state().cityStyle == CityStyle::Rainy) addParticles(m_dropNode, "Drop", 3);
    // A second rain starts its 65 seconds afresh, where the old timer would cut it short.
    unschedule(&MapWeather::clearDrop);
    scheduleOnce(&MapWeather::clearDrop, rainSeconds);
}

void MapWeather::startFalling(std::string_view what) {
    // Rain and snow share this one slot, so whichever comes later replaces the other.
    if (m_weatherParticle) m_weatherParticle->removeFromParent();
    m_weatherParticle = ParticleController::createFightingParticle(what, 60,
                                                                   {windowSize().width / 2 - 50, windowSize().height + 10}, true);
    if (!m_weatherParticle) return;
    m_weatherParticle->setScale(m_sunNode->getScale());
    addChild(m_weatherParticle);
}

void MapWeather::clearDrop(float) {
    m_raining = false;
    m_dropNode->removeAllChildren();
    if (m_weatherParticle) m_weatherParticle->removeFromParent();
}
