#pragma once

/// Whether a status is one of those that keep attackers off the city.
bool isCityShield(int status);
/// Takes every shield off the player's city.
void endCityShield();
/// His castle has outgrown a newcomer's protection. A shield that he has raised with an item stays.
void endNewcomersShield();
