/*
 * Keeps the last price shown and the time it last rose, so that an order can be held back until
 * the player has seen the new figure.
 */
#include "game/common/prices/QuotedPrice.h"

#include "engine/system/Clock.h"

#include <utility>

static double now() { return engine::Clock::shared().frameTime(); }

int64_t QuotedPrice::quote() {
    int64_t present = m_present();
    // The first quote is no rise, as m_quoted starts at the largest int64_t.
    if (std::exchange(m_quoted, present) < present) m_risenAt = now();
    return present;
}

bool QuotedPrice::hasRisen() const {
    constexpr double secondsToRead = 0.5;
    return m_present() > m_quoted || (m_risenAt && now() - *m_risenAt < secondsToRead);
}
