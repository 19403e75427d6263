/*
 * Works out from the stored times how far the siege is and how long until the server can tell
 * more.
 */
#include "game/alliance/events/SiegePhase.h"

#include "game/events/ActivityController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/State.h"

#include <limits>

AllianceActivityInfo& siege() { return events().allianceActivity; }

SiegePhase phaseOf(const AllianceActivityInfo& siege, double now) {
    using enum SiegePhase;
    if (siege.activityST <= 0) return Unknown;
    // Nobody has called the monsters yet, so the event's own times decide.
    if (siege.siegeST <= 0) return now <= siege.activityST ? Coming : now < siege.activityET ? Open : Over;
    if (now >= siege.siegeET) return now <= siege.rewardTime ? Reckoning : Over;
    return now < siege.activityET ? Running : Over;
}

bool areWavesKnown() { return siege().round > 0 || siege().nextRoundTime > 0; }

// Infinite after the last wave; with only the times known, 0 - gameTime() is negative, thus due at
// once.
double secondsToNextWave() {
    bool isLast = areWavesKnown() && siege().nextRoundTime == 0;
    return isLast ? std::numeric_limits<double>::infinity() : siege().nextRoundTime - double(gameTime());
}
