#pragma once

/// Takes every shield off the player's city: he has attacked, or his castle has outgrown a newcomer's protection.
void endCityShield();
