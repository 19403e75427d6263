#pragma once

#include <optional>
#include <string>

/// A payment at one of the practice stores. A real server would ask the store what an order was for; here the order's id tells.
struct Order {
    std::string number, packId;
    std::string receiver;  // the uid of who gets a gift

    /// The order with this id; none for what is no order's id.
    static std::optional<Order> called(const std::string& id);

    std::string id() const { return number + ":" + packId + ":" + receiver; }
    /// What proves that it was paid.
    std::string receipt() const;
};
