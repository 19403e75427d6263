#pragma once

#include <functional>
#include <string>
#include <string_view>

class BaseTileInfo;
class MarchTarget;
struct MarchInfo;
struct GatheringInfo;
enum class WorldCityType : int;

/// What several menus of tiles do alike. Tiles are named by their index: a question may outlast the menu and the record.
namespace TileActions {

/// Tells the player why nothing happens.
void refuse(std::string_view textKey);
/// Tells the player that a lord's protection forbids what he wants.
void refuseProtected();

/// Goes on when the player agrees, with a button that says what he does.
void warn(std::string_view textKey, std::string_view buttonKey, std::function<void()> goOn);

/// The first of the player's marches to a tile that fits; null for none.
MarchInfo* ownMarchTo(int index, const std::function<bool(const MarchInfo&)>& fits = {});
/// Whether one of the player's queues of a type is that of a march to the tile.
bool hasQueueTo(int index, int queueType);
/// The uuid of the player's march that is bound to a tile; empty for none.
std::string marchAt(int index);

/// Lets an army leave for what ends the player's protection: at once when he has none, else when he agrees.
void atCostOfShield(std::function<void()> act);
/// Fights a kind of target, and asks first if that ends the player's protection: hunts and the wars for thrones end none.
void atCostOfShield(WorldCityType target, std::function<void()> act);
/// Opens the screen that sends soldiers to a tile that nobody holds.
void marchToFreeTile(const MarchTarget& target);
void marchAgainstHolder(const MarchTarget& target);
/// Whether the player has no watchtower, and so no scouts, which he is told then.
bool tellIfNoWatchtower();
/// Whether the player's castle allows no further village, which he is told then.
bool tellIfNoFurtherVillage();
/// Whether the player lacks what a rally takes, an alliance or a war hall, which he is told then. Call it before he is asked
/// anything else.
bool tellIfNoRallyIsPossible();
void scout(const MarchTarget& target);
/// Shows the player's armies that stay on a tile, or else one that is bound for it. False when he has none there.
bool viewTroopInfo(int index);
/// Calls the player's march home from a tile. False when he has none there.
bool recall(int index);
/// Calls one march home from a tile. The watchtower forgets who was about to attack it there.
void recall(const std::string& uuid, int index);

void openTileDialog(BaseTileInfo* dialog);

/// How much has been gathered by now.
int64_t gatheredBy(const GatheringInfo& work);

}  // namespace TileActions
