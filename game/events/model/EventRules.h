#pragma once

#include <cstdint>

namespace engine {
class Array;
}

// What several events do alike.

/// Whether a moment, in seconds by the server's clock, lies on the server's present day.
bool isToday(int64_t time);
/// Gives the player a list of rewards and tells him in a banner what he has gained.
void giveAndTell(engine::Array* rewards);
/// Has the screens of items show their counts anew.
void tellItemsChanged();
/// Takes one of an item that the server has taken, if the player has any.
void takeOneItem(int itemId);
