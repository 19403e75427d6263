#pragma once

#include "game/quests/tutorial/GuideController.h"
#include "tests/game/app/Story.h"

/// A new player who does what the tutorial shows him, and nothing else.
class Pupil : public Story {
public:
    /// Taps the hole, the dialogue or its button until the step has changed. False when it does not. An impatient pupil taps
    /// twice each time.
    static bool doStep(int taps = 1);

protected:
    Pupil();

    static GuideController& guide() { return *GuideController::share(); }
    static std::string step() { return guide().getCurGuideID(); }

    /// Logs in, and arrives where the loading scene would take him.
    void begin(std::string_view player = newcomer);
    void quitAndComeBack();
    static testing::AssertionResult playUntil(std::string_view stepId, int taps = 1);
};
