#pragma once

/// What is asked of the server while one of these lives, the game wants to know, not the player: he reads of no refusal.
///
///     Unasked unasked(m_hasList);  // else he waits for it
class Unasked {
public:
    explicit Unasked(bool isSo = true) : m_isSo(isSo) { s_count += m_isSo; }
    ~Unasked() { s_count -= m_isSo; }
    Unasked(const Unasked&) = delete;
    static bool isNow() { return s_count > 0; }

private:
    bool m_isSo;
    inline static int s_count = 0;
};
