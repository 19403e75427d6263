/*
 * Draws sun, rain and snow with two nodes and one falling particle system. `checkDayTime` alone
 * turns `m_isSunUp`, and `showSunshine` does nothing while that is false or something falls.
 * `startFalling` hides the sun and sets a timer for `clearDrop`, which ends the fall and lets the
 * sun back if it is day.
 */
#include "game/castle/CityWeather.h"

#include "game/base/WindowSize.h"
#include "game/castle/GameConfig.h"
#include "game/models/State.h"
#include "game/ui/effects/ParticleController.h"

#include <numbers>

using namespace engine;

namespace {

constexpr int nightStartHour = 1, nightEndHour = 4;
constexpr int oneIn = 10;           // how seldom it rains or snows
constexpr float fallSeconds = 60;   // then the last drops come down
constexpr float clearSeconds = 65;  // until the sun comes out

// Measured from straight up: equal `across` and `up` give 45 degrees.
float degreesOf(float across, float up) { return std::atan2(across, up) * 180 / std::numbers::pi_v<float>; }

}  // namespace

CityWeather::CityWeather() : m_sun(Node::create()), m_drops(Node::create()) {
    auto [width, height] = windowSize();
    m_sun->setPosition(width + 50, height - 50);
    m_sun->setScale(0.5f);
    m_drops->setPosition(width / 2, height / 2);
    addChild(m_sun);
    addChild(m_drops);
}

// Hours 1, 2 and 3 are night; 0 and 4 to 23 are day.
bool CityWeather::isDay(int hour) { return hour < nightStartHour || hour >= nightEndHour; }

void CityWeather::showWeather() {
    if (m_falling) return;
    int style = state().cityStyle;
    // A dry city is settled before any number is drawn. What is neither dry nor rainy gets snow.
    if (style == CityStyle::Dry || state().getRand(0, oneIn) > 0) showSunshine();
    else if (style == CityStyle::Rainy) showRain();
    else showSnow();
}

void CityWeather::showRain() {
    startFalling("rain");
    // These come after `startFalling`, whose `clearDrop` would otherwise sweep them away.
    for (auto* name : {"Drop_1", "Drop_2", "Drop_3"})
        if (auto* drops = ParticleController::createParticle(name)) m_drops->addChild(drops);
}

void CityWeather::showSnow() { startFalling("snow"); }

void CityWeather::startFalling(std::string_view what) {
    // `clearDrop` may bring the sun back, so the sun is hidden after it, not before. It also
    // cancels the timer of an earlier fall.
    clearDrop();
    hideSunshine();
    auto [width, height] = windowSize();
    m_falling = ParticleController::createFightingParticle(what, fallSeconds, {width / 2 - 50, height + 10}, true);
    if (m_falling) addChild(m_falling);
    scheduleOnce(&CityWeather::clearDrop, clearSeconds);
}

void CityWeather::clearDrop(float) {
    unschedule(&CityWeather::clearDrop);
    m_drops->removeAllChildren();
    if (m_falling) m_falling->removeFromParent();
    // Must be null before `showSunshine`, which does nothing while something falls.
    m_falling = nullptr;
    showSunshine();
}

void CityWeather::checkDayTime(int hour) {
    if (isDay(hour) == m_isSunUp) return;
    m_isSunUp = !m_isSunUp;
    if (m_isSunUp) showSunshine();
    else hideSunshine();
}

void CityWeather::showSunshine() {
    if (!m_isSunUp || m_falling) return;
    // Old flares go first, or repeated calls would pile them up.
    hideSunshine();
    for (auto* name : {"OpticalFlares_4", "OpticalFlares_1", "OpticalFlares_3", "OpticalFlares_5"})
        if (auto* flare = ParticleController::createParticle(name)) m_sun->addChild(flare);
}

void CityWeather::hideSunshine() { m_sun->removeAllChildren(); }

void CityWeather::setSunAngle(Vec2 view, float scale) {
    constexpr float highestCorner = 2190, firstAngle = 30, lastAngle = 70;
    auto [fieldWidth, fieldHeight] = GameConfig::getInstance()->town.rect;
    auto [width, height] = windowSize();
    Vec2 corner = view + Vec2{fieldWidth / 2, fieldHeight / 2} * (1 + scale);
    float now = degreesOf(corner.x - width / 2, corner.y);
    float furthest = degreesOf(fieldWidth - width / 2, height), nearest = degreesOf(width / 2, highestCorner);
    // Maps `nearest` to 30 degrees and `furthest` to 70, so halfway between them gives 50. Nothing
    // clamps it: a view beyond either end turns the sun further.
    m_sun->setRotation((now - nearest) / (furthest - nearest) * (lastAngle - firstAngle) + firstAngle);
}
