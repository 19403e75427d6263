/*
 * Grows a random island from the middle of a board and picks the cells for its flags.
 * generateNewMaze does the whole round when the board number changes: resetMap marks the cells
 * that may become land, addTileFourCells walks over them, and addTileFourLand turns the land into
 * pictures and flags. The number of exploration results drives both the board and the current
 * flag.
 */
#include "game/world/popups/monsters/MazeController.h"

#include "game/base/PlayerObjects.h"
#include "game/models/State.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

enum Corner { TopRight = 1, TopLeft = 2, BottomRight = 4, BottomLeft = 8, AllCorners = 15 };

constexpr int middle = MazeController::side / 2;

int resultCount() { return int(world().explorationResults.size()); }

int randomBelow(size_t count) { return state().getRand(0, int(count)); }

// The list must not be empty; both callers check that first.
int takeAnyOf(std::vector<int>& cells) {
    auto chosen = cells.begin() + randomBelow(cells.size());
    int cell = *chosen;
    cells.erase(chosen);
    return cell;
}

/// Straight shores have two pictures.
int pictureOf(int corners) {
    static const std::map<int, int> others = {{3, 16}, {5, 17}, {10, 18}, {12, 19}};
    return others.contains(corners) && randomBelow(2) ? others.at(corners) : corners;
}

}  // namespace

MazeController* MazeController::getInstance() { return PlayerObjects::get<MazeController>(); }

void MazeController::resetOpenIdx() { openIndex = resultCount() % flagCount + 1; }

void MazeController::generateNewMaze() {
    int number = resultCount() / flagCount + 1;
    // With 7 results the number is 7 / 5 + 1 = 2. boardNumber starts at -1, so the first call
    // builds an island.
    if (std::exchange(boardNumber, number) == number) return;
    resetOpenIdx();
    flags.clear();
    resetMap();
    addTileFourLand();
}

int MazeController::getIndexByPos(Vec2 position) { return int(position.y * side + position.x + 1); }

Vec2 MazeController::getPosByIndex(int index) {
    // Undoes getIndexByPos: x 50, y 50 is cell 5051, and 5050 gives back column 50 and row 50.
    return index == 0 ? Vec2{-1, -1} : Vec2{float((index - 1) % side), float((index - 1) / side)};
}

Vec2 MazeController::getRealPosByIndex(int index) {
    constexpr float halfWidth = 68, halfHeight = 34;
    Vec2 offset = getPosByIndex(index) - Vec2{middle, middle};
    // Cell 5052, one column after the middle, has the offset (1, 0) and lands at (68, -34).
    return {(offset.x - offset.y) * halfWidth, -(offset.x + offset.y) * halfHeight};
}

/// Marks where land may grow: a band across the board that begins with a point.
void MazeController::resetMap() {
    for (int column = 0; column < 10; ++column) {
        bool isPoint = column <= 2;
        int top = isPoint ? 46 - column : 42 + column;
        int rows = isPoint ? 2 * (column + 1) : 6;
        for (int y = top; y < top + rows; ++y) tiles[getIndexByPos({float(45 + column), float(y)})] = 0;
    }
}

void MazeController::addTileFourLand() {
    constexpr int steps = 30;
    std::set<int> land;
    addTileFourCells(middle, middle, steps, land);

    std::map<int, int> corners;
    // A land cell covers one corner in each of four pictures: cell 5051 alone gives 5051 its
    // bottom right, 5052 its bottom left, 5151 its top right and 5152 its top left.
    for (int cell : land) {
        corners[cell] |= BottomRight;
        corners[cell + 1] |= BottomLeft;
        corners[cell + side] |= TopRight;
        corners[cell + side + 1] |= TopLeft;
    }
    std::vector<int> inland, shore;
    for (auto [cell, sum] : corners) {
        tiles[cell] = pictureOf(sum);
        (sum == AllCorners ? inland : shore).push_back(cell);
    }

    for (auto* cells : {&inland, &shore})
        while (cells->size() > flagCount) takeAnyOf(*cells);
    // Inland cells come first; with only 3 of them, flags 4 and 5 take shore[3] and shore[4].
    for (size_t at = 0; at < std::max(inland.size(), shore.size()); ++at)
        flags[int(at) + 1] = at < inland.size() ? inland[at] : shore[at];
}

void MazeController::addTileFourCells(int x, int y, int steps, std::set<int>& cells) const {
    std::set<int> visited;
    std::vector<int> candidates;
    auto consider = [&](int cell) {
        if (tiles.contains(cell) && !visited.contains(cell)) candidates.push_back(cell);
    };
    consider(getIndexByPos({float(x), float(y)}));
    for (; steps > 0 && !candidates.empty(); --steps) {
        // A cell next to two land cells can be listed twice, and drawing it again spends a step
        // without new land, so 30 steps give at most 30 cells.
        int cell = takeAnyOf(candidates);
        visited.insert(cell);
        for (int step : {-1, 1, -side, side}) consider(cell + step);
    }
    cells.merge(visited);
}
