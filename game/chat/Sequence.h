#pragma once

#include <algorithm>
#include <iterator>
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

/// Puts fetched lines among others, each where `placeInSequence` says, in one pass: a reply may hold thousands.
template <class Line, class NumberOf>
void mergeInSequence(std::vector<Line>& lines, std::vector<Line> fetched, NumberOf numberOf) {
    std::ranges::stable_sort(fetched, {}, numberOf);
    auto isSame = [&](auto& a, auto& b) { return numberOf(a) > 0 && numberOf(a) == numberOf(b); };
    fetched.erase(std::ranges::unique(fetched, isSame).begin(), fetched.end());
    // Of those without a number the last goes in front.
    std::reverse(fetched.begin(), std::ranges::find_if(fetched, [&](auto& line) { return numberOf(line) > 0; }));

    std::vector<Line> merged;
    merged.reserve(lines.size() + fetched.size());
    auto next = fetched.begin();
    for (auto& line : lines) {
        for (; next != fetched.end() && numberOf(*next) <= numberOf(line); ++next)
            if (!isSame(*next, line)) merged.push_back(std::move(*next));
        merged.push_back(std::move(line));
    }
    std::move(next, fetched.end(), std::back_inserter(merged));
    lines = std::move(merged);
}
