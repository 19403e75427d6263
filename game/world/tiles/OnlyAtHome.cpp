/*
 * Separates what a player may do in a foreign kingdom from the orders that are kept for his own,
 * which are refused with one common text, either on the greyed button or as a flying hint.
 */
#include "game/world/tiles/OnlyAtHome.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/hints/Hints.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/tiles/TilePanel.h"

bool worksAbroad(TileButtonState action) {
    using enum TileButtonState;
    switch (action) {
        case Banners:
        case Details:
        case Instructions:
        case MoveCity:
        case Profile:
        case TerritoryEffects: return true;
        // A state that is added to the enum counts as an order for home until it is listed above.
        default: return false;
    }
}

void offerAtHome(const WorldCityInfo& tile, std::initializer_list<engine::ControlButton*> orders) {
    auto obstacle = WorldGeometry::isInSelfServer(tile.serverId) ? "" : textFor(Text::onlyInOwnKingdom);
    for (auto* button : orders) offer(button, obstacle);
}

bool tellIfAbroad() {
    if (player().isInSelfServer()) return false;
    CCCommonUtils::flyText(textFor(Text::onlyInOwnKingdom));
    return true;
}
