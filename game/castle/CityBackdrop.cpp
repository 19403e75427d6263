/*
 * Builds the scenery behind the castle as a stack of pictures and shifts them at different rates
 * to give depth. The constructor adds them from back to front, and a picture's index in `m_layers`
 * serves as its nearness, from which `onPosChanged` works out scale and shift. Inserting or
 * reordering a layer therefore also changes how the layers after it move.
 */
#include "game/castle/CityBackdrop.h"

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "game/base/PlayersBuild.h"
#include "game/base/WindowSize.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

constexpr float skyline = 900;

/// Two pictures that meet in the middle: "wall_1.png" and "wall_2.png".
Node* halves(std::string_view name) {
    auto* both = Node::create();
    for (int half : {1, 2}) {
        auto* picture = CCLoadSprite::createSprite(fmt::format("{}_{}.png", name, half));
        // Each half is anchored at its inner edge, so the seam stays on the node's origin at any
        // scale.
        picture->setAnchorPoint({half == 1 ? 1.f : 0.f, 0.5f});
        both->addChild(picture);
    }
    return both;
}

// A height of 0 keeps the picture's own height, so that only the width is set.
NineSlice* stretched(std::string_view name, float width, float height = 0) {
    auto* strip = CCLoadSprite::createScale9Sprite(name);
    strip->setContentSize({width, height > 0 ? height : strip->getContentSize().height});
    return strip;
}

void addClouds(Node* sky) {
    if (isPlayersBuild()) return;
    auto* clouds = CCCommonUtils::createNode("res/Castle_Newtownyun.csb");
    if (!clouds) return;
    clouds->setPosition(sky->getContentSize().width / 2, 0);
    sky->addChild(clouds);
}

Node* createSky() {
    constexpr float width = 900;  // fills the window also where it looks at the castle's corners from close by
    auto* sky = CCLoadSprite::createSprite("sky.jpg");
    // A window 1400 high gives 1000; from 1300 downwards the minimum of 800 holds. The size must
    // be set before `addClouds`, which centres the clouds by it.
    sky->setContentSize({width, std::max((windowSize().height - skyline) * 2, 800.f)});
    addClouds(sky);
    return sky;
}

/// With glints on the water, below the horizon.
Node* createSea() {
    auto* sea = stretched("sea.png", 1000, 520);
    auto [width, height] = sea->getContentSize();
    if (auto* glints = ParticleController::createParticle("River_R", {width / 2, height - 80})) sea->addChild(glints);
    return sea;
}

/// A headland to the right of the middle.
Node* createShore() {
    auto* shore = Node::create();
    auto* headland = CCLoadSprite::createSprite("bg4.png");
    headland->setPositionX(340);
    shore->addChild(headland);
    return shore;
}

}  // namespace

CityBackdrop::CityBackdrop() {
    drawBackPic();
    // `addLayer` sets no position, so this call puts the layers in their places, with no shift.
    onPosChanged({windowSize().width / 2, windowSize().height / 2}, 1);
}

/// Adds the layers, from the farthest to the nearest.
void CityBackdrop::drawBackPic() {
    addLayer(createSky(), skyline);
    addLayer(createSea(), 260);
    addLayer(halves("mountain2"), 535);
    addLayer(halves("mountain1"), 500);
    addLayer(createShore(), 440);
    addLayer(stretched("bg3.png", 1200), 385);
    addLayer(stretched("bg2.png", 1250), 340);
    addLayer(stretched("bg1.png", 1300), 225);
    addLayer(halves("wall"), 250);
}

void CityBackdrop::addLayer(Node* picture, float height) {
    m_layers.push_back({picture, height});
    addChild(picture);
}

void CityBackdrop::onPosChanged(Vec2 view, float scale) {
    Vec2 middle{windowSize().width / 2, windowSize().height / 2};
    // Dividing by the scale turns screen distance into castle distance. With the view 100 right of
    // the middle at scale 2, `moved.x` is 50: the sky (index 0) shifts by 5, the wall (index 8) by
    // 25 and grows to 1.8.
    Vec2 moved = (view - middle) / scale;
    for (size_t i = 0; i < m_layers.size(); ++i) {
        float nearness = float(i);
        auto& [picture, height] = m_layers[i];
        picture->setScale(1 + scale * nearness / 20);
        picture->setPosition(middle.x + moved.x * (0.1f + 0.05f * nearness), height + moved.y * 0.01f * (nearness + 1));
    }
}
