#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct CachedOrder;

/// A lord's way to a store for one pack. The store's receipt, which doesn't name him, may come when he has long left the game.
struct StoreVisit {
    std::string pack, lord;
    std::string product;   // the pack's name at the store
    std::string receiver;  // the uid of who gets a gift
    int64_t time = 0;      // when he went there, on the server's clock
    std::string order;     // its id, once the store has told of the payment
    bool isEnded = false;  // the store has said that nothing was paid; some think better of it
};

/// The visits of all lords on this device. Each change is on disk when it returns. They are forgotten after some weeks.
namespace StoreVisits {

/// Notes that the lord who plays goes to the store.
void begin(const std::string& pack, const std::string& receiver);
/// Marks the latest visit of the lord who plays as ended: the store says that nothing was paid. When an order has come from that
/// visit, the store's word is a late one about an earlier visit, and nothing is marked.
void endLatest();

/// The visit of which an order is known to have come.
std::optional<StoreVisit> of(const std::string& orderId);
/// The visit from which a new order must have come, by its pack and its time, as far as the store tells them. The visit belongs
/// to that order from now on.
std::optional<StoreVisit> claimFor(const CachedOrder& order);

}  // namespace StoreVisits
