#pragma once

#include "engine/input/Touch.h"

#include <optional>

/// Players tap twice or three times when an answer is slow, or by habit. A further tap would pay again, or answer a question that
/// nobody has read yet: for a moment after a tap that counts, what isn't made for quick taps misses others close by, whatever has
/// come up or stayed. Those renew nothing: who goes on tapping is heard again and again. Fingers that pull or spread do as they
/// like.
class SecondTapGuard : public engine::TouchListener {
public:
    static SecondTapGuard& shared();
    SecondTapGuard();

    /// Something has changed under the player's finger by itself: a wheel has ended, or a view comes up long after the tap that
    /// has asked for it. That counts as another tap, but only until he can have seen it.
    void startAnew();
    /// A view has gone. Who taps the way back in quick succession may have done that, and not mean what lies behind.
    void prolong();

private:
    struct Tap {
        engine::Ref<engine::Touch> finger;
        double end;  // of the time in which it keeps others away
    };

    bool isTooSoon(const engine::Touch& touch) const;

    std::optional<Tap> m_last;  // that counted
    double m_landedAt = 0;
};
