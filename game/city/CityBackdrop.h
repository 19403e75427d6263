#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <array>

/// The land behind the castle, from the sky to the city wall. The nearer a layer, the more it follows the view of the castle.
class CityBackdrop : public engine::Node {
public:
    static CityBackdrop* create() { return engine::make<CityBackdrop>(); }
    CityBackdrop();

    /// The view has moved: with the place of the field's middle on the screen, and its scale.
    void onPosChanged(engine::Vec2 view, float scale);

private:
    void drawBackPic();
    void addClouds(engine::Node* sky);
    void addRiver(engine::Node* sea);

    std::array<CCSafeObject<engine::Node>, 9> m_layers;  // the sky first
};
