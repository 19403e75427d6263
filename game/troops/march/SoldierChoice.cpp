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
    return {rankOf(type), isSpecial, isSpecial ? type.armyIdNum : -type.armyIdNum};
}

}  // namespace

void SoldierChoice::takeStock(Order order) {
    listTypes(order);
    auto before = std::exchange(m_chosen, {});
    troops().m_freeSoldiers = troops().m_tmpFreeSoldiers = m_most;
    troops().m_tmpBattleInfos.clear();
    troops().m_selectedCount = 0;
    troops().m_loadNum = 0;
    troops().m_minSpeed = 0;
    for (auto& id : m_soldierList) choose(id, countIn(before, id));
}

void SoldierChoice::listTypes(Order order) {
    m_soldierList.clear();
    m_most.clear();
    for (auto& [id, type] : state().armyList) {
        bool isWholeArmy = m_from == From::WholeArmy;
        int64_t free = type.free - (isWholeArmy ? 0 : troops().countLeaving(id));
        if (id.empty() || free < 1) continue;
        m_soldierList.push_back(id);
        m_most[id] = int(std::min<int64_t>(free + (isWholeArmy ? type.march : 0), INT_MAX));
    }
    if (order == Order::ByRank) std::ranges::sort(m_soldierList, std::greater(), standingOf);
    else std::ranges::sort(m_soldierList, std::greater(), [](auto& id) { return engine::integerOf(id); });
}

int SoldierChoice::mostOf(const std::string& soldierId) const { return countIn(m_most, soldierId); }
int SoldierChoice::countOf(const std::string& soldierId) const { return countIn(m_chosen, soldierId); }

int SoldierChoice::total() const {
    return std::accumulate(m_chosen.begin(), m_chosen.end(), 0, [](int sum, auto& some) { return sum + some.second; });
}

int SoldierChoice::limit() const { return std::min(troops().getMaxSoilder(), m_room); }

int SoldierChoice::choose(const std::string& soldierId, int count) {
    if (!m_most.contains(soldierId)) return 0;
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
    clear();
    for (auto& id : m_soldierList) choose(id, INT_MAX);
}
