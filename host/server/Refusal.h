#pragma once

#include "game/texts/castle/Buildings.h"
#include "game/texts/Dialogs.h"

/// Why the practice server turns a command down: the keys of the texts that the player reads. Here stand those that many
/// features need; each opens this namespace in its own files for the others.
namespace Refusal {
inline constexpr auto UnknownCommand = "unknown command";
inline constexpr auto BadRequest = "refusal_bad_request";  // what no sound game would ask
inline constexpr auto NotFound = "refusal_not_found";
inline constexpr auto NotAllowed = "refusal_not_allowed";
inline constexpr auto NotYet = "refusal_not_yet";
inline constexpr auto AlreadyDone = "refusal_already_done";
inline constexpr auto LimitReached = "refusal_limit_reached";
inline constexpr auto NoAlliance = "refusal_no_alliance";
inline constexpr auto NoGold = Text::notEnoughGold;
inline constexpr auto NoResources = Text::notEnoughResources;
inline constexpr auto NoItems = Text::notEnoughItems;
inline constexpr auto BuildingsFirst = Text::otherBuildingsComeFirst;
inline constexpr auto BuildingMissing = "building_missing";
inline constexpr auto QueueMissing = "queue_missing";
inline constexpr auto QueueIdle = "queue_idle";
inline constexpr auto QueueBusy = "queue_busy";
inline constexpr auto PriceChanged = "queue_price";
}  // namespace Refusal
