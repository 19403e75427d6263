#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <array>
#include <string_view>
#include <vector>

/// The colours that an hour gives to the sky and to all below it.
struct Daylight {
    engine::Color3 sky, land;
    float clouds = 0;  // how much of the sky they hide, up to 1

    /// Of an hour from 0 to 24, which changes slowly into the next.
    static Daylight at(float hour);
    /// The same hour under rain clouds.
    Daylight clouded(float clouds) const;
    /// How much of the night there is: 0 by day, 1 when stars and lit windows are at their brightest.
    float night() const;
};

/// The land behind the castle, from the sky to the city wall. The nearer a layer, the more it follows the view of the castle.
class CityBackdrop : public engine::Node {
public:
    static CityBackdrop* create() { return engine::make<CityBackdrop>(); }
    CityBackdrop();

    /// The view has moved: with the place of the field's middle on the screen, and its scale.
    void onPosChanged(engine::Vec2 view, float scale);
    void changeDayNight(const Daylight& light);

private:
    void drawBackPic();
    void addClouds(engine::Node* sky);
    void addRainClouds(engine::Node* sky);
    void addStars(engine::Node* sky);
    void addLights(engine::Node* picture, std::string_view name);
    void makeWater(engine::Node* sea);

    std::array<CCSafeObject<engine::Node>, 9> m_layers;  // the sky first
    CCSafeObject<engine::Node> m_clouds;
    CCSafeObject<engine::Node> m_rainClouds;                  // a grey veil
    std::vector<CCSafeObject<engine::Node>> m_nightPictures;  // that fade in when it gets dark
};
