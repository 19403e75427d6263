/*
 * Builds torches from a bowl picture and flames, either plain effects or a fire that answers taps.
 */
#include "game/ui/animations/Torches.h"

#include "engine/draw/Sprite.h"
#include "game/ui/animations/ParticleFireAni.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

void addTorchBowl(Node* place) {
    constexpr float belowFlames = 20;
    auto* bowl = CCLoadSprite::createSprite("torch_bowl.png");
    // The place marks the flames, so the bowl hangs 20 below it; its negative order draws it
    // behind them.
    bowl->setPosition(0, -belowFlames);
    place->addChild(bowl, -1);
}

void lightTorch(Node* place) {
    addTorchBowl(place);
    addParticles(place, "UiFire", 4);
}

void lightLivelyTorches(std::initializer_list<Node*> places) {
    for (auto* place : places) place->addChild(ParticleFireAni::create());
}
