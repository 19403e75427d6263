#pragma once

#include <utility>

/// What is asked of the server while one of these lives, the game wants to know, not the player: he reads of no refusal. A page
/// that has nothing to show yet says so, for then he waits for the answer, whatever the page is filled for:
///
///     Unasked unasked(m_hasList);
class Unasked {
public:
    explicit Unasked(bool isSo = true) : m_outer(std::exchange(s_isNow, isSo)) {}
    ~Unasked() { s_isNow = m_outer; }
    Unasked(const Unasked&) = delete;
    static bool isNow() { return s_isNow; }

private:
    bool m_outer;
    inline static bool s_isNow = false;
};
