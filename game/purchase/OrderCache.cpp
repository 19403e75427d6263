/*
 * Keeps unsettled orders as text records under one device key, and the ids of settled ones under
 * another. A receipt enters through `add`, which fills in its buyer and pack from the matching
 * store visit, and it leaves through `remove` or `finish`. Lists are read anew for each operation
 * and written back whole, so nothing here holds a copy that could go stale. Records of all lords
 * share the list: `orders` filters by buyer, while the functions that write keep what belongs to
 * others.
 */
#include "game/purchase/OrderCache.h"

#include "engine/base/Log.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/purchase/Billing.h"
#include "game/purchase/KeptEntries.h"
#include "game/purchase/StoreVisits.h"
#include "game/store/GoldPacks.h"

using namespace engine;
using namespace KeptEntries;
using CCCommonUtils::split;

bool CachedOrder::namesProduct() const {
    // The product "app.shop.gold_5" gives "gold_5". One without a dot is taken whole, since `npos
    // + 1` is 0.
    auto name = productName();
    return store == CachingStore::Google ? !name.empty() : GoldPacks::soldAs(name) != nullptr;
}

namespace OrderCache {

namespace {

// Orders already on a device are found under these names only; another name would lose sight of
// them.
constexpr auto openOrders = "ZEMPurchaseInfoList", finishedOrders = "ZEM_PURCHASE_SUCCESSED_KEY";

using Fields = std::array<std::string, 10>;  // the last is spare

// The order of the fields is the stored format, and `orderOf` reads them by the same positions.
// Nine are filled, and the tenth is written empty.
std::string recordOf(const CachedOrder& order) {
    Fields fields{order.store,       order.orderId,      order.proof, order.product,  order.pack,
                  order.productType, order.purchaseTime, order.buyer, order.paysAgain};
    return joined(fields, betweenFields);
}

std::optional<CachedOrder> orderOf(const std::string& record) {
    auto fields = split(record, betweenFields);
    // Fields are known by position alone, so a record of nine or eleven parts is refused whole
    // rather than read with shifted values.
    if (fields.size() != std::tuple_size_v<Fields>) return std::nullopt;
    return CachedOrder{fields[0], fields[1], fields[2], fields[3], fields[4], fields[5], fields[6], fields[7], fields[8]};
}

/// The id of a pack that may be named by its product. As long as the packs on offer aren't known, only that name is.
std::string idOfPack(const std::string& name) {
    auto* pack = GoldPacks::soldAs(name);
    return pack ? pack->id : name;
}

/// The orders of every lord on this device.
std::vector<CachedOrder> allOrders() {
    std::vector<CachedOrder> whole;
    // The pack's id is looked up at each reading and not written back, so an order kept under a
    // product name gets its id once the packs are known.
    for (auto& record : read(openOrders)) {
        auto order = orderOf(record);
        if (!order) continue;
        order->pack = idOfPack(order->pack);
        whole.push_back(*order);
    }
    return whole;
}

/// Completes an order by the visit to its store. Without one it is taken for a purchase of the lord who plays.
void complete(CachedOrder& order, const std::optional<StoreVisit>& visit) {
    // The pack named by the visit wins over the receipt's own, because only the visit knows the
    // receiver of a gift. The pack remembered on the device is the last resort.
    order.buyer = visit ? visit->lord : player().uid;
    if (visit) order.pack = packFor(visit->receiver, visit->pack);
    else if (order.pack.empty() && order.namesProduct()) order.pack = idOfPack(order.productName());
    if (order.pack.empty()) order.pack = deviceStore().text(Billing::rememberedPack);
}

}  // namespace

std::string packFor(const std::string& receiver, const std::string& packId) {
    // Pack "905" for receiver "77" becomes "905_77"; without a receiver it stays "905".
    return receiver.empty() ? packId : packId + beforeReceiver + receiver;
}

// Before a lord is known no order is his, not even one without a buyer.
bool isOwn(const CachedOrder& order) { return !player().uid.empty() && (order.buyer.empty() || order.buyer == player().uid); }

std::vector<CachedOrder> orders() {
    auto own = allOrders();
    std::erase_if(own, std::not_fn(isOwn));
    return own;
}

CachedOrder add(CachedOrder order) {
    logInfo("---------------add order cache---------------");
    if (order.orderId.empty()) return order;  // no answer could ever settle it
    auto kept = allOrders();
    // The search covers the orders of all lords, so a receipt reported again while somebody else
    // plays keeps its first buyer.
    if (auto same = std::ranges::find(kept, order.orderId, &CachedOrder::orderId); same != kept.end()) {
        logInfo("info already exist");
        return *same;
    }
    bool isSettled = isFinished(order.orderId);
    auto visit = StoreVisits::of(order.orderId);
    // A settled order claims no visit, as that may belong to a purchase whose receipt is still to
    // come.
    if (!visit && !isSettled) visit = StoreVisits::claimFor(order);
    complete(order, visit);
    // The pack has been filled in for the caller, but the order is not kept, which would open it
    // again.
    if (isSettled) {
        logInfo("---------------order already fulfilled---------------");
        order.buyer.clear();
        return order;
    }
    auto records = read(openOrders);
    // Inserting at the front is what makes `orders` return the newest first.
    records.insert(records.begin(), recordOf(order));
    write(openOrders, records);
    return order;
}

bool isOpen(const std::string& orderId) { return std::ranges::count(allOrders(), orderId, &CachedOrder::orderId) > 0; }

void remove(const std::string& orderId) {
    auto records = read(openOrders);
    auto isToGo = [&](auto& record) {
        auto order = orderOf(record);
        // Damaged records go too, since no order id could ever match them. The list is written
        // only if something was removed.
        return !order || order->orderId == orderId;
    };
    if (std::erase_if(records, isToGo) > 0) write(openOrders, records);
}

void agreeToPayAgain(const std::string& pack) {
    auto records = read(openOrders);
    for (auto& record : records) {
        auto order = orderOf(record);
        // The raw record may still hold a product name, so it is translated before the comparison,
        // as `allOrders` does.
        if (!order || !isOwn(*order) || idOfPack(order->pack) != pack) continue;
        order->paysAgain = player().uid;
        record = recordOf(*order);
    }
    write(openOrders, records);
}

void finish(const std::string& orderId) {
    remove(orderId);
    // An id is listed once, however often the server reports the order as settled.
    if (isFinished(orderId)) return;
    auto ids = read(finishedOrders);
    ids.push_back(orderId);
    write(finishedOrders, ids);
}

bool isFinished(const std::string& orderId) { return std::ranges::count(read(finishedOrders), orderId) > 0; }

}  // namespace OrderCache
