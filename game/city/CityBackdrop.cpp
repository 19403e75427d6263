#include "game/city/CityBackdrop.h"

#include "engine/draw/NineSlice.h"
#include "engine/scene/Director.h"
#include "game/app/CCLoadSprite.h"
#include "game/app/LocalController.h"
#include "game/app/ParticleController.h"
#include "game/common/Layouts.h"

#include <algorithm>

using namespace engine;

namespace {

Size screen() { return Director::shared().getWinSize(); }

/// Where the layers stand while the view is in the middle: the sky first, the city wall last.
constexpr float heights[] = {900, 260, 535, 500, 440, 385, 340, 225, 250};

/// Two pictures that meet in the middle.
Node* halves(std::string_view left, std::string_view right) {
    auto* both = Node::create();
    for (auto [name, anchor] : {std::pair{left, 1.f}, {right, 0.f}}) {
        auto* half = CCLoadSprite::createSprite(name);
        half->setAnchorPoint({anchor, 0.5f});
        both->addChild(half);
    }
    return both;
}

NineSlice* stretched(std::string_view name, float width, float height = 0) {
    auto* strip = CCLoadSprite::createScale9Sprite(name);
    strip->setContentSize({width, height > 0 ? height : strip->getContentSize().height});
    return strip;
}

/// The colours of sky and land at an hour. Between two of them the light changes slowly.
struct Light {
    float hour;
    Color3 sky, land;
};
constexpr Light lights[] = {
    {0, {104, 98, 150}, {98, 102, 140}},      {1, {64, 76, 126}, {72, 84, 124}},        {4, {64, 76, 126}, {72, 84, 124}},
    {5.5f, {255, 196, 176}, {196, 176, 180}}, {7.5f, {255, 255, 255}, {255, 255, 255}}, {17, {255, 255, 255}, {255, 255, 255}},
    {20, {255, 212, 168}, {244, 212, 178}},   {22, {206, 144, 158}, {172, 146, 162}},   {24, {104, 98, 150}, {98, 102, 140}},
};

Color3 mixed(Color3 from, Color3 to, float amount) {
    auto mix = [=](uint8_t a, uint8_t b) { return uint8_t(float(a) + (float(b) - float(a)) * amount); };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b)};
}

Light lightAt(float hour) {
    auto* next = std::ranges::find_if(lights, [=](auto& light) { return light.hour > hour; });
    if (next == std::end(lights)) return lights[0];
    auto& last = next[-1];
    float passed = (hour - last.hour) / (next->hour - last.hour);
    return {hour, mixed(last.sky, next->sky, passed), mixed(last.land, next->land, passed)};
}

}  // namespace

CityBackdrop::CityBackdrop() {
    drawBackPic();
    onPosChanged({screen().width / 2, screen().height / 2}, 1);
}

void CityBackdrop::drawBackPic() {
    float skyHeight = (screen().height - heights[0]) * 2;
    auto* sky = stretched("sky.jpg", 880, skyHeight > 800 ? skyHeight : 800);
    addClouds(sky);
    addNight(sky);
    auto* sea = stretched("sea.png", 1000, 520);
    makeWater(sea);
    auto* headland = CCLoadSprite::createSprite("bg4.png");
    headland->setPositionX(340);
    auto* shore = Node::create();
    shore->addChild(headland);

    m_layers = {sky,
                sea,
                halves("mountain2_1.png", "mountain2_2.png"),
                halves("mountain1_1.png", "mountain1_2.png"),
                shore,
                stretched("bg3.png", 1200),
                stretched("bg2.png", 1250),
                stretched("bg1.png", 1300),
                halves("wall_1.png", "wall_2.png")};
    for (auto& layer : m_layers) {
        layer->setCascading(true);
        addChild(layer);
    }
}

void CityBackdrop::addClouds(Node* sky) {
    if (itemFor("game_platform")->integer("on") > 0) return;
    auto* clouds = CCCommonUtils::createNode("res/Castle_Newtownyun.csb");
    if (!clouds) return;
    clouds->setPosition(sky->getContentSize().width / 2, 0);
    sky->addChild(clouds);
}

void CityBackdrop::addNight(Node* sky) {
    m_night = Node::create();
    m_night->setCascading(true);
    for (float x : {0.25f, 0.75f}) {
        auto* stars = CCLoadSprite::createSprite("city_stars.png");
        stars->setPosition(sky->getContentSize().width * x, 420);
        m_night->addChild(stars);
    }
    auto* moon = CCLoadSprite::createSprite("city_moon.png");
    moon->setPosition(sky->getContentSize().width / 2 + 190, 500);
    m_night->addChild(moon);
    sky->addChild(m_night);
}

/// Glints on the water, below the horizon.
void CityBackdrop::makeWater(Node* sea) {
    auto [width, height] = sea->getContentSize();
    if (auto* glints = ParticleController::createParticle("River_R", {width / 2, height - 90})) sea->addChild(glints);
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

void CityBackdrop::changeDayNight(float hour) {
    auto light = lightAt(hour);
    for (auto& layer : m_layers) layer->setColor(layer == m_layers[0] ? light.sky : light.land);
    m_night->setOpacity(int(std::clamp((150 - float(light.sky.r)) * 3, 0.f, 255.f)));
}
