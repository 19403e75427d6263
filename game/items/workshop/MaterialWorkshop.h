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

/// How long the workshop takes for an item: the higher its level, the less.
int secondsToMake(const ToolInfo& item);
/// The queue that makes an item; null while nothing is made.
QueueInfo* runningQueue();
int itemInMaking(const QueueInfo& queue);
int secondsLeft(const QueueInfo& queue);
/// What it costs to have the item at once: as much of its whole price as is left of its time.
int goldToFinish(const QueueInfo& queue);
std::vector<int> waitingItems();

int openPlaces();
bool hasRoom();
/// The price of the next place to wait in; none when all are open.
std::optional<Price> priceOfNextPlace();

// Both pay, or tell the player that he can't.
void buyNextPlace();
void finishNow();

}  // namespace MaterialWorkshop
