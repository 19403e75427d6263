/*
 * Tells a newcomer's protection from a shield raised with an item, and ends shields. The
 * protection time alone does not tell the two apart, so the player's items are searched for one
 * whose shield status still runs.
 */
#include "game/buildings/status/CityShield.h"

#include "game/items/ToolController.h"
#include "game/models/State.h"

#include <algorithm>
#include <ranges>

namespace {

bool hasRaisedShield(const ToolInfo& item) {
    if (item.type != ToolType::Status || !item.paras.contains(1)) return false;
    int status = engine::intOf(item.paras.at(1));
    return isCityShield(status) && state().statusEndTime[status] > gameTime();
}

}  // namespace

void endCityShield() {
    player().protectEndTime = 0;
    for (auto& [status, end] : state().statusEndTime)
        if (isCityShield(status)) end = 0;
}

bool hasNewcomersShield() {
    bool isProtected = player().protectEndTime > mapTime();
    return isProtected && std::ranges::none_of(tools().m_toolInfos | std::views::values, hasRaisedShield);
}

void endNewcomersShield() {
    // The check has to come first, because endCityShield clears raised shields as well.
    if (hasNewcomersShield()) endCityShield();
}
