#pragma once

#include <cstdint>
#include <map>

class AdvancePayment;
class FunBuildInfo;
namespace engine {
class Dictionary;
}

/// What work on a building is like wherever it stands: in the city or in the dragon village.
namespace BuildingWork {

/// The building of a key, in the city or in the dragon village; null for none.
FunBuildInfo* findAnywhere(int key);

/// Tells the player, by a text's key, what is in the way.
void tell(const char* text);
/// Whether a building is in use, and so can't be upgraded; the player is told what it is used for.
bool tellIfInUse(const FunBuildInfo& building);
/// Whether builders are free for all the work on a building.
bool hasBuilders(const FunBuildInfo& building);
/// Hands the player what a building has finished, if anything lies there that would be in the way of its upgrade.
void clearForUpgrade(const FunBuildInfo& building);
/// Takes what the work costs, as far as it is there: gold pays for the rest.
AdvancePayment* pay(const FunBuildInfo& building);

/// Puts a building into the state of its work, which takes so many seconds.
void begin(FunBuildInfo& building, int state, int64_t seconds);
/// Puts the building at rest again.
void end(FunBuildInfo& building);
/// Doubts what is known of a building: it counts as absent until the server has told of it.
void doubt(FunBuildInfo& building);

/// Takes what the server says of a building. What it says of the next level is kept, and the device learns what it has to know.
void takeNews(FunBuildInfo& building, const engine::Dictionary* news);
/// Lets the device tell the player when a village's boost ends.
void planBoostNotice(const FunBuildInfo& village);
/// Keeps the castle's level on the device, for screens that open before the log-in.
void rememberCastleLevel(const FunBuildInfo& building);

/// Keeps what a building will be when its work is done.
void keepNextLevel(std::map<int, FunBuildInfo>& nextLevels, const engine::Dictionary* building);
/// Gives a building whose work is done its next level. False when nobody knows that: the building is in doubt then.
bool reachNextLevel(FunBuildInfo& building, std::map<int, FunBuildInfo>& nextLevels);

/// The state which says that the work on a building is over; its state as it is when there is none.
int stateWhenDone(const FunBuildInfo& building);
/// Gives a building that the server has described the state which its queue tells.
void resumeWork(FunBuildInfo& building);
/// Gives a building that was in doubt the state which its queue tells. Its construction may have been asked for in vain.
void resumeAfterDoubt(FunBuildInfo& building);

}  // namespace BuildingWork
