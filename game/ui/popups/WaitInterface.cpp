#include "game/ui/popups/WaitInterface.h"

#include "engine/scene/Actions.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

WaitInterface* WaitInterface::show(Node* parent, Vec2 centre, Size size, int maskOpacity, float delay) {
    if (!parent) return nullptr;
    auto* overlay = make<WaitInterface>();
    if (maskOpacity >= 0) overlay->addChild(createTouchMask(centre, size, maskOpacity));
    auto* wheel = CCLoadSprite::createSprite("loading_1.png");
    wheel->setPosition(centre);
    wheel->runAction(actions::repeatForever(actions::rotateTo(0.5f, 720)));
    overlay->addChild(wheel);
    if (delay > 0) {
        overlay->setVisible(false);
        overlay->runAction(actions::sequence({actions::delay(delay), actions::show()}));
    }
    parent->addChild(overlay);
    return overlay;
}
