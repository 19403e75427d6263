#pragma once

#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"

/// Sunshine, rain and snow in front of a map of building places.
class MapWeather : public engine::Node {
public:
    /// `scale` enlarges it all, for tablets.
    MapWeather(engine::Node& map, float scale);

    /// Lets the sun come out at dawn, unless it rains, and hides it at nightfall.
    void setDay(bool isDay);
    bool isDay() const { return m_isDay; }
    /// Changes the weather now and then. Called once a second, with the seconds that the map has stood.
    void tick(int seconds);
    void showRain();
    void showSnow() { startFalling("snow"); }
    static bool tossCoin();

private:
    void showSunshine();
    void hideSunshine();
    void setSunAngle(float);
    void startFalling(std::string_view what);
    void clearDrop(float);

    engine::Node& m_map;
    CCSafeObject<engine::Node> m_sunNode = engine::Node::create();
    CCSafeObject<engine::Node> m_dropNode = engine::Node::create();
    CCSafeObject<engine::ParticleSystem> m_weatherParticle;
    bool m_isDay = true;
    bool m_raining = false;
};
