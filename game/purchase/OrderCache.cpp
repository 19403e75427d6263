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

constexpr auto openOrders = "ZEMPurchaseInfoList", finishedOrders = "ZEM_PURCHASE_SUCCESSED_KEY";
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

}  // namespace

std::vector<CachedOrder> orders() {
    auto own = allOrders();
    std::erase_if(own, [](auto& order) { return !order.buyer.empty() && order.buyer != player().uid; });
    return own;
}

void add(CachedOrder order) {
    logInfo("---------------add order cache---------------");
    if (order.orderId.empty()) return;  // no answer could ever settle it
    if (isFinished(order.orderId)) return logInfo("---------------order already fulfilled---------------");
    if (std::ranges::count(allOrders(), order.orderId, &CachedOrder::orderId) > 0) return logInfo("info already exist");
    order.buyer = player().uid;
    auto records = read(openOrders);
    records.insert(records.begin(), recordOf(order));
    write(openOrders, records);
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
