// Bonuses for the whole city that run for a while. Nothing in the game grants one.

#include "game/castle/CrazyParam.h"

#include <algorithm>

// Keeps the city's timed bonuses in `cityBuffs`: buying raises an entry's `count`, using it fills
// its `remainingTime`, and `updateCityBuff` runs that down to 0. This method looks at the front
// entry alone, so it gives 0 for a type that only runs further back.
int CrazyParam::getCurBuffTimeByType(int type) const {
    return cityBuffs.empty() || cityBuffs.front().type != type ? 0 : int(cityBuffs.front().remainingTime);
}

int CrazyParam::getTotalBuffTimeByType(int type) const {
    // `none` has 0 seconds left, so a bonus that has run out can't win. With 20 of 60 and 50 of
    // 300 seconds left, the result is 300.
    const _ZEM_CITY_BUFF_INFO none, *longest = &none;
    for (auto& buff : cityBuffs)
        if (buff.type == type && buff.remainingTime > longest->remainingTime) longest = &buff;
    return longest->totalTime;
}

int CrazyParam::getBuffCntByType(int type) const { return int(std::ranges::count(cityBuffs, type, &_ZEM_CITY_BUFF_INFO::type)); }

void CrazyParam::getBuffInoByType(int type, std::vector<_ZEM_CITY_BUFF_INFO*>& buffs) {
    // The pointers lead into `cityBuffs` itself and may dangle once entries are added or removed.
    for (auto& buff : cityBuffs)
        if (buff.type == type) buffs.push_back(&buff);
}

void CrazyParam::buyBuff(const _ZEM_CITY_BUFF_INFO& buff, int count) {
    auto owned = std::ranges::find(cityBuffs, buff.id, &_ZEM_CITY_BUFF_INFO::id);
    if (owned != cityBuffs.end()) owned->count += count;
}

void CrazyParam::useBuff(const _ZEM_CITY_BUFF_INFO& buff) {
    auto owned = std::find_if(cityBuffs.rbegin(), cityBuffs.rend(), [&](auto& other) { return other.id == buff.id; });
    if (owned == cityBuffs.rend()) return;
    --owned->count;
    // Starts afresh instead of adding: 10 of 60 seconds left become 60.
    owned->remainingTime = float(owned->totalTime);
}

void CrazyParam::updateCityBuff(float seconds) {
    for (auto& buff : cityBuffs) buff.remainingTime = std::max(buff.remainingTime - seconds, 0.f);
}
