#include "game/purchase/OrderCache.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"

using namespace engine;
using CCCommonUtils::split;

namespace OrderCache {

namespace {

constexpr auto openOrders = "ZEMPurchaseInfoList", finishedOrders = "ZEM_PURCHASE_SUCCESSED_KEY", waysToStore = "ways_to_store";
constexpr auto betweenEntries = "|*|", betweenFields = "|#|";

using Texts = std::vector<std::string>;
using Fields = std::array<std::string, 10>;  // the last two are spare

Texts read(const char* key) {
    auto text = deviceStore().text(key);
    return text.empty() ? Texts() : split(text, betweenEntries);
}

void write(const char* key, const Texts& entries) {
    if (!remember(key, joined(entries, betweenEntries))) logError("the orders can't be saved");
}

std::string recordOf(const CachedOrder& order) {
    Fields fields{order.store, order.orderId,     order.proof,        order.product,
                  order.pack,  order.productType, order.purchaseTime, order.buyer};
    return joined(fields, betweenFields);
}

std::optional<CachedOrder> orderOf(const std::string& record) {
    auto fields = split(record, betweenFields);
    if (fields.size() != std::tuple_size_v<Fields>) return std::nullopt;
    return CachedOrder{fields[0], fields[1], fields[2], fields[3], fields[4], fields[5], fields[6], fields[7]};
}

/// Those of every lord on this device.
std::vector<CachedOrder> allOrders() {
    std::vector<CachedOrder> whole;
    for (auto& record : read(openOrders))
        if (auto order = orderOf(record)) whole.push_back(*order);
    return whole;
}

void putFirst(const char* key, const std::string& entry) {
    auto entries = read(key);
    std::erase(entries, entry);
    entries.insert(entries.begin(), entry);
    write(key, entries);
}

/// Completes an order by the way to the store that has led to it. Of several to one pack it is the latest: those before may have
/// ended without a word.
void nameBuyer(CachedOrder& order) {
    order.buyer = player().uid;
    auto ways = read(waysToStore);
    auto way = std::ranges::find_if(ways, [&](auto& way) {
        auto pack = way.substr(0, way.find(betweenFields));
        return order.pack.empty() || pack == order.pack || pack.starts_with(order.pack + beforeReceiver);
    });
    if (way == ways.end()) return;
    auto fields = split(*way, betweenFields);
    order.pack = fields.front();
    order.buyer = fields.back();
    ways.erase(way);
    write(waysToStore, ways);
}

}  // namespace

void expect(const std::string& pack) { putFirst(waysToStore, joined(std::array{pack, player().uid}, betweenFields)); }

void expectNone() {
    auto ways = read(waysToStore);
    if (ways.empty() || !ways.front().ends_with(betweenFields + player().uid)) return;
    ways.erase(ways.begin());
    write(waysToStore, ways);
}

bool isOwn(const CachedOrder& order) { return !player().uid.empty() && (order.buyer.empty() || order.buyer == player().uid); }

std::vector<CachedOrder> orders() {
    auto own = allOrders();
    std::erase_if(own, std::not_fn(isOwn));
    return own;
}

CachedOrder add(CachedOrder order) {
    logInfo("---------------add order cache---------------");
    if (order.orderId.empty()) return order;  // no answer could ever settle it
    if (isFinished(order.orderId)) {
        logInfo("---------------order already fulfilled---------------");
        return order;
    }
    auto kept = allOrders();
    if (auto same = std::ranges::find(kept, order.orderId, &CachedOrder::orderId); same != kept.end()) {
        logInfo("info already exist");
        return *same;
    }
    nameBuyer(order);
    putFirst(openOrders, recordOf(order));
    return order;
}

void remove(const std::string& orderId) {
    auto records = read(openOrders);
    auto isToGo = [&](auto& record) {
        auto order = orderOf(record);
        return !order || order->orderId == orderId;
    };
    if (std::erase_if(records, isToGo) > 0) write(openOrders, records);
}

void finish(const std::string& orderId) {
    remove(orderId);
    if (isFinished(orderId)) return;
    auto ids = read(finishedOrders);
    ids.push_back(orderId);
    write(finishedOrders, ids);
}

bool isFinished(const std::string& orderId) { return std::ranges::count(read(finishedOrders), orderId) > 0; }

}  // namespace OrderCache
