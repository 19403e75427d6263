#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"

#include <vector>

/// The land behind the castle, from the sky to the city wall. The nearer a layer, the more it follows the view of the castle.
class CityBackdrop : public engine::Node {
public:
    static CityBackdrop* create() { return engine::make<CityBackdrop>(); }
    CityBackdrop();

    /// Moves the layers with the view of the castle: `view` is where the field's middle lies on the screen.
    void onPosChanged(engine::Vec2 view, float scale);

private:
    void drawBackPic();
    void addLayer(engine::Node* picture, float height);

    struct Layer {
        CCSafeObject<engine::Node> picture;
        float height;  // where it stands while the view is in the middle
    };
    std::vector<Layer> m_layers;  // the sky first
};
