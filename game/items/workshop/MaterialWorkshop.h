#pragma once

#include <cstdint>
#include <optional>
#include <vector>

class QueueInfo;
class ToolInfo;

/// The rules of the material workshop, which makes one item at a time while others wait in the places that the player has bought.
namespace MaterialWorkshop {

constexpr int waitingPlaces = 5;

struct Price {
    int resource;
    int amount;
};

/// The higher the workshop, the less.
int secondsToMake(const ToolInfo& item);
/// Null while nothing is made.
QueueInfo* runningQueue();
int itemInMaking(const QueueInfo& queue);
int secondsLeft(const QueueInfo& queue);
/// The part of the item's price that is still to be made.
int goldToFinish(const QueueInfo& queue);
std::vector<int> waitingItems();

int openPlaces();
bool hasRoom();
/// None when all places are open.
std::optional<Price> priceOfNextPlace();

// Each tells the player when he can't afford it.
void buyNextPlace();
void finishNow();

}  // namespace MaterialWorkshop
