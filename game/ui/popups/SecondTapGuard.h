#pragma once

#include "engine/input/Touch.h"

#include <optional>

/// Players tap twice when an answer is slow, or by habit. The second tap would pay twice, or answer a question that nobody has
/// read yet: what isn't made for quick taps misses it, whatever has come up or stayed. Each tap of a series starts the time anew;
/// fingers that pull or spread do as they like.
class SecondTapGuard : public engine::TouchListener {
public:
    static SecondTapGuard& shared();
    SecondTapGuard();

    /// Something has changed under the player's finger by itself: a wheel has ended, or a view comes up long after the tap
    /// that has asked for it. That counts as another tap.
    void startAnew();

private:
    struct Tap {
        engine::Vec2 place;
        double time;  // when the finger was lifted
    };

    bool isSoonAfterLast(const engine::Touch& touch) const;

    std::optional<Tap> m_last;
};
