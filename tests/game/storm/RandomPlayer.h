#pragma once

#include "tests/game/storm/Agreement.h"
#include "tests/game/storm/Curiosity.h"

class PlayedGame;

/// Plays the whole game without knowing it: taps, drags, types, goes back, waits, puts the phone away, logs out and ends the app.
/// He lives through few, long frames, for frames are what a test's time is spent on. Where a tap has quit the game, he opens it
/// again. Some are restless: they look away all the time.
class RandomPlayer {
public:
    RandomPlayer(PlayedGame& played, unsigned seed) : m_played(played), m_dice(seed), m_isRestless(seed >= firstRestlessSeed) {}

    void makeMove();
    /// One step on the way from the loading scene into the game.
    void walkIn();
    /// Tries to get rid of the popup in front.
    void closePopup();
    /// Forgets what he has tried: he would hardly touch a button that he knows too well.
    void lookAfresh() { m_curiosity = {}; }
    /// Does what the tutorial's step asks for.
    void followGuide();

    void wait(float seconds, int frames = 1);

private:
    static constexpr unsigned firstRestlessSeed = 1'000'000;

    void tapSomething();
    void tapAnywhere();
    void drag();
    void pinch();
    void type();
    void goBack();
    void followWhim();
    void visitScreen();
    void idle();
    void pause();
    void logOut();
    void restart();

    void noteView();
    engine::Vec2 anyPlace();

    PlayedGame& m_played;
    Dice m_dice;
    const bool m_isRestless;
    Curiosity m_curiosity;
    const std::pair<const std::string, void (*)(Dice&)>* m_whim = nullptr;  // the last one
    std::string m_view;                                                     // the class of the one in front
};
