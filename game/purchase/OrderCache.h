#pragma once

#include <string>
#include <vector>

/// The stores by the names under which their orders are kept.
namespace CachingStore {
inline constexpr auto AppStore = "AppStore", Tstore = "tstore", Nstore = "nstore", Amazon = "amazon", Google = "google",
                      Cafebazaar = "cafebazaar", Tencent = "tencent";
}

/// What was paid for, with all that the server needs to verify it.
struct CachedOrder {
    std::string store;
    std::string orderId;
    std::string proof;  // the receipt, token, nonce or user id, which no log may show
    std::string product;
    std::string pack;         // its id; for a gift followed by "_" and the receiver's uid
    std::string productType;  // at Google Play the name of the app's package
    std::string purchaseTime;
    std::string buyer;  // the uid of the lord who has paid; empty in records of older versions
};

/// Who has set out to pay for what, the orders that the server has not settled yet, and the ids of those that it has. Each
/// change is on disk when it returns.
namespace OrderCache {

/// Stands between a gift's pack and the uid of its receiver.
inline constexpr auto beforeReceiver = "_";

/// The lord who plays goes to the store. Its receipt, which doesn't name him, may come when he has long left the game.
void expect(const std::string& pack);
/// He has paid nothing there.
void expectNone();

/// Those of the lord who plays, the newest first. Damaged records are left out.
std::vector<CachedOrder> orders();
/// Keeps an order until it is settled, and returns it with its buyer. One that is there already stays as it is, and one that is
/// finished is nobody's.
CachedOrder add(CachedOrder order);
/// Whether the lord who plays may have an order checked. One without a buyer is for whoever comes first.
bool isOwn(const CachedOrder& order);
void remove(const std::string& orderId);

void finish(const std::string& orderId);
bool isFinished(const std::string& orderId);

}  // namespace OrderCache
