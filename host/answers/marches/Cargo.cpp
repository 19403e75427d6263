/*
 * Handles resources on the march: it reads and writes their lists, weighs them, loads caravans and
 * works out what a city can lose. A `Cargo` holds one sum for each type, and an empty one also
 * stands for a list that was rejected. Loading makes all its checks before it touches the stores,
 * so that a refusal costs nothing.
 */
#include "host/answers/marches/Cargo.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Bonuses.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/March.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto Overloaded = "march_overloaded";
}

// One bad type or negative amount voids the whole list, while zeros are skipped. Repeated types
// add up: 500 and 300 of wood make 800.
Cargo resourcesIn(const Array& list) {
    Cargo resources;
    for (auto& entry : recordsIn(list)) {
        int type = entry->integer("t"), amount = entry->integer("v");
        if (type < Resource::Wood || type > Resource::Silver || amount < 0) return {};
        if (amount > 0) resources[type] += amount;
    }
    return resources;
}

int64_t weightOfAll(PracticeServer& server, const Cargo& resources) {
    int64_t weight = 0;
    for (auto [type, amount] : resources) weight += amount * weightOf(server, type);
    return weight;
}

Dictionary* noticeOfLoot(const March& march, std::string_view titleKey) {
    // Sorting by name merges repeated finds: the same item found twice becomes one line with "x2".
    std::map<std::string, int64_t> amounts;  // by name
    for (auto& promise : recordsIn(*march->array("loot"))) {
        auto* item = promise->as<Dictionary>("value");
        if (item) amounts[CCCommonUtils::getNameById(item->text("id"))] += item->integer64("num");
        else amounts[CCCommonUtils::getResourceNameByType(promise->integer("type"))] += promise->integer64("value");
    }
    std::vector<std::string> lines;
    for (auto& [name, amount] : amounts) lines.push_back(fmt::format("{} x{}", name, CC_CMDITOA(amount)));
    auto contents = lines.empty() ? textFor("mail_no_haul") : textFor("mail_haul", joined(lines, ", "));
    return noticeOf(textFor(titleKey), contents);
}

Array* listResources(const Cargo& resources) {
    auto* list = Array::create();
    for (auto [type, amount] : resources) list->add(recordOf({{"t", type}, {"v", amount}}));
    return list;
}

// The limit itself is still allowed. "res" remembers the order as given, while `carry` makes the
// same goods the march's loot, which is what comes home if it turns back.
void loadUp(March& caravan, const Dictionary& request, int64_t mostWeight, Reply& reply) {
    ServerCity city(caravan.server);
    auto cargo = resourcesIn(*request.array("res"));
    auto* price = Dictionary::create();
    for (auto [type, amount] : cargo) price->set(ServerCity::nameOf(type), amount);
    if (cargo.empty()) return reply.refuse(Refusal::BadRequest);
    if (weightOfAll(caravan.server, cargo) > mostWeight) return reply.refuse(Refusal::Overloaded);
    if (!city.canPay(*price)) return reply.refuse(Refusal::NoResources);
    city.take(*price);
    caravan->set("res", listResources(cargo));
    for (auto [type, amount] : cargo) caravan.carry(type, amount);
    reply.params = city.resources();
}

Cargo unprotectedStockOf(PracticeServer& server, const Lord& lord) {
    if (lord.uid != server.uid()) {
        // Grows with the square of the castle's level: level 10 gives 50000 wood and food and 5000
        // iron.
        int64_t stock = 500 * lord.castleLevel * lord.castleLevel;
        return {{Resource::Wood, stock}, {Resource::Iron, stock / 10}, {Resource::Food, stock}};
    }
    ServerCity city(server);
    auto *storehouse = city.bestBuilding(BuildingType::Storehouse), *owned = city.resources();
    Cargo stock;
    for (int type = Resource::Wood; type <= Resource::Food; ++type) {  // the storehouse's numbers have the same order
        double safe = storehouse ? storehouse->number(fmt::format("para{}", type + 1)) : 0;
        safe *= 1 + bonusOf(server, Effect::StoreCapacity) / 100;
        // Stock below the safe amount leaves nothing to take: 8000 owned with 10000 safe gives 0,
        // not -2000.
        stock[type] = std::max<int64_t>(owned->integer64(ServerCity::nameOf(type)) - int64_t(safe), 0);
    }
    return stock;
}
