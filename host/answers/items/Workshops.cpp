#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "game/base/text/Strings.h"
#include "game/common/Queues.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Works.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

// The rooms of the castle that make items: alchemist, trading post and forge.

namespace {

struct Recipes {
    Ref<Array> rows = dynamic_cast<Array*>(parseJson(Files::shared().read("table/magicItem.json").value_or("[]")));
};

/// How an item is made; null for what no room makes.
Dictionary* recipeOf(PracticeServer& server, int itemId) { return findRecord(*server.part<Recipes>().rows, "ItemID", itemId); }

/// Recipes write their prices as "0-200;3-200".
Dictionary* priceOf(const Dictionary& recipe, int count) {
    using CCCommonUtils::replaceString;
    return ServerCity::priceOf(replaceString(replaceString(recipe.text("Cost"), ";", "|"), "-", ";"), count);
}

/// Gives the player what was made. The game is told of the item twice: it does not read the answer that ends work which was sped
/// up.
void handOut(PracticeServer& server, const Dictionary& work, Reply& reply) {
    int itemId = work.integer("itemId"), count = std::max(work.integer("para"), 1);
    auto& item = giveItem(server, itemId, count);
    reply.set("reward", recordOf({{"goods", listOf({copyOf(item)})}}));
    tellDeed(server, {Deed::ItemMade, itemId, count});
}

void refund(PracticeServer& server, const Dictionary& work, Reply&) {
    if (auto* recipe = recipeOf(server, work.integer("itemId")))
        ServerCity(server).refundHalf(*priceOf(*recipe, work.integer("para")));
}

/// Makes items. Gold makes up for missing wood, and with "gold" 1 for the time.
void make(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int mostAtOnce = 1000;
    ServerCity city(server);
    int itemId = request.integer("itemId"), count = request.integer("itemNum");
    auto* recipe = recipeOf(server, itemId);
    if (!recipe || count <= 0 || count > mostAtOnce) return reply.refuse(Refusal::BadRequest);
    int room = recipe->integer("BuildingID");
    if (!city.hasBuilding(room, recipe->integer("UnlockLv"))) return reply.refuse(Refusal::BuildingsFirst);
    auto& queue = city.openQueue(CCCommonUtils::getQueueTypeByBuildType(room));
    bool isAtOnce = request.flag("gold");
    if (city.isBusy(queue) && !isAtOnce) return reply.refuse(Refusal::QueueBusy);

    auto* price = priceOf(*recipe, count);
    int64_t seconds = recipe->integer64("CostTime") * count;
    if (!city.canPay(*copyOf(*price, {"stone", "iron", "food", "silver"}))) return reply.refuse(Refusal::NoResources);
    if (!city.payWithGoldFor(*price, isAtOnce ? city.goldForTime(seconds) : 0)) return reply.refuse(Refusal::NoGold);
    reply.set("resource", city.resources());
    reply.set("gold", city.gold());

    auto* work = recordOf({{"itemId", itemId}, {"para", count}});
    if (isAtOnce) return handOut(server, *work, reply);
    city.start(queue, work, seconds);
    reply.set("queue", copyOf(queue));
}

/// Buys a material back, for most of the wood that went into it. What the forge doesn't make has no price.
void sell(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int percentBack = 80;
    ServerCity city(server);
    int itemId = request.integer("itemId"), count = request.integer("itemNum");
    auto* recipe = recipeOf(server, itemId);
    if (!recipe || recipe->integer("BuildingID") != BuildingType::Forge) return reply.refuse(Refusal::BadRequest);
    auto* item = city.spendItem(itemId, count);
    if (!item) return reply.refuse(Refusal::NoItems);
    city.give(Resource::Wood, priceOf(*recipe, 1)->integer64("wood") * percentBack / 100 * count);
    reply.set("dec", copyOf(*item));
    reply.set("resource", city.resources());
}

const Answers answers([](PracticeServer& server) {
    defineWork(server, {QueueType::Crafting1, QueueType::Crafting2, QueueType::Crafting3}, {.finish = handOut, .cancel = refund});
    server.on("made.in.china", make);
    server.on("recover.draw", sell);
});

}  // namespace
