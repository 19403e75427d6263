#pragma once

#include "engine/base/Geometry.h"

#include <map>
#include <optional>
#include <set>
#include <string>

class Dice;

/// Something on the screen that a finger could try.
struct Target {
    std::string name;
    engine::Vec2 place;
};

/// The eyes of a curious player, who knows no screen. Buttons draw him most, but any picture or text may be what a screen
/// listens to; he prefers what is in front, what has just appeared, and what he has seldom tried.
class Curiosity {
public:
    /// Nothing when the screen is empty.
    std::optional<Target> choose(Dice& dice);

private:
    std::set<size_t> m_seenLast;
    std::map<size_t, int> m_tries;
};
