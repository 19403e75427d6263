#pragma once

#include "tests/game/app/PlayedGame.h"

namespace engine {
class Window;
}

namespace bench {

/// Lives through the frames of a whole game, and prints what they take.
class Player {
public:
    static constexpr int second = engine::Director::framesPerSecond, minute = 60 * second;  // in frames

    explicit Player(engine::Window& window) : m_window(window) {}

    /// `act` is what the player does before each frame.
    void live(
        int frames, const std::function<void()>& act = [] {});
    /// Prints what a frame takes in the quickest of some seconds, for noise only ever adds, and the longest frame of all.
    void measure(const char* name, int allowedMilliseconds, const std::function<void()>& act);
    static void printSize(const std::string& when);

protected:
    PlayedGame m_game;
    engine::Window& m_window;
};

}  // namespace bench
