#include "game/ui/popups/SecondTapGuard.h"

#include "engine/base/Events.h"
#include "engine/system/Clock.h"
#include "engine/widgets/ScrollEvents.h"

using namespace engine;

namespace {

constexpr float longestTap = 30;   // a finger that goes further drags
constexpr float widestHabit = 80;  // who taps again by habit misses the first place by less

// A triple tap is over by then, and of a series at four a second every second tap counts.
constexpr double pauseFromLanding = 0.47;
constexpr double pauseFromLifting = 0.37;  // after a long press

constexpr double glance = 0.25;  // nobody sees what has changed and taps it sooner

double now() { return Clock::shared().frameTime(); }

bool isTap(const Touch& touch) { return touch.getLocation().distance(touch.getStartLocation()) < longestTap; }

}  // namespace

SecondTapGuard& SecondTapGuard::shared() {
    static auto& guard = *new SecondTapGuard;
    return guard;
}

SecondTapGuard::SecondTapGuard() {
    takesQuickTaps = true;
    onBegan = [this](Touch* touch) {
        m_landedAt = now();
        touch->setQuick(isTooSoon(*touch));
        return true;
    };
    onEnded = [this](Touch* touch) {
        bool isSecond = touch->isQuick() || isTooSoon(*touch);  // a broad thumb is taken for two fingers that land at once
        touch->setQuick(isSecond && isTap(*touch));
        if (isTap(*touch) && !isSecond) m_last = Tap{touch, std::max(m_landedAt + pauseFromLanding, now() + pauseFromLifting)};
    };
    Events::shared().add(fingerHasOnlyScrolled, this, [this](Object* finger) {
        if (m_last && m_last->finger == finger) m_last.reset();
    });
}

void SecondTapGuard::startAnew() {
    if (m_last) m_last->end = std::max(m_last->end, now() + glance);
}

void SecondTapGuard::prolong() {
    if (m_last && now() < m_last->end) startAnew();
}

bool SecondTapGuard::isTooSoon(const Touch& touch) const {
    return m_last && now() < m_last->end && touch.getLocation().distance(m_last->finger->getLocation()) < widestHabit;
}
