#pragma once

#include <cstdint>

namespace engine {
class Dictionary;
}

/// The city's taxes: one collection after the other becomes ready, and a few may be made each day.
namespace Taxes {

/// Pays for a collection before its time.
constexpr int decreeItem = 200322;

int leftToday();
/// How many collections can be made now for nothing.
int readyCount(int mostPiledUp);
int64_t secondsToNext();
bool canCollectNow();
/// What a collection before its time costs; 0 for a player who has the item.
int goldForEarlyOne();

/// Takes what the server says to a query or a collection.
void take(const engine::Dictionary* reply);
/// Has the device tell the player when the next collection is ready.
void announce();

}  // namespace Taxes
