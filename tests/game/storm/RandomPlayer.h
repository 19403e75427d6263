#pragma once

#include "tests/game/storm/Agreement.h"
#include "tests/game/storm/Curiosity.h"

class GameDelegate;

/// Plays the whole game without knowing it: taps, drags, types, goes back, waits, puts the phone away and logs out. He lives
/// through few, long frames, for frames are what a test's time is spent on.
class RandomPlayer {
public:
    RandomPlayer(GameDelegate& game, unsigned seed) : m_game(game), m_dice(seed) {}

    void makeMove();
    /// One step on the way from the loading scene into the game.
    void walkIn();
    /// Tries to get rid of the popup in front.
    void closePopup();

    static void wait(float seconds, int frames = 1);

private:
    void tapSomething();
    void tapAnywhere();
    void drag();
    void pinch();
    void type();
    void goBack();
    void followWhim();
    void idle();
    void pause();
    void logOut();

    engine::Vec2 anyPlace();

    GameDelegate& m_game;
    Dice m_dice;
    Curiosity m_curiosity;
};
