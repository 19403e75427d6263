#pragma once

#include <cstdint>
#include <map>

class AdvancePayment;
class FunBuildInfo;

/// What work on a building is like wherever it stands: in the city or in the dragon village.
namespace BuildingWork {

/// The buildings among which a key is looked for.
std::map<int, FunBuildInfo>& buildingsAround(int key);

/// Tells the player, by a text's key, what is in the way.
void tell(const char* text);
bool hasItemsFor(const FunBuildInfo& building);
/// Takes what the work costs, as far as it is there: gold pays for the rest.
AdvancePayment* pay(const FunBuildInfo& building);

/// The state which says that the work on a building is over; its state as it is when there is none.
int stateWhenDone(const FunBuildInfo& building);
void takeOverLevel(FunBuildInfo& building, const FunBuildInfo& next);
/// Gives a building that the server has described the state which its queue tells.
void resumeWork(FunBuildInfo& building);

}  // namespace BuildingWork
