/*
 * Runs the old city's day and night, its weather and its water. A regular tick compares the local
 * hour with the night hours: the change to night builds shades and torches once, later ticks
 * adjust the darkness and the building lights, and the change to day clears them all. The flag for
 * day or night is kept in m_weather, and it must change together with the shades, because
 * showNight looks them up by tag. Water is separate and is rebuilt whenever makeWater is called.
 */
#include "game/legacy/city/OldCitySky.h"

#include "engine/draw/ColorLayer.h"
#include "engine/system/Clock.h"
#include "game/base/LocalTime.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCitySpecials.h"
#include "game/legacy/ImperialScene.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr int dusk = 1, dark = 2, dawn = 3, day = 4;  // the hours at which they begin
enum Shade { Black = 10, Blue = 11, Horizon = 12 };
// These tags share nightLightNode with the building types, which are used as tags too, so they
// must differ from the types in hasNightLight.
enum Light { MerchantLight = 5, TavernLight = 6 };

// A type listed here needs a layout named after its number, as addNightLight builds the name from
// it.
bool hasNightLight(int type) {
    using namespace BuildingType;
    constexpr int types[] = {Main,         Alchemist,    TradingPost, Storehouse,  Research,  Watchtower, Forts,
                             AllianceHall, InfantryCamp, CavalryCamp, ArcheryCamp, SiegeCamp, Armoury};
    return std::ranges::count(types, type) > 0;
}

struct Ripples {
    int count;
    ParticleSettings::Varied startSize, endSize;
    float scale;
};

}  // namespace

OldCitySky::OldCitySky(ImperialScene& scene) : OldCityPart(scene) {
    addChild(m_weather = make<MapWeather>(m_map, phoneOrTablet(1, 2.4f)));
    // The flames go above the night layer, so that the shades do not darken them. The currents lie
    // at 91, below the buildings and the shades.
    m_torchFires.setParent(m_map.upperParticleLayer);
    m_fountainJets.setParent(m_map.upperParticleLayer);
    m_currents.setParent(m_map.particleLayer);
}

bool OldCitySky::isNight(int hour) { return hour >= dusk && hour < day; }

// The smaller of the rise after dusk and the fall before day, held between 0 and 1. At 1:30 it is
// 0.5, from 2:00 to 3:00 it is 1, and at 3:15 it is 0.75.
float OldCitySky::darkness(int hour, int minute) {
    float time = float(hour) + float(minute) / 60;
    return std::clamp(std::min((time - dusk) / (dark - dusk), (day - time) / (day - dawn)), 0.f, 1.f);
}

void OldCitySky::startWeather() {
    int style = state().cityStyle;
    // A dry city gets neither water nor weather from here. Of the others, a rainy one has rain on
    // a coin toss and the rest have snow.
    if (style == CityStyle::Dry) return;
    makeWater(Water::Calm);
    if (style != CityStyle::Rainy) m_weather->showSnow();
    else if (MapWeather::tossCoin()) showRain();
}

void OldCitySky::tick(int seconds) {
    // Comes first, so that the weather's tick already knows whether it is day.
    changeDayOrNight();
    m_weather->tick(seconds);
}

void OldCitySky::changeDayOrNight() {
    // The wall clock counts milliseconds, while localTime takes seconds.
    auto now = localTime(Clock::shared().wallTime() / 1000);
    if (isNight(now.tm_hour)) showNight(darkness(now.tm_hour, now.tm_min));
    else if (!m_weather->isDay()) showDay();
}

void OldCitySky::showDay() {
    m_weather->setDay(true);
    m_torchFires.clear();
    m_map.torchBatch->removeAllChildren();
    m_map.nightLayer->removeAllChildren();
    m_map.nightLightNode->removeAllChildren();
}

void OldCitySky::showNight(float darkness) {
    if (m_weather->isDay()) {
        m_weather->setDay(false);
        addNightShades();
        lightTorches();
    }
    // The factors are the opacities of full night: at a darkness of 0.5 the black and blue shades
    // get 45 and the horizon 100.
    for (auto [shade, opacity] : {std::pair{Black, 90.f}, {Blue, 90.f}, {Horizon, 200.f}})
        m_map.nightLayer->getChildByTag(shade)->setOpacity(int(darkness * opacity));
    addNightLight();
}

