#pragma once

#include <string>

/// The kinds of queues, see QueueType: how they are shown, and who works with them.
namespace CCCommonUtils {

std::string getQueueIconByType(int type);
/// The place of a kind of queue in the list that players see.
int getQueueSortByType(int type);
/// The kind of queue that a type of building works with; -1 for none.
int getQueueTypeByBuildType(int buildingType);

// Nothing in the game calls these.
std::string getQueueNameByType(int type);

}  // namespace CCCommonUtils
