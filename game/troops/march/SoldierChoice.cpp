/*
 * Keeps a choice of soldiers within what there is of each type, the size of a march and the room
 * given. Stock is taken first, as choose refuses types without an entry in m_most. Each new count
 * then passes through choose, which also hands it to TroopsController.
 */
#include "game/troops/march/SoldierChoice.h"

#include "game/base/Lists.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"
#include "game/troops/soldiers/SoldierTypes.h"

#include <numeric>

namespace {

int countIn(const TroopsController::Counts& counts, const std::string& id) {
    auto* count = findIn(counts, id);
    return count ? *count : 0;
}

/// The greater comes first. Within a rank the special types lead, the later of them first.
std::tuple<int, bool, int> standingOf(const std::string& id) {
    auto& type = *ArmyController::findSoldiers(id);
    bool isSpecial = specialOf(type) == 1;
    // Sorted downwards, the negated number puts lower ordinary ids first: special 7, special 5,
    // then ordinary 3, ordinary 4.
    return {rankOf(type), isSpecial, isSpecial ? type.armyIdNum : -type.armyIdNum};
}

}  // namespace

void SoldierChoice::takeStock() {
    listTypes();
    // The old choice is set aside and m_chosen emptied, as choose counts what is in it against the
    // limit. Refilling goes from the best type on, so when the limit has shrunk the last types
    // lose first.
    auto before = std::exchange(m_chosen, {});
    troops().beginChoice(m_most);
    for (auto& id : m_soldierList) choose(id, countIn(before, id));
}

void SoldierChoice::listTypes() {
    m_soldierList.clear();
    m_most.clear();
    for (auto& [id, type] : state().armyList) {
        int64_t most = countOfAll(id, type);
        if (id.empty() || most < 1) continue;
        m_soldierList.push_back(id);
        m_most[id] = int(std::min<int64_t>(most, INT_MAX));
    }
    std::ranges::sort(m_soldierList, std::greater(), standingOf);
}

int64_t SoldierChoice::countOfAll(const std::string& soldierId, const ArmyInfo& type) const {
    if (m_from == From::Home) return type.free - troops().countLeaving(soldierId);
    return std::max<int64_t>(type.free + type.march, countIn(m_planned, soldierId));
}

int SoldierChoice::mostOf(const std::string& soldierId) const { return countIn(m_most, soldierId); }
int SoldierChoice::countOf(const std::string& soldierId) const { return countIn(m_chosen, soldierId); }

int SoldierChoice::total() const {
    return std::accumulate(m_chosen.begin(), m_chosen.end(), 0, [](int sum, auto& some) { return sum + some.second; });
}

int SoldierChoice::limit() const { return std::min(troops().getMaxSoilder(), m_room); }

int SoldierChoice::choose(const std::string& soldierId, int count) {
    if (!m_most.contains(soldierId)) return 0;
    // The type's own count is added back because it is about to be replaced: limit 100, total 90
    // and 30 of this type leave room for 40.
    int room = limit() - total() + countOf(soldierId);
    int chosen = m_chosen[soldierId] = std::max(std::min({count, room, mostOf(soldierId)}), 0);
    troops().updateTmpBattleData(soldierId, chosen);
    troops().changeArrTime();
    return chosen;
}

void SoldierChoice::clear() {
    for (auto& id : m_soldierList) choose(id, 0);
}

void SoldierChoice::selectAll() {
    // Without this, types further down would keep their places and the first ones could not fill
    // the march.
    clear();
    for (auto& id : m_soldierList) choose(id, INT_MAX);
}

void SoldierChoice::replace(TroopsController::Counts wanted) {
    // m_planned must be set before stock is taken, since countOfAll reads it for a choice from the
    // whole army.
    m_planned = m_chosen = std::move(wanted);
    takeStock();
}
