#pragma once

#include "engine/base/Values.h"

#include <string>

struct WorldCityInfo;

// The palaces of the zodiac, by their number from 1.

/// What the data table says of one: "name", "dec", "pic", and the "index" of its tile.
engine::Dictionary* palaceRow(int number);
int tileOfPalace(int number);
std::string nameOfPalace(int number);
/// Empty where none stands.
std::string nameOfPalaceAt(int tile);
/// Until when the player's alliance may choose who rules a war building; 0 unless it has won that.
double appointmentEndOf(const WorldCityInfo& building);
