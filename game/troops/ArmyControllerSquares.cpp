// How the soldiers at home line up in the old city, which no switch of scenes leads to.

#include "game/troops/ArmyController.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

/// Shrinks the squares of the lines to so many in all. The largest line takes what the rounding of the others leaves, which
/// is meant to go the other way than usual: a small fraction fills a square, a large one none.
void shareOut(std::vector<int>& squares, int most) {
    int total = std::accumulate(squares.begin(), squares.end(), 0);
    if (total <= most) return;
    auto& largest = *std::ranges::max_element(squares);
    int others = 0;
    for (int& count : squares) {
        if (&count == &largest) continue;
        auto share = float(double(count) * most / total);
        count = int(std::ceil(share) - share >= 0.5f ? std::ceil(share) : std::floor(share));
        others += count;
    }
    largest = most - others;
}

}  // namespace

std::vector<int> ArmyController::getSoldierSqerNum() const {
    constexpr int soldiersInSquare = 360, mostSquares = 30, lines = 4;
    std::vector<int> soldiers, squares;
    for (int position = 1; position <= lines; ++position) {
        soldiers.push_back(int(getTotalFreeByPosition(position)));
        squares.push_back(soldiers.back() / soldiersInSquare + 1);
    }
    shareOut(squares, mostSquares);
    return {squares[1], squares[0], squares[2], squares[3], soldiers[1], soldiers[0], soldiers[2], soldiers[3]};
}
