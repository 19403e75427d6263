/*
 * Works out the times, prices and places of the material workshop, and keeps no state of its own:
 * each call reads the player, the city and the running queue afresh. That queue holds the item in
 * the making together with those that wait. Buying a place and finishing at once follow the same
 * path: find the price, tell the player if he can't pay it, and only otherwise send the order.
 */
#include "game/items/workshop/MaterialWorkshop.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/common/Resources.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/castle/Buildings.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/Hints.h"

#include <algorithm>

using engine::intOf;

namespace {

/// Judges gold, wood, stone, iron and food. Of all else the server says whether there is enough.
bool tellIfUnableToPay(int resource, int amount) {
    if (resource == Resource::Gold) return tellIfTooLittleGold(amount);
    // Compares by number, so it depends on the order of the resources. False means that the
    // purchase may go on.
    if (resource > Resource::Food || CCCommonUtils::isEnoughResourceByType(resource, amount)) return false;
    CCCommonUtils::flyText(textFor(Text::notEnoughResources));
    return true;
}

}  // namespace

namespace MaterialWorkshop {

int secondsToMake(const ToolInfo& item) {
    auto* workshop = city().findHighest(BuildingType::MaterialWorkshop);
    // para1 adds speed in percent: an item of 600 seconds with a bonus of 20 takes 600 * 100 / 120
    // = 500. Without a workshop the full time stands. Multiplying before dividing keeps the
    // whole-number division from losing the bonus.
    return item.make2 * 100 / (100 + (workshop ? workshop->para1 : 0));
}

QueueInfo* runningQueue() { return queues().findBusy(QueueType::Material); }

int itemInMaking(const QueueInfo& queue) { return QueueController::getItemId(queue.key); }
int secondsLeft(const QueueInfo& queue) { return QueueProgress(&queue).secondsLeft; }

int goldToFinish(const QueueInfo& queue) {
    auto& item = toolOf(itemInMaking(queue));
    // The price shrinks with the time left: 150 of 600 seconds at a full price of 30 give 7.5,
    // rounded to 8. It never falls below 1, and the divisor is at least 1 in case an item has no
    // making time.
    return std::max(int(double(item.make3) * secondsLeft(queue) / std::max(item.make2, 1) + 0.5), 1);
}

std::vector<int> waitingItems() {
    auto* queue = runningQueue();
    auto items = numbersIn<int>(queue ? queue->allId : "", ";");
    // The first id is the item in the making and doesn't wait: "11;12;13" leaves 12 and 13.
    // Without a queue the list is empty and there is nothing to erase.
    if (!items.empty()) items.erase(items.begin());
    return items;
}

// The player's number includes the place of the item in the making, so 3 means 2 places to wait
// in. The limits keep an odd number from giving less than none or more than there are.
int openPlaces() { return std::clamp(player().materialBackup - 1, 0, waitingPlaces); }
// An idle workshop has room even when no waiting place is open, since the item is made at once.
bool hasRoom() { return !runningQueue() || std::ssize(waitingItems()) < openPlaces(); }

/// The prices stand in the rows of the lord's first levels.
std::optional<Price> priceOfNextPlace() {
    constexpr int firstRow = 100101;
    // Each open place moves one row on: with 2 open the price stands in row 100103, as resource
    // and amount with a bar between them.
    auto price = fieldsIn<int, int>(rowFor(firstRow + openPlaces())->text("queue_unlock"), "|");
    if (openPlaces() == waitingPlaces || !price) return {};
    auto [resource, amount] = *price;
    return Price{resource, amount};
}

void buyNextPlace() {
    auto price = priceOfNextPlace();
    // With 2 open places, numbers 1 to 3 are taken and the next is 4.
    int next = openPlaces() + 2;  // the server counts from 1, and the item in the making has the first place
    if (price && !tellIfUnableToPay(price->resource, price->amount)) tools().addMakeToolQueue(next);
}

void finishNow() {
    auto* queue = runningQueue();
    // Time that has run out needs no gold, yet goldToFinish would still ask for its minimum of 1.
    if (!queue || secondsLeft(*queue) == 0) return;
    if (int gold = goldToFinish(*queue); !tellIfUnableToPay(Resource::Gold, gold))
        queues().finishForGold(queue->qid, gold, SpeedUpFor::Making);
}

}  // namespace MaterialWorkshop
