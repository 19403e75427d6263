#pragma once

#include "engine/draw/Particles.h"
#include "game/base/CCSafeObject.h"

/// Sun, rain and snow over the city, as the player's country and the hour have them.
class CityWeather : public engine::Node {
public:
    static CityWeather* create() { return engine::make<CityWeather>(); }
    CityWeather();

    /// Whether the sun is up at an hour of the day.
    static bool isDay(int hour);

    /// Lets chance choose the weather, unless it rains or snows already.
    void showWeather();
    void showRain();
    void showSnow();
    void clearDrop(float = 0);
    /// Lets the sun rise and set; once a second.
    void checkDayTime(int hour);
    /// Turns the sun's rays as the view moves: with the place of the field's middle on the screen, and its scale.
    void setSunAngle(engine::Vec2 view, float scale);

private:
    void startFalling(std::string_view what);
    void showSunshine();
    void hideSunshine();

    CCSafeObject<engine::Node> m_sun;
    CCSafeObject<engine::Node> m_drops;              // on the ground, where rain falls
    CCSafeObject<engine::ParticleSystem> m_falling;  // rain or snow
    bool m_isSunUp = false;
};
