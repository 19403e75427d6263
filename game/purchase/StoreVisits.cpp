#include "game/purchase/StoreVisits.h"

#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/purchase/KeptEntries.h"
#include "game/purchase/OrderCache.h"
#include "game/store/GoldPacks.h"

using engine::integerOf;

namespace StoreVisits {

namespace {

constexpr auto waysToStore = "ways_to_store";
constexpr int64_t day = 86400, longestWait = 7 * day;

using Visits = std::vector<StoreVisit>;  // the latest first

std::string productOf(const std::string& packId) {
    auto* pack = GoldPacks::find(packId);
    return pack ? pack->product_id : "";
}

/// Older versions wrote down no time, and a gift's receiver with its pack. What they have begun may have been paid in the last
/// days, and is forgotten in the next.
StoreVisit visitOfOlderVersion(const std::string& packInOrder, const std::string& lord) {
    auto end = std::min(packInOrder.find(OrderCache::beforeReceiver), packInOrder.size());
    auto pack = packInOrder.substr(0, end), receiver = packInOrder.substr(std::min(end + 1, packInOrder.size()));
    return {pack, lord, productOf(pack), receiver, state().getTimeStamp() - longestWait + 2 * day, ""};
}

Visits read() {
    Visits visits;
    for (auto& entry : KeptEntries::read(waysToStore)) {
        auto fields = CCCommonUtils::split(entry, KeptEntries::betweenFields);
        if (fields.size() == 2) visits.push_back(visitOfOlderVersion(fields[0], fields[1]));
        if (fields.size() == 6) visits.push_back({fields[0], fields[1], fields[2], fields[3], integerOf(fields[4]), fields[5]});
    }
    return visits;
}

void write(const Visits& visits) {
    std::vector<std::string> entries;
    for (auto& [pack, lord, product, receiver, time, order] : visits)
        entries.push_back(
            joined(std::array{pack, lord, product, receiver, std::to_string(time), order}, KeptEntries::betweenFields));
    KeptEntries::write(waysToStore, entries);
}

/// When an order was paid. Not every store tells that, nor all in milliseconds.
std::optional<int64_t> timeOf(const CachedOrder& order) {
    constexpr int64_t leastMilliseconds = 1'000'000'000'000;
    auto time = integerOf(order.purchaseTime);
    return time >= leastMilliseconds ? std::optional(time / 1000) : std::nullopt;
}

/// Whether a visit still waits for its order, and this one was paid after it. At the gate only the device's clock tells the
/// present: it may be slow, and says nothing of the order.
bool mayHaveLedTo(const CachedOrder& order, const StoreVisit& visit) {
    constexpr int64_t differenceOfClocks = 2;
    auto paid = timeOf(order);
    if (!visit.order.empty() || (paid && visit.time > *paid + differenceOfClocks)) return false;
    return paid.value_or(state().getTimeStamp()) <= visit.time + longestWait;
}

/// Whether an order names what a visit was for. A pack's id tells also whether it is a gift, and for whom.
bool names(const CachedOrder& order, const StoreVisit& visit) {
    if (!order.pack.empty()) return order.pack == OrderCache::packFor(visit.receiver, visit.pack);
    return !visit.product.empty() && visit.product == order.productName();
}

/// Whether it may be for that, as little as it says. The App Store may leave out who gets a gift.
bool mayMean(const CachedOrder& order, const StoreVisit& visit) {
    if (order.pack.empty()) return visit.product.empty() || !order.namesProduct();
    return order.store == CachingStore::AppStore && order.pack == visit.pack;
}

}  // namespace

void begin(const std::string& pack, const std::string& receiver) {
    auto now = state().getTimeStamp();
    auto visits = read();
    std::erase_if(visits, [=](auto& visit) {
        bool isUnsettled = !visit.order.empty() && !OrderCache::isFinished(visit.order);  // its store may report it at any time
        return now > visit.time + longestWait && !isUnsettled;
    });
    visits.insert(visits.begin(), {pack, player().uid, productOf(pack), receiver, now, ""});
    write(visits);
}

void endLatest() {
    auto visits = read();
    auto latest = std::ranges::find(visits, player().uid, &StoreVisit::lord);
    if (latest == visits.end() || !latest->order.empty()) return;
    visits.erase(latest);
    write(visits);
}

std::optional<StoreVisit> of(const std::string& orderId) {
    auto visits = read();
    auto found = std::ranges::find(visits, orderId, &StoreVisit::order);
    return found != visits.end() ? std::optional(*found) : std::nullopt;
}

std::optional<StoreVisit> claimFor(const CachedOrder& order) {
    auto visits = read();
    for (auto* isIts : {&names, &mayMean}) {
        auto found = std::ranges::find_if(visits, [&](auto& visit) { return mayHaveLedTo(order, visit) && isIts(order, visit); });
        if (found == visits.end()) continue;
        found->order = order.orderId;
        write(visits);
        return *found;
    }
    return std::nullopt;
}

}  // namespace StoreVisits
