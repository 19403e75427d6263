#include "game/buildings/status/CityShield.h"

#include "game/items/ToolController.h"
#include "game/models/State.h"

#include <algorithm>
#include <ranges>

namespace {

constexpr int firstShield = 500000, lastShield = 500004;  // statuses

bool hasRaisedShield(const ToolInfo& item) {
    if (item.type != ToolType::Status || !item.paras.contains(1)) return false;
    int status = engine::intOf(item.paras.at(1));
    return isCityShield(status) && state().statusEndTime[status] > gameTime();
}

}  // namespace

bool isCityShield(int status) { return status >= firstShield && status <= lastShield; }

void endCityShield() {
    player().protectEndTime = 0;
    for (int status = firstShield; status <= lastShield; ++status) state().statusEndTime[status] = 0;
}

void endNewcomersShield() {
    if (std::ranges::none_of(tools().m_toolInfos | std::views::values, hasRaisedShield)) endCityShield();
}
