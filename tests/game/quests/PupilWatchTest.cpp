/*
 * Feeds a watch over a tutorial player with made-up sightings and checks the advice that comes
 * back, with no game running. A test names the steps with beginStep, then calls advise in slices
 * of a tenth of a second. The watch keeps what it has seen between calls, so a fresh one is built
 * for each case. The tests cover which sighting brings which advice and how soon, how often a
 * chapter may begin anew, and steps that repeat without end.
 */
#include "game/quests/tutorial/PupilWatch.h"

#include <gtest/gtest.h>

namespace {

using Advice = PupilWatch::Advice;
using enum PupilWatch::Target;

constexpr float tick = 0.1f;

/// The first advice that is not to wait; `Wait` if none comes in this time.
Advice adviceWithin(float seconds, PupilWatch& watch, const PupilWatch::Sight& sight) {
    // With zero seconds the loop makes no call at all and the answer is Wait. Cases whose earliest
    // time is 0 rely on this.
    for (float passed = 0; passed < seconds; passed += tick)
        if (auto advice = watch.advise(sight, tick); advice.kind != Advice::Wait) return advice;
    return {Advice::Wait};
}

TEST(PupilWatchTest, KnowsByWhatItIsToldWhetherThePupilGetsOn) {
    // The last case shows what patience does: with 5 the advice comes after about 5 seconds
    // instead of about 15. It is to begin anew although the time is up, because something is still
    // sought.
    const struct {
        const char* story;
        PupilWatch::Sight sight;
        float earliest, latest;  // seconds between which it says so; where they are equal, it only waits
        Advice::Kind kind;
        std::string stepId = {};
    } cases[] = {
        {"looks at what he is to tap", {.target = Shown}, 600, 600, Advice::Wait},
        {"finds nothing to tap", {.target = Sought}, 14, 16, Advice::BeginAnew, "chapter"},
        {"finds nothing, and has nowhere to begin", {.target = Sought}, 14, 16, Advice::LetGo},
        {"reads something else first", {.target = Sought, .isReading = true}, 600, 600, Advice::Wait},
        {"has left the menu", {.target = Lost}, 0.9f, 1.2f, Advice::GoBack, "room"},
        {"taps in vain", {.target = Shown, .tapsInVain = 9}, 0, 0.2f, Advice::BeginAnew, "chapter"},
        {"taps while the answer is due", {.target = Shown, .tapsInVain = 9, .isAnswerDue = true}, 600, 600, Advice::Wait},
        {"seeks while the answer is due", {.target = Sought, .isAnswerDue = true}, 119, 136, Advice::BeginAnew, "chapter"},
        {"has no line", {.target = Sought, .hasLine = false}, 600, 600, Advice::Wait},
        {"has seen enough", {.isTimeUp = true}, 0, 0.2f, Advice::GoOn},
        {"has seen enough, but the answer is due", {.isTimeUp = true, .isAnswerDue = true}, 119, 121, Advice::GoOn},
        {"waits for an army that does not leave",
         {.target = Sought, .patience = 5, .isTimeUp = true},
         4,
         6,
         Advice::BeginAnew,
         "chapter"},
    };
    for (auto& [story, told, earliest, latest, kind, stepId] : cases) {
        PupilWatch watch;
        // One watch serves both stretches of a case, so their times add up. For the bounds 14 and
        // 16 it must wait through 14 seconds and speak within the next 2.
        for (auto* id : {"room", "menu", "button"}) watch.beginStep(id, true);
        auto sight = told;
        if (kind != Advice::LetGo) sight.chapter = "chapter";
        // The step just before the last is out of reach, so a pupil who has left the menu must be
        // sent past it, back to "room".
        sight.isInReach = [](auto& id) { return id != "menu"; };
        EXPECT_EQ(adviceWithin(earliest, watch, sight).kind, Advice::Wait) << story;
        if (earliest == latest) continue;
        auto advice = adviceWithin(latest - earliest, watch, sight);
        EXPECT_EQ(advice.kind, kind) << story;
        EXPECT_EQ(advice.stepId, stepId) << story;
    }
}

TEST(PupilWatchTest, GivesUpAChapterThatFailsAgain) {
    // Without a loss a chapter may begin anew once, and the second failure ends in LetGo. When a
    // loss is heard of before each failure, it may begin anew twice.
    for (auto [isLost, most] : {std::pair{false, 1}, {true, 2}}) {
        PupilWatch watch;
        PupilWatch::Sight inVain{.target = Shown, .tapsInVain = 9, .chapter = "barracks"};
        for (int times = 0; times < most; ++times) {
            if (isLost) watch.hearOfLoss();
            EXPECT_EQ(watch.advise(inVain, tick).kind, Advice::BeginAnew);
            watch.beginStep("room", true);
        }
        if (isLost) watch.hearOfLoss();
        EXPECT_EQ(watch.advise(inVain, tick).kind, Advice::LetGo);
        inVain.chapter = "army";
        EXPECT_EQ(watch.advise(inVain, tick).kind, Advice::BeginAnew) << "another chapter may work";
    }
}

/// As when the server hurries no work, however often he asks.
TEST(PupilWatchTest, EndsAWayThatLeadsInCircles) {
    PupilWatch watch;
    int rounds = 0;
    do {
        watch.beginStep("room", true);
        watch.beginStep("button", true);
        // Steps keep changing here, so only their repetition can end the wait. The limit of 100
        // stops the test if the watch never speaks; 11 to 29 rounds pass.
        ++rounds;
    } while (rounds < 100 && watch.advise({.target = Shown, .chapter = "wall"}, tick).kind == Advice::Wait);
    EXPECT_GT(rounds, 10);
    EXPECT_LT(rounds, 30);
}

}  // namespace
