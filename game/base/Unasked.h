#pragma once

/// What is sent while one of these lives is asked by the game itself, not by the player: he reads why it is refused only when he
/// waits for the answer, under a wheel.
class Unasked {
public:
    Unasked() { ++s_count; }
    ~Unasked() { --s_count; }
    Unasked(const Unasked&) = delete;
    static bool isNow() { return s_count > 0; }

private:
    inline static int s_count = 0;
};
