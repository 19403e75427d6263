/*
 * Answers the requests about the player's queues of timed work: finishing, hastening, cancelling,
 * renting, collecting what was made and looking one up. The handlers find the queue through a
 * ServerCity, refuse when its state doesn't fit, and only then change it. Points in time are kept
 * in milliseconds, while durations are counted in seconds. Speeding up merely moves the end of the
 * work; the queue stays busy until `finish` or `collect` closes it.
 */
#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/Strings.h"
#include "game/common/Prices.h"
#include "game/models/QueueInfo.h"
#include "game/models/ToolInfo.h"
#include "game/store/VipUtil.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace {

int64_t now() { return Clock::shared().wallTime(); }

/// What names a queue to the game.
Dictionary* nameOf(const Dictionary& queue) {
    // All three go out as text, even `type`, which is read as a number elsewhere.
    auto* name = Dictionary::create();
    for (auto* key : {"qid", "type", "uuid"}) name->set(key, queue.text(key));
    return name;
}

Dictionary* settings(PracticeServer& server) { return server.player()->dictionary("dataConfig"); }

/// Work that the game holds to be over has to be over here, too.
void finish(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    // Brings the city up to the present before the queue is judged. A queue that is idle by then
    // is no error: the request succeeds and gets the same answer.
    city.catchUp();
    auto* queue = city.queue(request.text("uuid"));
    if (!queue) return reply.refuse("queue_missing");
    if (city.isBusy(*queue)) {
        if (city.secondsLeft(*queue) > 0) return reply.refuse("queue_busy");
        city.finish(*queue);
    }
    reply.params = nameOf(*queue);
}

/// What the rest of some work costs; the last minutes of work on buildings are free.
int64_t priceOfRest(PracticeServer& server, const Dictionary& queue, int64_t seconds) {
    // With 300 free seconds from the settings and 5 minutes from VIP, 600 are free: a building
    // with 900 seconds left is charged for 300. With 400 left the figure passed on is -200, so
    // `getGoldByTime` has to cope with values below zero.
    bool isBuilding = queue.integer("type") == QueueType::Building || queue.integer("type") == QueueType::VillageBuilding;
    int64_t freeSeconds = settings(server)->integer64("freeSpdT") + VipUtil::getCurVipValueByKey("speedup") * 60;
    return CCCommonUtils::getGoldByTime(int(isBuilding ? seconds - freeSeconds : seconds));
}

/// The seconds that some speed-up items save; 0 when they don't serve this kind of work.
int64_t secondsSaved(const Dictionary& item, int count) {
    auto* kind = itemFor(item.integer("itemId"));
    if (kind->integer("type") != ToolType::SpeedUp) return 0;
    // The seconds are the last part of `para`: "3;600" with a count of 2 saves 1200.
    return integerOf(CCCommonUtils::splitString(kind->text("para"), ";").back()) * count;
}

// Shortens work by items if the request names a stack, otherwise buys off all the rest with gold.
void speedUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    if (!queue || !city.isBusy(*queue)) return reply.refuse("queue_idle");
    // Work that is overdue but not yet closed would give a negative rest.
    int64_t left = std::max<int64_t>(city.secondsLeft(*queue), 0);
    int count = request.integer("itemCount");
    if (auto uuid = request.text("itemUUID"); !uuid.empty()) {
        auto* item = city.itemCalled(uuid);
        int64_t saved = item ? secondsSaved(*item, count) : 0;
        // A missing item has saved 0, so this test also keeps `takeItem` from a null pointer. A
        // count of zero or less fails here too.
        if (saved <= 0 || !city.takeItem(*item, count)) return reply.refuse("102198");
        left = std::max<int64_t>(left - saved, 0);
        reply.set("itemId", item->integer("itemId"));
        reply.set("count", item->integer("count"));
    } else {
        int64_t price = priceOfRest(server, *queue, left);
        // `isGold` is the price that the player has agreed to. If the server's price is higher he
        // isn't charged; if he agreed to 40 and it is 35, he pays 35.
        if (request.integer64("isGold") < price) return reply.refuse("queue_price");
        if (!city.takeGold(price)) return reply.refuse("E100001");
        left = 0;
        reply.set("remainGold", city.gold());
    }
    // `updateTime` is when the work ends. With nothing left that is now.
    queue->set("updateTime", now() + left * 1000);
    for (auto* key : {"qid", "type", "startTime", "updateTime"}) reply.set(key, queue->text(key));
    reply.set("itemObj", queue->dictionary("itemObj")->clone());
    if (left == 0) reply.set("finished", true);
}

/// Half of what the work has cost comes back.
void cancel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    // Has to come before the test, so that the queue is judged by its present state and not by
    // that of the last request.
    city.catchUp();
    auto* queue = city.queue(request.text("uuid"));
    if (!queue || !city.isBusy(*queue)) return reply.refuse("queue_idle");
    city.cancel(*queue);
    reply.set("queue", nameOf(*queue));
    reply.set("resource", city.resources());
}

void rent(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    // An end of 0 marks a queue that is the player's for good, so there is nothing to rent.
    if (!queue || queue->integer64("endTime") == 0) return reply.refuse("queue_owned");
    auto* terms = settings(server)->dictionary("building_base");
    int64_t seconds = request.integer64("rentTime"), unit = terms->integer64("k8");
    // Rent is sold in whole units of `k8` seconds at `k9` gold each: with a unit of 100 and a
    // price of 5, 300 seconds cost 15, and 250 are refused.
    if (seconds <= 0 || seconds % unit != 0) return reply.refuse("queue_price");
    if (!city.takeGold(seconds / unit * terms->integer64("k9"))) return reply.refuse("E100001");
    // A rent that still runs is extended from its end, a lapsed one starts now.
    queue->set("endTime", std::max(queue->integer64("endTime"), now()) + seconds * 1000);
    reply.set("gold", city.gold());
    reply.set("queue", queue->clone());
}

/// Hands out what a workshop has made.
void collect(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto* queue = city.queue(request.text("qUUID"));
    if (!queue || !city.isBusy(*queue)) return reply.refuse("queue_idle");
    if (city.secondsLeft(*queue) > 0) return reply.refuse("queue_busy");
    auto* work = queue->dictionary("itemObj");
    // At least one item is made, also when `para` is 0. The item is added before the queue is
    // finished, because `work` belongs to the queue.
    auto& item = city.addItem(work->integer("itemId"), std::max(work->integer("para"), 1));
    city.finish(*queue);

    auto* goods = Array::create();
    goods->add(item.clone());
    auto* reward = Dictionary::create();
    reward->set("goods", goods);
    reply.set("reward", reward);
    reply.set("type", queue->integer("type"));
}

// Answers with a copy, so that later changes to the answer don't reach the queue.
void tellOf(Dictionary* queue, Reply& reply) {
    if (!queue) return reply.refuse("queue_missing");
    reply.params = dynamic_cast<Dictionary*>(queue->clone());
}

const Answers answers([](PracticeServer& server) {
    server.on("queue.finish", finish);
    server.on("queue.ccd", speedUp);
    server.on("queue.cancel", cancel);
    server.on("queue.rent", rent);
    server.on("equip.q.finish", collect);
    server.on("queue.open", [&server](const Dictionary& request, Reply& reply) {
        // The temporary ServerCity lives until the end of this statement, hence for as long as
        // `tellOf` uses the queue.
        tellOf(ServerCity(server).queue(request.text("uuid")), reply);
    });
    server.on("queue.tool",
              [&server](const Dictionary&, Reply& reply) { tellOf(ServerCity(server).queueOf(QueueType::Material), reply); });
});

}  // namespace
