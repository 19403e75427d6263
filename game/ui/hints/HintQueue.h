#pragma once

#include "game/base/CCSafeObject.h"

#include <deque>

class FlyHint;

/// The banners that tell the player something in passing. One of them is on the screen at a time.
class HintQueue : public engine::Object {
public:
    static HintQueue& shared();

    /// Shows a banner after those that wait already. False when one with the same text does.
    bool add(FlyHint* hint);
    /// The banner on the screen has ended: the next one comes.
    void showNext(float = 0);
    /// Shows the next banner, but only in the next frame: the scene may just be ending.
    void showNextSoon();
    /// Takes the banner away, and forgets those that wait.
    void clear();

private:
    std::deque<CCSafeObject<FlyHint>> m_hints;  // the first is on the screen
};
