#pragma once

#include "engine/base/Weak.h"
#include "engine/input/Touch.h"
#include "engine/scene/Node.h"
#include "engine/system/Clock.h"

#include <string>
#include <vector>

/// Players tap twice or three times when an answer is slow, or by habit. A further tap would pay again, or answer a question that
/// nobody has read yet: for a moment after a tap that counts, others close by are not heard, neither by the same button nor by
/// whatever has come up or moved there, unless it is made for quick taps. They don't prolong that moment: who goes on tapping is
/// heard again and again. Who taps another button that stood beside the first one means it, and fingers that pull or spread do as
/// they like.
class SecondTapGuard : public engine::TouchListener {
public:
    static SecondTapGuard& shared();
    SecondTapGuard();

    /// Lengthens the time in which a second tap does not count, since something has changed under the player's finger by itself:
    /// a view has gone, or comes up long after the tap that has asked for it, or a wheel has ended. If that began right after a
    /// tap, or he has tapped since, he may tap there again before he can have seen it.
    void prolong(double since = engine::Clock::shared().frameTime());

    /// What the player is tapping at this moment, in the words that stand there, and empty when he taps nothing: then the game
    /// acts by itself. What he answers to a question counts as the tap before it.
    std::string titleTapped() const;

    /// Whether the last finger has landed while the player was writing. Beside the popup in which he writes, it puts the keyboard
    /// away, and no more.
    bool hasEndedWriting() const { return m_hasEndedWriting; }

private:
    struct Target {
        engine::Weak<engine::Node> node;
        engine::Vec2 place;
    };
    /// A tap that counted.
    struct Tap {
        engine::Ref<engine::Touch> finger;
        double lifted;
        double end;  // of the time in which it keeps others away
        engine::Weak<engine::Node> screen;
        std::vector<Target> others = {};  // what else the player could have tapped
        bool isWellAimed = false;         // no miss that the next tap corrects

        bool isNear(const engine::Touch& touch) const;
        /// Whether what would be tapped at a place is another target than his, and was there already.
        bool hasShownTargetAt(engine::Vec2 place) const;
    };

    bool isHabit(const engine::Touch& touch) const;
    bool isOfOneThumb(const engine::Touch& touch) const;
    void remember(engine::Touch* touch);
    bool hasTappedWithin(double seconds) const;

    std::vector<Tap> m_taps;  // close to each other
    double m_landedAt = 0;    // the last finger
    double m_tappedAt = 0;    // the last tap that counted
    bool m_hasEndedWriting = false;
    std::string m_title;  // of what it has hit
};
