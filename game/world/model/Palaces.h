#pragma once

#include "engine/base/Values.h"

// The palaces of the zodiac, by their number from 1.

/// What the data table says of one: "name", "dec", "pic", and the "index" of its tile.
engine::Dictionary* palaceRow(int number);
int tileOfPalace(int number);
/// Until when the winner of the palace on a tile may appoint its guardian; 0 unless the player's alliance has won it.
double appointmentEndAt(int tile);
