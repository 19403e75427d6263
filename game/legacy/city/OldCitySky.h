#pragma once

#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/city/OldCityPart.h"
#include "game/legacy/MapWeather.h"

/// Day and night over the old city by the device's clock, its weather and its water.
class OldCitySky : public OldCityPart {
public:
    enum class Water { Calm, Lively };

    explicit OldCitySky(ImperialScene& scene);

    static bool isNight(int hour);
    /// How dark it is, from 0 by day to 1 in the dead of night.
    static float darkness(int hour, int minute);

    /// Starts the weather that the city's style begins with.
    void startWeather();
    /// Changes day, night and weather. Called once a second, with the seconds that the city has stood.
    void tick(int seconds);
    void changeDayOrNight();
    void showRain() { m_weather->showRain(); }
    void makeWater(Water water);

private:
    void showDay();
    void showNight(float darkness);
    void addNightShades();
    void lightTorches();
    void addNightLight();
    void addLight(int kind, const engine::Node* building, const std::string& layout);

    void playWaveParticle(float);

    ParticleGroup m_torchFires, m_fountainJets, m_currents;
    CCSafeObject<MapWeather> m_weather;
};
