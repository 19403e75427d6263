#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <limits>
#include <optional>

/// What an order costs in gold, as the player reads it before he gives the order. It may rise while he thinks: a raid takes
/// resources, VIP time runs out. He pays no more than he was shown: see `tellIfPriceHasRisen`.
class QuotedPrice {
public:
    QuotedPrice(int64_t fixed) : m_present([=] { return fixed; }) {}
    template <std::invocable Price>
    QuotedPrice(Price present) : m_present(std::move(present)) {}

    /// The present price, for the player to read.
    int64_t quote();
    /// Whether the present price is higher than the one that the player has had the time to read.
    bool hasRisen() const;

private:
    std::function<int64_t()> m_present;
    int64_t m_quoted = std::numeric_limits<int64_t>::max();
    std::optional<double> m_risenAt;
};
