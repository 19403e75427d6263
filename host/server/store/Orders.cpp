/*
 * Reads an order back from an id of three parts joined by colons, and derives its receipt from
 * that id.
 */
#include "host/server/store/Orders.h"

#include "game/base/text/Strings.h"

std::optional<Order> Order::called(const std::string& id) {
    auto parts = CCCommonUtils::split(id, ":");
    if (parts.size() != 3) return std::nullopt;
    return Order{parts[0], parts[1], parts[2]};
}

std::string Order::receipt() const { return CCCommonUtils::md5("paid " + id()); }
