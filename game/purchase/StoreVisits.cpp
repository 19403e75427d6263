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

constexpr auto waysToStore = "ways_to_store", endMark = "ended";
constexpr int64_t longestWait = 7 * Seconds::day;      // from a visit to its payment
constexpr int64_t longestSilence = 30 * Seconds::day;  // until the store has told of that

using Visits = std::vector<StoreVisit>;  // the latest first

std::string productOf(const std::string& packId) {
    auto* pack = GoldPacks::find(packId);
    return pack ? pack->product_id : "";
}

/// A visit whose time nobody has noted counts as some days old: an order of the last days still finds it, and one of next week
/// does not.
int64_t timeOfVisit(const std::string& noted) {
    return noted.empty() ? unixTime() - longestWait + 2 * Seconds::day : integerOf(noted);
}

Visits read() {
    Visits visits;
    for (auto& entry : KeptEntries::read(waysToStore)) {
        auto fields = CCCommonUtils::split(entry, KeptEntries::betweenFields);
        if (fields.size() < 6) continue;
        bool isEnded = fields.size() > 6 && fields[6] == endMark;
        auto product = fields[2].empty() ? productOf(fields[0]) : fields[2];  // the pack may not have been known yet
        visits.push_back({fields[0], fields[1], product, fields[3], timeOfVisit(fields[4]), fields[5], isEnded});
    }
    return visits;
}

void write(const Visits& visits) {
    std::vector<std::string> entries;
    for (auto& [pack, lord, product, receiver, time, order, isEnded] : visits) {
        std::array fields{pack, lord, product, receiver, std::to_string(time), order, std::string(isEnded ? endMark : "")};
        entries.push_back(joined(fields, KeptEntries::betweenFields));
    }
    KeptEntries::write(waysToStore, entries);
}

/// When an order was paid. Not every store tells that, nor all in milliseconds.
std::optional<int64_t> timeOf(const CachedOrder& order) {
    constexpr int64_t leastMilliseconds = 1'000'000'000'000;
    auto time = integerOf(order.purchaseTime);
    return time >= leastMilliseconds ? std::optional(time / 1000) : std::nullopt;
}

/// When an order was paid, as far as anybody knows: a store that doesn't tell reports it soon. At the gate only the device's
/// clock tells the present, which may be days off, and whoever went to a store last has hardly left.
int64_t probableTimeOf(const CachedOrder& order, const StoreVisit& latest) {
    constexpr int64_t usualStay = Seconds::minute;
    return timeOf(order).value_or(player().uid.empty() ? latest.time + usualStay : unixTime());
}

/// How unlikely it is that a visit has led to a payment at a time, as if the two lay so many seconds apart. A payment follows its
/// visit soon, and seems to come first only where the store's clock is slow. A store that has said that nothing was paid may
/// think better of it, but mostly at once.
int64_t distanceOf(int64_t paid, const StoreVisit& visit) {
    constexpr int64_t usualDifference = 2, unlikelihood = 10;
    auto since = paid - visit.time;
    bool isUnlikely = visit.isEnded || since < -usualDifference;
    return std::abs(since) * (isUnlikely ? unlikelihood : 1);
}

/// Whether nobody has heard of a visit for so long that the player must have given it up. At the gate only the device's clock
/// tells the present, which may be days fast: there no visit is too old.
bool isForgotten(const StoreVisit& visit) { return !player().uid.empty() && unixTime() > visit.time + longestSilence; }

/// Whether a visit still waits for its order, and an order may have been paid there. A store that doesn't tell when that was may
/// take long to tell of the order, too.
bool mayHaveLedTo(const CachedOrder& order, const StoreVisit& visit) {
    constexpr int64_t differenceOfClocks = 60;
    if (!visit.order.empty()) return false;
    auto paid = timeOf(order);
    if (!paid) return !isForgotten(visit);
    return *paid >= visit.time - differenceOfClocks && *paid <= visit.time + longestWait;
}

/// Whether an order names what a visit was for. A pack's id tells also whether it is a gift, and for whom; only the App Store may
/// leave that out.
bool names(const CachedOrder& order, const StoreVisit& visit) {
    if (order.pack.empty()) return !visit.product.empty() && visit.product == order.productName();
    bool mayBeGift = order.store == CachingStore::AppStore && order.pack == visit.pack;
    return mayBeGift || order.pack == OrderCache::packFor(visit.receiver, visit.pack);
}

/// Whether an order may be for what a visit was for, because one of the two names no product.
bool mayMean(const CachedOrder& order, const StoreVisit& visit) {
    return order.pack.empty() && (visit.product.empty() || !order.namesProduct());
}

/// The fitting visit that lies nearest to the payment of an order; the latest of those that are equally near.
StoreVisit* findNearest(Visits& visits, const CachedOrder& order, bool (*isIts)(const CachedOrder&, const StoreVisit&)) {
    if (visits.empty()) return nullptr;
    auto paid = probableTimeOf(order, visits.front());
    StoreVisit* nearest = nullptr;
    for (auto& visit : visits) {
        if (!mayHaveLedTo(order, visit) || !isIts(order, visit)) continue;
        if (!nearest || distanceOf(paid, visit) < distanceOf(paid, *nearest)) nearest = &visit;
    }
    return nearest;
}

}  // namespace

void begin(const std::string& pack, const std::string& receiver) {
    auto visits = read();
    std::erase_if(visits, [](auto& visit) {
        bool isUnsettled = !visit.order.empty() && !OrderCache::isFinished(visit.order);  // its store may report it at any time
        return isForgotten(visit) && !isUnsettled;
    });
    visits.insert(visits.begin(), {pack, player().uid, productOf(pack), receiver, unixTime()});
    write(visits);
}

void endLatest() {
    auto visits = read();
    auto latest = std::ranges::find(visits, player().uid, &StoreVisit::lord);
    if (latest == visits.end() || !latest->order.empty()) return;
    latest->isEnded = true;
    write(visits);
}

std::optional<StoreVisit> of(const std::string& orderId) {
    auto visits = read();
    auto found = std::ranges::find(visits, orderId, &StoreVisit::order);
    return found != visits.end() ? std::optional(*found) : std::nullopt;
}

std::optional<StoreVisit> claimFor(const CachedOrder& order) {
    auto visits = read();
    auto* found = findNearest(visits, order, names);
    if (!found) found = findNearest(visits, order, mayMean);
    if (!found) return std::nullopt;
    found->order = order.orderId;
    write(visits);
    return *found;
}

}  // namespace StoreVisits
