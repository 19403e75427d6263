#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <map>
#include <set>

/// The little island on which five flags show how far an exploration has come. Its cells are numbered row by row, from 1.
class MazeController : public engine::Object {
public:
    static constexpr int side = 100;  // cells
    static constexpr int flagCount = 5;

    static MazeController* getInstance();

    /// Takes the current flag from the number of results.
    void resetOpenIdx();
    /// Makes a new island after every five results.
    void generateNewMaze();

    static int getIndexByPos(engine::Vec2 position);
    /// (-1, -1) for 0.
    static engine::Vec2 getPosByIndex(int index);
    /// Where a cell is drawn; the middle one at the origin.
    static engine::Vec2 getRealPosByIndex(int index);

    /// The picture of each cell: 0 where land may grow; up to 15 the sum of the corners that are land: 1 top right, 2 top left, 4
    /// bottom right, 8 bottom left; 16 to 19 other pictures of 3, 5, 10 and 12.
    std::map<int, int> tiles;
    std::map<int, int> flags;  // their cells, from flag 1 on
    int openIndex = -1;        // the current flag
    int boardNumber = -1;

private:
    void resetMap();
    void addTileFourLand();
    void addTileFourCells(int x, int y, int steps, std::set<int>& cells) const;
};

inline MazeController& maze() { return *MazeController::getInstance(); }
