#include "game/ui/popups/SecondTapGuard.h"

#include "engine/system/Clock.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

constexpr int scene = -1, wayBack = -2;  // views have positive numbers

double now() { return Clock::shared().frameTime(); }

bool isOnWayBack(const Touch& touch) {
    if (!state().isHudCreated) return false;
    auto* button = hud().m_popupReturnBtn.get();
    return isNodeVisible(button) && isTouchInside(button, &touch);
}

/// The number of the view in front. The HUD's way back counts as one thing: the player may tap it for one view after the other.
int aimOf(const Touch& touch) {
    auto* view = popups().getCurrentPopupView();
    if (!view) return scene;
    return view->getInFlag() && isOnWayBack(touch) ? wayBack : view->getViewID();
}

}  // namespace

SecondTapGuard::SecondTapGuard() {
    onBegan = [this](Touch* touch) {
        Tap tap{touch->getLocation(), aimOf(*touch), now()};
        swallows = isSecond(tap);
        if (!swallows) m_first = tap;
        return true;
    };
    onEnded = [this](Touch*) {
        if (!swallows) m_first->lastHeld = now();
    };
    covers = [](Vec2) { return false; };  // the wheel taps nothing
}

bool SecondTapGuard::isSecond(const Tap& tap) const {
    constexpr double longestPause = 0.25;  // nobody sees what has come up and taps it sooner
    constexpr float reach = 30;
    return m_first && tap.aim != m_first->aim && tap.lastHeld - m_first->lastHeld < longestPause &&
           tap.place.distance(m_first->place) < reach;
}
