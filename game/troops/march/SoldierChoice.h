#pragma once

#include "game/troops/TroopsController.h"

#include <climits>

class ArmyInfo;

/// The soldiers that one screen has chosen. Their load, speed and power are worked out by `TroopsController`, which serves one
/// choice at a time: the one that has last taken stock.
class SoldierChoice {
public:
    enum class From { Home, WholeArmy };

    /// `room` limits the choice below the size of a march.
    explicit SoldierChoice(From from, int room = INT_MAX) : m_from(from), m_room(room) {}

    /// Lists the types of which there are some, the best first. Those chosen stay so, as far as they are still there.
    void takeStock();
    const std::vector<std::string>& types() const { return m_soldierList; }
    int mostOf(const std::string& soldierId) const;

    const TroopsController::Counts& counts() const { return m_chosen; }
    int countOf(const std::string& soldierId) const;
    int total() const;
    int limit() const;

    /// Returns how many are chosen: no more than there are, or than there is room for.
    int choose(const std::string& soldierId, int count);
    void clear();
    /// Fills the march from the first type on.
    void selectAll();
    /// Chooses these instead, as far as they may go, from the first type on. A choice from the whole army then offers as many of
    /// them, though some may lie wounded.
    void replace(TroopsController::Counts wanted);

private:
    void listTypes();
    int64_t countOfAll(const std::string& soldierId, const ArmyInfo& type) const;

    From m_from;
    int m_room;
    std::vector<std::string> m_soldierList;
    TroopsController::Counts m_most, m_chosen;
    TroopsController::Counts m_planned;  // offered with the whole army
};
