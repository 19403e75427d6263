#pragma once

#include "game/base/CCSafeObject.h"

#include <deque>

class FlyHint;

/// The banners that tell the player something in passing. One of them is on the screen at a time.
class HintQueue : public engine::Object {
public:
    static HintQueue& shared();

    /// Shows a banner after those that wait already, but before news. False when one with the same text does.
    bool add(FlyHint* hint);
    /// Treats a banner that has been added as news: it waits for what answers the player, and takes the place of older news of
    /// the same subject.
    void letWait(FlyHint* news);
    bool isAnyWaiting() const { return m_hints.size() > 1; }
    /// Shows the next banner when that on the screen has ended.
    void showNext(float = 0);
    /// Shows the next banner, but only in the next frame: the scene may just be ending.
    void showNextSoon();
    /// Takes the banner away, and forgets those that wait.
    void clear();

private:
    using Hints = std::deque<CCSafeObject<FlyHint>>;

    Hints::iterator firstWaiting();

    Hints m_hints;  // the first is on the screen
};
