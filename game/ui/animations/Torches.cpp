#include "game/ui/animations/Torches.h"

#include "engine/draw/Sprite.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

void lightTorch(Node* place) {
    constexpr float bowlBelowFlames = 20;
    auto* bowl = CCLoadSprite::createSprite("torch_bowl.png");
    bowl->setPosition(0, -bowlBelowFlames);
    place->addChild(bowl, -1);
    addParticles(place, "UiFire", 4);
}
