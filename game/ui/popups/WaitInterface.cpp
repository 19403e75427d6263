/*
 * Puts a turning wheel, with a mask if wanted, over a node, a view or the whole scene. The two
 * shorter calls work out the place and leave the building to `show`, which hands the overlay to
 * its parent. While it is on stage it holds a `RefillPause`; on leaving it gives that up and
 * prolongs the guard against second taps.
 */
#include "game/ui/popups/WaitInterface.h"

#include "engine/draw/SpriteBatch.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "engine/scene/Director.h"
#include "engine/system/Clock.h"
#include "game/base/WindowSize.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/SecondTapGuard.h"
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

WaitInterface* WaitInterface::showOver(Node* node, int maskOpacity) {
    if (auto* view = dynamic_cast<PopupBaseView*>(node)) {
        // The player may leave it before the answer, and the wheel goes with it.
        auto size = view->getContentSize();
        return show(view, {size.width / 2, size.height / 2}, size, maskOpacity);
    }
    Node* parent = node->getParent();
    if (dynamic_cast<SpriteBatch*>(parent)) parent = parent->getParent();  // batches hold nothing but sprites
    auto [corner, size] = node->getBoundingBox();
    // The wheel goes to the middle of the node: a corner at (100, 40) and a size of 60 by 20 give
    // (130, 50).
    auto* overlay = show(parent, corner + Vec2{size.width / 2, size.height / 2}, size, maskOpacity);
    // Follows the node's own order among its siblings, but not below 0: a node at 5 gives 5, one
    // at -3 gives 0.
    if (overlay) overlay->setLocalZ(std::max(0, node->getLocalZ()));
    return overlay;
}

WaitInterface* WaitInterface::showOverScreen() {
    auto* overlay = show(Director::shared().getRunningScene(), windowMiddle(), windowSize(), usualOpacity);
    if (overlay) EventDispatcher::shared().addKeyListener(overlay, [](Key key) { return key == Key::Back; });
    return overlay;
}

void WaitInterface::onEnter() {
    m_pause.emplace();
    m_began = Clock::shared().frameTime();
}

/// Guards against a second tap on what the wheel has covered: the answer may come between two taps.
void WaitInterface::onExit() {
    m_pause.reset();
    // Counted from when the wheel came, not from now, so that a tap still guarded at that time
    // stays so. With a wheel from 10.0 to 13.0, a tap guarded until 10.4 is now guarded until
    // 13.25.
    SecondTapGuard::shared().prolong(m_began);
}
