#pragma once

#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/city/OldCityPart.h"

/// Day and night over the old city by the device's clock, its weather and its water.
class OldCitySky : public OldCityPart {
public:
    enum class Water { Calm, Lively };

    explicit OldCitySky(ImperialScene& scene);

    static bool isNight(int hour);
    /// From 0 by day to 1 in the dead of night.
    static float darkness(int hour, int minute);

    /// What the city's style begins with.
    void startWeather();
    /// Once a second, with the seconds that the city has stood.
    void tick(int seconds);
    void changeDayOrNight();
    void showRain();
    void makeWater(Water water);

private:
    void showDay();
    void showNight(float darkness);
    void addNightShades();
    void lightTorches();
    void addNightLight();
    void addLight(int kind, const engine::Node* building, const std::string& layout);

    void showSunshine();
    void hideSunshine();
    void setSunAngle(float);
    void startFalling(std::string_view what);
    void clearDrop(float);
    void playWaveParticle(float);

    CCSafeObject<engine::Node> m_sunNode = engine::Node::create();
    CCSafeObject<engine::Node> m_dropNode = engine::Node::create();
    ParticleGroup m_torchFires, m_fountainJets, m_currents;
    CCSafeObject<engine::ParticleSystem> m_weatherParticle;
    bool m_isDay = true;
    bool m_raining = false;
};
