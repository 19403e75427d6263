#include "game/buildings/status/CityShield.h"

#include "game/models/GlobalData.h"

void endCityShield() {
    constexpr int firstProtection = 500000, lastProtection = 500004;  // statuses
    auto& state = *GlobalData::shared();
    state.playerInfo.protectEndTime = 0;
    for (int status = firstProtection; status <= lastProtection; ++status) state.statusEndTime[status] = 0;
}
