/*
 * Sets the world's beginning on the first call, rounded down (10:47 gives 10:00), and returns the
 * stored time from then on.
 */
#include "host/server/world/Beginning.h"

#include "host/server/PracticeServer.h"

int64_t beginningOfWorld(PracticeServer& server) {
    auto& calendar = server.world("calendar");
    if (!calendar.has("begins")) calendar.set("begins", ServerTime::now() / ServerTime::hour * ServerTime::hour);
    return calendar.integer64("begins");
}
