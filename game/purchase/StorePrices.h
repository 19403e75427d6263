#pragma once

#include <string_view>

/// Keeps what products cost in the player's currency, from a list such as "gold_1:4,99 €;gold_2:9,99 €", and what the cheapest
/// tells of that currency: its sign, where that stands, and its rate. An empty list forgets them.
void keepStorePrices(std::string_view list);
