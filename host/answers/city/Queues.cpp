/*
 * Answers the commands that finish, hasten, call off, rent and show queues, whatever work is in
 * them. A queue is found by its "uuid", and its "updateTime" is when its work ends. What the end
 * or the calling off means is left to finishWork and cancelWork, for which each kind of work is
 * set up elsewhere, as BuildingWork does with defineWork. Hastening only moves the end forward;
 * the work is finished in a step of its own, by a command or by finishDueWork.
 */
#include "game/base/LocalController.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using ServerTime::now;

namespace Refusal {
constexpr auto QueueOwned = "queue_owned";
}  // namespace Refusal

namespace {

/// What names a queue to the game.
Dictionary* nameOf(const Dictionary& queue) { return copyOf(queue, {"qid", "type", "uuid"}); }

/// Ends work that the game holds to be over: it has to be over here, too.
void finish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("uuid"));
    if (!queue) return reply.refuse(Refusal::QueueMissing);
    // An idle queue is no error here: its work may have been finished already, and then the answer
    // is just its name.
    if (city.isBusy(*queue) && city.secondsLeft(*queue) > 0) return reply.refuse(Refusal::QueueBusy);
    // Set before finishWork, because assigning it afterwards would throw away what that adds to
    // the reply.
    reply.params = nameOf(*queue);
    if (city.isBusy(*queue)) finishWork(server, *queue, reply);
}

/// The kind of speed-up that is made for a queue's work; `All` where none is.
int speedUpFor(int queueType) {
    // Some queues share a kind: dragon buildings use the castle's speed-ups, and the third
    // crafting queue uses those for forging.
    switch (queueType) {
        case QueueType::Building:
        case QueueType::DragonBuilding: return SpeedUp::Building;
        case QueueType::VillageBuilding: return SpeedUp::Village;
        case QueueType::Training:
        case QueueType::Training2:
        case QueueType::Training3:
        case QueueType::Training4: return SpeedUp::Training;
        case QueueType::Fort: return SpeedUp::Forts;
        case QueueType::Healing: return SpeedUp::Healing;
        case QueueType::Research: return SpeedUp::Research;
        case QueueType::Crafting1: return SpeedUp::Crafting;
        case QueueType::Crafting2: return SpeedUp::Alchemy;
        case QueueType::Crafting3:
        case QueueType::Forging: return SpeedUp::Forging;
        default: return SpeedUp::All;
    }
}

/// The seconds that some items save a queue's work; 0 for items that are not made for it.
int64_t secondsSaved(const Dictionary& item, int count, int queueType) {
    ToolInfo kind(rowFor(item.integer("itemId")));
    // The count multiplies the saving, so three items of 300 seconds save 900. A count of 0 or
    // less never gives a positive result.
    return SpeedUp::fits(kind, speedUpFor(queueType)) ? kind.getSpeedUpSeconds() * count : 0;
}

// `hastenWithItems` and `endForGold` return the seconds that are left of some work; nothing after a refusal.

std::optional<int64_t> hastenWithItems(PracticeServer& server, const Dictionary& queue, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    int count = request.integer("itemCount");
    auto* item = city.itemCalled(request.text("itemUUID"));
    int64_t saved = item ? secondsSaved(*item, count, queue.integer("type")) : 0;
    // A missing item, one of the wrong kind and a count below 1 all reach useUp as null. The lines
    // after this use the item unchecked, so they depend on useUp returning false for null.
    if (!useUp(server, saved > 0 ? item : nullptr, reply, count)) return std::nullopt;
    reply.set("itemId", item->integer("itemId"));
    reply.set("count", item->integer("count"));
    // What an item saves beyond the end is lost: 300 seconds used on a rest of 200 leave 0, not
    // -100.
    return std::max<int64_t>(city.secondsLeft(queue) - saved, 0);
}

std::optional<int64_t> endForGold(PracticeServer& server, const Dictionary& queue, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    int64_t price = goldForRest(server, queue);
    // "isGold" holds the price that the player was shown. A higher figure is accepted too, but
    // only the current price is taken.
    bool isPriceRight = request.integer64("isGold") >= price;
    if (!isPriceRight) return reply.refuse<std::optional<int64_t>>(Refusal::PriceChanged);
    if (!city.takeGold(price)) return reply.refuse<std::optional<int64_t>>(Refusal::NoGold);
    reply.set("remainGold", city.gold());
    return 0;
}

void speedUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    if (!queue || !city.isBusy(*queue)) return reply.refuse(Refusal::QueueIdle);
    // Read before "updateTime" changes, so that the deed counts the time really saved: 200 seconds
    // for an item of 300 when only 200 were left.
    int64_t before = city.secondsLeft(*queue);
    // A request without an item means gold, which always ends the work completely.
    auto left = request.text("itemUUID").empty() ? endForGold(server, *queue, request, reply)
                                                 : hastenWithItems(server, *queue, request, reply);
    if (!left) return;

    tellDeed(server, {Deed::SpedUp, queue->integer("type"), before - *left});
    // Counts from now, and the queue stays busy even when nothing is left, until the work is
    // finished.
    queue->set("updateTime", now() + *left * ServerTime::second);
    for (auto* key : {"qid", "type", "startTime", "updateTime"}) reply.set(key, queue->text(key));
    reply.set("itemObj", queue->dictionary("itemObj")->clone());
    if (*left == 0) reply.set("finished", true);
}

/// Calls work off. What has been hastened to its end is over, though nobody has collected it yet.
void cancel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("uuid"));
    if (!queue || !city.isBusy(*queue) || city.secondsLeft(*queue) <= 0) return reply.refuse(Refusal::QueueIdle);
    cancelWork(server, *queue, reply);
    reply.set("queue", nameOf(*queue));
    // Read after cancelWork, so that a refund is already included.
    reply.set("resource", city.resources());
}

void rent(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    // An "endTime" of 0 marks a queue that is the player's for good and cannot be rented.
    if (!queue || queue->integer64("endTime") == 0) return reply.refuse(Refusal::QueueOwned);
    auto* terms = server.settings().dictionary("building_base");
    int64_t seconds = request.integer64("rentTime"), unit = terms->integer64("k8");
    // Only whole units can be rented: with a unit of 3600 seconds, 7200 cost twice "k9" and 5000
    // are refused.
    if (seconds <= 0 || seconds % unit != 0) return reply.refuse(Refusal::PriceChanged);
    if (!city.takeGold(seconds / unit * terms->integer64("k9"))) return reply.refuse(Refusal::NoGold);
    // A rent that still runs is extended from its end, so no paid time is lost. One that has run
    // out starts again from now.
    queue->set("endTime", std::max(queue->integer64("endTime"), now()) + seconds * ServerTime::second);
    reply.set("gold", city.gold());
    reply.set("queue", queue->clone());
}

void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    // Unlike finish, this refuses an idle queue, as there is nothing in it to collect.
    if (!queue || !city.isBusy(*queue)) return reply.refuse(Refusal::QueueIdle);
    if (city.secondsLeft(*queue) > 0) return reply.refuse(Refusal::QueueBusy);
    finishWork(server, *queue, reply);
    reply.set("type", queue->integer("type"));
}

// Takes a null queue as well, so the two commands below can pass on their lookup unchecked.
void tellOf(Dictionary* queue, Reply& reply) {
    if (!queue) return reply.refuse(Refusal::QueueMissing);
    reply.params = copyOf(*queue);
}

const Answers answers([](PracticeServer& server) {
    // The server asks nextEndOfWork when to call finishDueWork, so due work can end without a
    // command from the player.
    server.onDue(nextEndOfWork, finishDueWork);
    server.on("queue.finish", finish);
    server.on("queue.ccd", speedUp);
    server.on("queue.cancel", cancel);
    server.on("queue.rent", rent);
    server.on("equip.q.finish", collect);
    server.on("queue.open", [&server](const Dictionary& request, Reply& reply) {
        tellOf(ServerCity(server).queue(request.text("uuid")), reply);
    });
    server.on("queue.tool",
              [&server](const Dictionary&, Reply& reply) { tellOf(ServerCity(server).queueOf(QueueType::Material), reply); });
});

}  // namespace
