#include "game/city/CityBackdrop.h"

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "game/base/LocalController.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

Size screen() { return Director::shared().getWinSize(); }

/// Where the layers stand while the view is in the middle: the sky first, the city wall last.
constexpr float heights[] = {900, 260, 535, 500, 440, 385, 340, 225, 250};

/// Two pictures that meet in the middle.
Node* halves(Sprite* left, Sprite* right) {
    auto* both = Node::create();
    both->setCascading(true);
    both->addChild(left);
    both->addChild(right);
    left->setAnchorPoint({1, 0.5f});
    right->setAnchorPoint({0, 0.5f});
    return both;
}

NineSlice* stretched(std::string_view name, float width, float height = 0) {
    auto* strip = CCLoadSprite::createScale9Sprite(name);
    strip->setContentSize({width, height > 0 ? height : strip->getContentSize().height});
    return strip;
}

struct LightOfHour {
    float hour;
    Daylight light;
};
constexpr LightOfHour lights[] = {
    {0, {{104, 98, 150}, {98, 102, 140}}},      {1, {{64, 76, 126}, {72, 84, 124}}},
    {4, {{64, 76, 126}, {72, 84, 124}}},        {5.5f, {{255, 196, 176}, {196, 176, 180}}},
    {7.5f, {{255, 255, 255}, {255, 255, 255}}}, {17, {{255, 255, 255}, {255, 255, 255}}},
    {20, {{255, 212, 168}, {244, 212, 178}}},   {22, {{206, 144, 158}, {172, 146, 162}}},
    {24, {{104, 98, 150}, {98, 102, 140}}},
};

Color3 mixed(Color3 from, Color3 to, float amount) {
    auto mix = [=](uint8_t a, uint8_t b) { return uint8_t(float(a) + (float(b) - float(a)) * amount); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b)};
}

constexpr Color3 rainClouds{150, 160, 172};

/// What can't be seen at all is not drawn either.
void fade(Node* picture, float strength) {
    picture->setOpacity(int(strength * 255));
    picture->setVisible(strength > 0);
}

}  // namespace

Daylight Daylight::at(float hour) {
    auto* next = std::ranges::find_if(lights, [=](auto& light) { return light.hour > hour; });
    if (next == std::end(lights)) return lights[0].light;
    auto& last = next[-1];
    float passed = (hour - last.hour) / (next->hour - last.hour);
    return {mixed(last.light.sky, next->light.sky, passed), mixed(last.light.land, next->light.land, passed)};
}

Daylight Daylight::clouded(float clouds) const {
    constexpr float shade = 0.15f;
    return {mixed(sky, black, clouds * shade), mixed(land, black, clouds * shade), clouds};
}

float Daylight::night() const {
    constexpr float dusk = 190, dark = 110;  // how red the land still is
    return std::clamp((dusk - float(land.r)) / (dusk - dark), 0.f, 1.f);
}

CityBackdrop::CityBackdrop() {
    drawBackPic();
    onPosChanged({screen().width / 2, screen().height / 2}, 1);
}

void CityBackdrop::drawBackPic() {
    float skyHeight = (screen().height - heights[0]) * 2;
    auto* sky = CCLoadSprite::createSprite("sky.jpg");
    sky->setContentSize({880, std::max(skyHeight, 800.f)});
    addStars(sky);
    addRainClouds(sky);
    addClouds(sky);
    auto* sea = stretched("sea.png", 1000, 520);
    makeWater(sea);
    auto* headland = CCLoadSprite::createSprite("bg4.png");
    headland->setPositionX(340);
    addLights(headland, "city_lights_4.png");
    auto* shore = Node::create();
    shore->setCascading(true);
    shore->addChild(headland);
    auto* hills = stretched("bg3.png", 1200);
    addLights(hills, "city_lights_3.png");
    auto* meadow = stretched("bg2.png", 1250);
    addLights(meadow, "city_lights_2.png");
    auto *wallOnTheLeft = CCLoadSprite::createSprite("wall_1.png"), *wallOnTheRight = CCLoadSprite::createSprite("wall_2.png");
    addLights(wallOnTheLeft, "city_lights_left.png");
    addLights(wallOnTheRight, "city_lights_right.png");

    m_layers = {sky,
                sea,
                halves(CCLoadSprite::createSprite("mountain2_1.png"), CCLoadSprite::createSprite("mountain2_2.png")),
                halves(CCLoadSprite::createSprite("mountain1_1.png"), CCLoadSprite::createSprite("mountain1_2.png")),
                shore,
                hills,
                meadow,
                stretched("bg1.png", 1300),
                halves(wallOnTheLeft, wallOnTheRight)};
    for (auto& layer : m_layers) addChild(layer);
}

void CityBackdrop::addStars(Node* sky) {
    auto* stars = Node::create();
    stars->setCascading(true);
    for (float x : {0.25f, 0.75f}) {
        auto* half = CCLoadSprite::createSprite("city_stars.png");
        half->setPosition(sky->getContentSize().width * x, 420);
        stars->addChild(half);
    }
    auto* moon = CCLoadSprite::createSprite("city_moon.png");
    moon->setPosition(sky->getContentSize().width / 2 + 190, 500);
    stars->addChild(moon);
    sky->addChild(stars);
    m_nightPictures.emplace_back(stars);
}

void CityBackdrop::addClouds(Node* sky) {
    if (itemFor("game_platform")->integer("on") > 0) return;
    m_clouds = CCCommonUtils::createNode("res/Castle_Newtownyun.csb");
    if (!m_clouds) return;
    m_clouds->setPosition(sky->getContentSize().width / 2, 0);
    m_clouds->setCascading(true);
    sky->addChild(m_clouds);
}

void CityBackdrop::addRainClouds(Node* sky) {
    m_rainClouds = ColorLayer::create({rainClouds.r, rainClouds.g, rainClouds.b, 0}, sky->getContentSize());
    sky->addChild(m_rainClouds);
}

/// Lights the windows that a picture has. The lights are blurred and need only half its resolution.
void CityBackdrop::addLights(Node* picture, std::string_view name) {
    auto* windows = CCLoadSprite::createSprite(name);
    windows->setContentSize(picture->getContentSize());
    windows->setAnchorPoint({0, 0});
    picture->addChild(windows);
    m_nightPictures.emplace_back(windows);
}

/// Glints on the water, below the horizon.
void CityBackdrop::makeWater(Node* sea) {
    auto [width, height] = sea->getContentSize();
    if (auto* glints = ParticleController::createParticle("River_R", {width / 2, height - 80})) sea->addChild(glints);
}

void CityBackdrop::onPosChanged(Vec2 view, float scale) {
    Vec2 middle{screen().width / 2, screen().height / 2};
    Vec2 moved = (view - middle) / scale;
    for (size_t i = 0; i < m_layers.size(); ++i) {
        float nearness = float(i);
        m_layers[i]->setScale(1 + scale * nearness / 20);
        m_layers[i]->setPosition(middle.x + moved.x * (0.1f + 0.05f * nearness), heights[i] + moved.y * 0.01f * (nearness + 1));
    }
}

void CityBackdrop::changeDayNight(const Daylight& light) {
    for (auto& layer : m_layers) layer->setColor(layer == m_layers[0] ? light.sky : light.land);
    if (m_clouds) m_clouds->setColor(light.sky);
    constexpr float thickest = 0.75f;
    m_rainClouds->setColor(mixed(black, rainClouds, float(light.sky.g) / 255));
    fade(m_rainClouds, light.clouds * thickest);
    for (auto& picture : m_nightPictures) fade(picture, light.night());
}
