#pragma once

#include <initializer_list>

namespace engine {
class ControlButton;
}
struct WorldCityInfo;
enum class TileButtonState : int;

// In another kingdom the player looks around, and may move there. All else he does in his own: an order names only a tile, and
// one that is given abroad would reach the same coordinates at home.

/// Whether a button of a tile's menu may be offered in another kingdom. `TileMenu` leaves the others out.
bool worksAbroad(TileButtonState action);
/// Offers the orders of a popup about a tile, by their buttons. In another kingdom these are grey and say why.
void offerAtHome(const WorldCityInfo& tile, std::initializer_list<engine::ControlButton*> orders);
/// Whether the map shows another kingdom than the player's own. He is told then why nothing happens.
bool tellIfAbroad();
