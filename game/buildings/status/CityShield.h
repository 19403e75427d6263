#pragma once

/// Whether a status is one of those that keep attackers off the city.
constexpr bool isCityShield(int status) { return status >= 500000 && status <= 500009; }
/// Takes every shield off the player's city.
void endCityShield();
/// Whether a newcomer's protection keeps attackers off the player's city, and not a shield that he has raised with an item.
bool hasNewcomersShield();
/// Ends a newcomer's protection, which his castle has outgrown. A shield that he has raised with an item stays.
void endNewcomersShield();
