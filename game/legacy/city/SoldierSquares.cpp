/*
 * Draws the army as groups of figures on a slanted field. arrange turns the counts per kind into
 * numbered squares, pointOfSquare gives a number its point, and addSoldierToMap fills the square
 * with figures. refreshSoldiers runs all this anew when the soldiers change, and notes the last
 * square of each kind for standingPoint.
 */
#include "game/legacy/city/SoldierSquares.h"

#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/siege/BattleSoldier2.h"
#include "game/troops/ArmyController.h"
#include "game/troops/News.h"

using namespace engine;

namespace {

constexpr int fromFrontToBack[] = {SoldierKind::Cavalry, SoldierKind::Infantry, SoldierKind::Archers, SoldierKind::Engines};
constexpr int soldiersInSquare = 360, squareCount = 30;  // as `ArmyController::getSoldierSqerNum` shares them out
// The index of the first square in each row: the rows hold 6, 7, 7, 6 and, up to squareCount, 4
// squares.
constexpr int rowStarts[] = {0, 6, 13, 20, 26};

struct SquareFormation {
    const char* model;
    int soldiersPerFigure, columns;
    Vec2 perColumn, perRow;
    float shift = 0;
};

// A full square of 360 shows 8 cavalry figures in rows of 4, 3 engines in one row, or 18 infantry
// or archer figures in rows of 6.
SquareFormation formationOf(int kind) {
    if (kind == SoldierKind::Cavalry) return {"a020", 45, 4, {15, -7}, {-30, -15}};
    if (kind == SoldierKind::Engines) return {"zhanche", 120, 3, {20, -10}, {-20, -10}, -20};
    return {kind == SoldierKind::Infantry ? "a010" : "a060", 20, 6, {10, -5}, {-20, -10}};
}

std::optional<Vec2> pointOfSquare(int index) {
    if (index >= squareCount) return {};
    // Finds the last row start that is not above the index. Index 8 falls in the row that starts
    // at 6, one row down and two squares along, at (550, 515).
    auto* start = std::ranges::upper_bound(rowStarts, index) - 1;
    return Vec2{480, 640} + Vec2{-90, -45} * float(start - rowStarts) + Vec2{80, -40} * float(index - *start);
}

/// Engines begin a row of their own where the field has room for that.
int startOfEngines(int next, int squares) {
    // After 8 squares, 3 of engines start at 13. After 21, 5 of engines would need 26 to 30, one
    // too many, so they go on at 21.
    auto* row = std::ranges::lower_bound(rowStarts, next);
    return row != std::end(rowStarts) && *row + squares <= squareCount ? *row : next;
}

}  // namespace

SoldierSquares::SoldierSquares(ImperialScene& scene) : OldCityPart(scene) {
    observe(this, News::soldiersChanged, &SoldierSquares::refreshSoldiers);
}

SoldierSquares::~SoldierSquares() = default;

std::vector<SoldierSquares::Square> SoldierSquares::arrange(const std::vector<int>& army) {
    std::vector<Square> squares;
    int next = 0;
    for (size_t slot = 0; slot < std::size(fromFrontToBack); ++slot) {
        // The list needs eight numbers: the squares of the four kinds from front to back, then
        // their soldiers in the same order.
        int kind = fromFrontToBack[slot], count = army[slot], soldiers = army[slot + std::size(fromFrontToBack)];
        if (kind == SoldierKind::Engines) next = startOfEngines(next, count);
        for (int i = 0; i < count; ++i) {
            // Fills squares from the front: 800 soldiers in 3 squares stand as 360, 360 and 80.
            squares.push_back({next++, kind, std::min(soldiers, soldiersInSquare)});
            soldiers -= squares.back().soldiers;
        }
    }
    // A kind without squares still gets an empty one, so its first soldiers have a point to march
    // to while the field has room.
    for (int kind = SoldierKind::Infantry; kind <= SoldierKind::Engines; ++kind)
        if (std::ranges::count(squares, kind, &Square::kind) == 0) squares.push_back({next++, kind, 0});
    return squares;
}

void SoldierSquares::refreshSoldiers() {
    m_map.soldierBatch->removeAllChildren();
    m_soldiers.clear();
    for (auto& square : arrange(army().getSoldierSqerNum())) {
        // Noted even beyond the field, so standingPoint returns nothing then and not a point from
        // an earlier line-up.
        m_lastSquareOfKind[square.kind] = square.index;
        if (auto point = pointOfSquare(square.index)) addSoldierToMap(square, *point);
    }
}

std::optional<Vec2> SoldierSquares::standingPoint(int kind) const {
    return m_lastSquareOfKind.contains(kind) ? pointOfSquare(m_lastSquareOfKind.at(kind)) : std::nullopt;
}

void SoldierSquares::addSoldierToMap(const Square& square, Vec2 point) {
    auto formation = formationOf(square.kind);
    // Rounds up: 50 cavalry at 45 a figure make 2 figures, and an empty square makes none.
    for (int i = 0; i * formation.soldiersPerFigure < square.soldiers; ++i) {
        auto* figure = BattleSoldier2::create(m_map.soldierBatch, nullptr, 0, 0, formation.model, "NE", false);
        figure->setSoldierPosition(point + formation.perColumn * float(i % formation.columns) +
                                   formation.perRow * float(i / formation.columns) + Vec2{formation.shift, 0});
        figure->setSprScale(0.7f);
        m_soldiers.emplace_back(figure);
    }
}
