#pragma once

#include <string>
#include <vector>

/// The stores whose orders the game must remember, since they hand a receipt over only once.
namespace CachingStore {
inline constexpr auto AppStore = "AppStore", Tstore = "tstore", Nstore = "nstore", Amazon = "amazon";
}

/// What was paid for, with all that the server needs to verify it.
struct CachedOrder {
    std::string store;
    std::string orderId;
    std::string proof;  // the receipt, nonce or user id, which no log may show
    std::string product;
    std::string pack;  // its id; for a gift followed by "_" and the receiver's uid
    std::string productType;
    std::string purchaseTime;
    std::string buyer;  // the uid of the lord who has paid; empty in records of older versions
};

/// The orders that the server has not settled yet, and the ids of those that it has. Each change is on disk when it returns.
namespace OrderCache {

/// Those of the lord who plays, the newest first. Damaged records are left out.
std::vector<CachedOrder> orders();
/// Keeps an order of the lord who plays. Does nothing for one that is there already, or finished.
void add(CachedOrder order);
void remove(const std::string& orderId);

void finish(const std::string& orderId);
bool isFinished(const std::string& orderId);

}  // namespace OrderCache
