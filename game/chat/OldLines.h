#pragma once

#include <memory>
#include <vector>

/// Holds only the newest of what players say while the game is open: with each new line the whole list is laid out again. Older
/// lines of an alliance's chat and of a room can be fetched from the server. No line goes while the player reads old ones.
class OldLines {
public:
    static constexpr size_t mostHeld = 500;

    /// No line is forgotten as long as somebody keeps this.
    static std::shared_ptr<const void> keep() { return areKept; }

    /// Takes the oldest lines out of a list that has grown too long, and returns whether it had.
    template <class Line>
    static bool forgetIn(std::vector<Line>& lines) {
        bool isAnyRead = areKept.use_count() > 1;
        if (isAnyRead || lines.size() <= mostHeld) return false;
        lines.erase(lines.begin(), lines.end() - mostHeld);
        return true;
    }

private:
    static inline const std::shared_ptr<const void> areKept = std::make_shared<bool>();
};
