#include "game/ui/popups/SecondTapGuard.h"

#include "engine/system/Clock.h"

using namespace engine;

namespace {

constexpr float reach = 30;
constexpr double shortestPause = 0.25;  // nobody sees what has changed and taps it sooner

double now() { return Clock::shared().frameTime(); }

bool isTap(const Touch& touch) { return touch.getLocation().distance(touch.getStartLocation()) < reach; }

}  // namespace

SecondTapGuard& SecondTapGuard::shared() {
    static auto& guard = *new SecondTapGuard;
    return guard;
}

SecondTapGuard::SecondTapGuard() {
    takesQuickTaps = true;
    onBegan = [this](Touch* touch) {
        touch->setQuick(isSoonAfterLast(*touch));
        return true;
    };
    onEnded = [this](Touch* touch) {
        bool isSecond = touch->isQuick() || isSoonAfterLast(*touch);  // a broad thumb is taken for two fingers that land at once
        touch->setQuick(isSecond && isTap(*touch));
        if (isTap(*touch)) m_last = Tap{touch->getLocation(), now()};
    };
}

void SecondTapGuard::startAnew() {
    if (m_last) m_last->time = now();
}

bool SecondTapGuard::isSoonAfterLast(const Touch& touch) const {
    return m_last && now() - m_last->time < shortestPause && touch.getLocation().distance(m_last->place) < reach;
}
