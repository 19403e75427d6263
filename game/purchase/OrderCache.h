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
    std::string buyer;      // the uid of the lord who has paid; empty in records of older versions
    std::string paysAgain;  // the uid of the lord who has been asked about this order, and agreed to pay for the same again

    /// The name that the store has for the pack; empty where it names no product.
    std::string productName() const { return product.substr(product.rfind('.') + 1); }
    /// Whether the product's name tells the pack. At Google Play it always does, though the packs on offer may not be known yet.
    bool namesProduct() const;
};

/// The orders that the server has not settled yet, and the ids of those that it has. Each change is on disk when it returns.
namespace OrderCache {

/// Stands between a gift's pack and the uid of its receiver.
inline constexpr auto beforeReceiver = "_";

/// How an order names what it is for.
std::string packFor(const std::string& receiver, const std::string& packId);

/// The orders of the lord who plays, the newest first. Damaged records are left out.
std::vector<CachedOrder> orders();
/// Keeps an order until it is settled, and returns it with its buyer and its pack. An order that is kept already stays as it is,
/// and a finished one has no buyer.
CachedOrder add(CachedOrder order);
/// Whether the lord who plays may have an order checked. An order without a buyer is for whoever comes first.
bool isOwn(const CachedOrder& order);
/// Whether an order waits to be settled, whoever has paid.
bool isOpen(const std::string& orderId);
void remove(const std::string& orderId);
/// Notes that the lord who plays agrees to pay again for a pack that he may have paid for already. He is no longer asked about
/// the earlier orders, which are checked as before.
void agreeToPayAgain(const std::string& pack);

void finish(const std::string& orderId);
bool isFinished(const std::string& orderId);

}  // namespace OrderCache
