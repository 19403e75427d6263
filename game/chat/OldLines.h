#pragma once

#include <memory>
#include <vector>

/// Keeps the lists of what players say short, for each new line lays out the whole list again. Older lines of an alliance's chat
/// and of a room are fetched from the server again when the player scrolls back. None is forgotten while he reads there.
class OldLines {
public:
    static constexpr size_t mostHeld = 500;

    /// Keeps all lines from being forgotten, as long as somebody holds what this returns.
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
