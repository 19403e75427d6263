/*
 * Paints the landscape as nine layers and shifts them at different rates to give depth. The
 * constructor builds the layers and then places them for a centred view at scale 1; later calls to
 * `onPosChanged` set place and size afresh from the view alone. A layer's index is its nearness,
 * its entry in `heights` and its drawing order at once, so these must be changed together.
 */
#include "game/city/CityBackdrop.h"

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <algorithm>

using namespace engine;

namespace {

/// Where the layers stand while the view is in the middle: the sky first, the city wall last.
constexpr float heights[] = {900, 260, 535, 500, 440, 385, 340, 225, 250};

/// Two pictures that meet in the middle.
Node* halves(Sprite* left, Sprite* right) {
    auto* both = Node::create();
    both->addChild(left);
    both->addChild(right);
    // The inner edges of both pictures lie on the node's origin, so the seam stays closed at any
    // scale.
    left->setAnchorPoint({1, 0.5f});
    right->setAnchorPoint({0, 0.5f});
    return both;
}

NineSlice* stretched(std::string_view name, float width, float height = 0) {
    auto* strip = CCLoadSprite::createScale9Sprite(name);
    strip->setContentSize({width, height > 0 ? height : strip->getContentSize().height});
    return strip;
}

}  // namespace

CityBackdrop::CityBackdrop() {
    drawBackPic();
    onPosChanged({windowSize().width / 2, windowSize().height / 2}, 1);
}

void CityBackdrop::drawBackPic() {
    // The sky stands around its height of 900, so it needs twice the distance from there to the
    // window's top. A window 1400 high gives 1000; one of 1200 gives 600, which is raised to 800.
    float skyHeight = (windowSize().height - heights[0]) * 2;
    auto* sky = CCLoadSprite::createSprite("sky.jpg");
    sky->setContentSize({880, std::max(skyHeight, 800.f)});
    addClouds(sky);
    auto* sea = stretched("sea.png", 1000, 520);
    addRiver(sea);
    auto* headland = CCLoadSprite::createSprite("bg4.png");
    // The offset sits on a child because `onPosChanged` overwrites the position of the layer
    // itself.
    headland->setPositionX(340);
    auto* shore = Node::create();
    shore->addChild(headland);

    m_layers = {sky,
                sea,
                halves(CCLoadSprite::createSprite("mountain2_1.png"), CCLoadSprite::createSprite("mountain2_2.png")),
                halves(CCLoadSprite::createSprite("mountain1_1.png"), CCLoadSprite::createSprite("mountain1_2.png")),
                shore,
                stretched("bg3.png", 1200),
                stretched("bg2.png", 1250),
                stretched("bg1.png", 1300),
                halves(CCLoadSprite::createSprite("wall_1.png"), CCLoadSprite::createSprite("wall_2.png"))};
    for (auto& layer : m_layers) addChild(layer);
}

void CityBackdrop::addClouds(Node* sky) {
    if (itemFor("game_platform")->integer("on") > 0) return;
    auto* clouds = CCCommonUtils::createNode("res/Castle_Newtownyun.csb");
    if (!clouds) return;
    clouds->setPosition(sky->getContentSize().width / 2, 0);
    sky->addChild(clouds);
}

/// Glints on the water, below the horizon.
void CityBackdrop::addRiver(Node* sea) {
    auto [width, height] = sea->getContentSize();
    if (auto* glints = ParticleController::createParticle("River_R", {width / 2, height - 80})) sea->addChild(glints);
}

void CityBackdrop::onPosChanged(Vec2 view, float scale) {
    Vec2 middle{windowSize().width / 2, windowSize().height / 2};
    // Dividing by the scale turns the shift on the screen into one in the city's own measure.
    Vec2 moved = (view - middle) / scale;
    for (size_t i = 0; i < m_layers.size(); ++i) {
        float nearness = float(i);
        // The sky keeps its size at any scale; at scale 1 the wall, with index 8, is drawn at 1.4.
        m_layers[i]->setScale(1 + scale * nearness / 20);
        // For a shift of 100 sideways the sky moves 10 and the wall 50; for 100 upwards they move
        // 1 and 9.
        m_layers[i]->setPosition(middle.x + moved.x * (0.1f + 0.05f * nearness), heights[i] + moved.y * 0.01f * (nearness + 1));
    }
}
