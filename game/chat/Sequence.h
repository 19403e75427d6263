#pragma once

#include <algorithm>
#include <vector>

/// Where a line belongs among others, oldest first, by the number that the server has given it. One without a number goes in
/// front. It is held already when the line in that place has its number.
template <class Line, class NumberOf>
auto placeInSequence(std::vector<Line>& lines, int seqId, NumberOf numberOf) {
    struct Place {
        std::vector<Line>::iterator at;
        bool isHeld;
    };
    auto at = std::ranges::find_if(lines, [&](auto& line) { return numberOf(line) >= seqId; });
    return Place{at, seqId > 0 && at != lines.end() && numberOf(*at) == seqId};
}