void OldCitySky::addNightShades() {
    constexpr float below = 250;  // the camera sees so far beyond the map's lower edge
    constexpr float width = OldCityMap::width, height = OldCityMap::height;
    auto* black = ColorLayer::create({0, 0, 0, 255}, {width, height + below});
    black->setAnchorPoint({0, 0});
    black->setPosition(0, -below);
    m_map.nightLayer->addChild(black, 0, Black);

    auto addShade = [&](int tag, float depth, Color3 colour) {
        auto* shade = CCLoadSprite::createScale9Sprite("nightShadow.png");
        shade->setAnchorPoint({0, 0});
        shade->setContentSize({width, depth});
        // Turned by 180 degrees about its corner at the map's top right, the shade reaches left
        // and down. The horizon, a quarter of the height, thus covers the top 547.5 units.
        shade->setRotation(180);
        shade->setPosition(width, height);
        shade->setColor(colour);
        m_map.nightLayer->addChild(shade, 0, tag);
    };
    addShade(Blue, height, {0, 55, 255});
    addShade(Horizon, height / 4, {0, 0, 0});
}

void OldCitySky::lightTorches() {
    for (auto& place : m_map.torchPlaces) {
        auto* bowl = CCLoadSprite::createSprite("Brasier.png");
        bowl->setAnchorPoint({0.5f, 0});
        bowl->setPosition(place->getPosition());
        m_map.torchBatch->addChild(bowl);
        // The flame starts 55 above the bowl's foot. It is not part of the torch batch, so showDay
        // has to clear both.
        m_torchFires.addSeries("UiFire", 3, place->getPosition() + Vec2{-5, 55});
    }
}

/// Adds the lights of the night: each type has one, at its first building.
void OldCitySky::addNightLight() {
    for (auto& [key, shown] : m_scene.places().buildsByKey())
        if (int type = FunBuildController::typeOfKey(key); hasNightLight(type))
            addLight(type, shown.node, fmt::format("pic{}_2_Night", type));
    addLight(MerchantLight, m_scene.specials().find(SpeBuild::Merchant), "picMerchante_Night");
    addLight(TavernLight, m_scene.specials().find(SpeBuild::Tavern), "picjiuguan_2_Night");
}

void OldCitySky::addLight(int kind, const Node* building, const std::string& layout) {
    auto& lights = *m_map.nightLightNode;
    // Runs on each tick of the night, so the light of a hidden or missing special building goes
    // out at the next one.
    if (!building || !building->isVisible()) return lights.removeChildByTag(kind);
    // The tag is the kind, so a second building of the same type finds the light already there.
    if (lights.getChildByTag(kind)) return;
    auto* light = Node::create();
    light->setPosition(building->getParent()->getPosition());
    CCBLoadFile(layout, light);
    lights.addChild(light, 0, kind);
}

void OldCitySky::makeWater(Water water) {
    constexpr std::string_view currents[] = {"Ripple_U", "River_RU", "River_R", "River_RD", "River_D", "River_LD", "River_L"};
    // Clearing first keeps repeated calls from piling up particles.
    m_currents.clear();
    for (size_t i = 0; i < m_map.rivers.size(); ++i) {
        // The names follow the order of the map's rivers, so index 2 is River_R. Calm water keeps
        // just that one and River_RD.
        if (water == Water::Calm && currents[i] != "River_R" && currents[i] != "River_RD") continue;
        for (auto& place : m_map.rivers[i]) m_currents.add(currents[i], place->getPosition());
    }
    if (water == Water::Lively) schedule(&OldCitySky::playWaveParticle, 2);

    m_fountainJets.clear();
    for (int jet = 1; jet <= 4; ++jet) m_fountainJets.add(fmt::format("Fountain_{}", jet), {1010, jet <= 2 ? 1460.f : 1440.f});
}

void OldCitySky::playWaveParticle(float) {
    // The rows match the first two wave groups of the map by index.
    const Ripples kinds[] = {{70, {30, 20}, {60, 10}, 2.2f}, {30, {75, 30}, {120, 15}, 1}};
    for (size_t i = 0; i < std::size(kinds); ++i) {
        for (auto& place : m_map.waves[i]) {
            auto* ripple = ParticleController::createParticle("Ripple", {}, kinds[i].count);
            // Stops before the place is emptied, so places not yet reached keep the ripple of the
            // last round.
            if (!ripple) return;
            ripple->settings.startSize = kinds[i].startSize;
            ripple->settings.endSize = kinds[i].endSize;
            place->removeAllChildren();
            place->setScale(kinds[i].scale);
            place->setRotation(-29);
            place->addChild(ripple);
        }
    }
}
