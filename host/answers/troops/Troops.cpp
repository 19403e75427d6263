/*
 * Finds the player's soldiers, forts and wounded by id, and changes their numbers together with
 * his power. The finders return the records themselves, so callers change the player's data
 * through them.
 */
#include "host/answers/troops/Troops.h"

#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

#include <cmath>

using namespace engine;

Dictionary* soldiersOf(PracticeServer& server, const std::string& id) {
    return findRecord(*server.player()->array("army"), "id", id);
}
Dictionary* fortsOf(PracticeServer& server, const std::string& id) {
    return findRecord(*server.player()->array("fort"), "id", id);
}
Dictionary* woundedOf(PracticeServer& server, const std::string& id) { return findRecord(hospitalOf(server), "id", id); }

// Rounds after multiplying: 3 units of 0.5 add 2. Taking 3 away subtracts 2 again.
void addUnits(PracticeServer& server, Dictionary& type, int64_t count) {
    addTo(type, "free", count);
    addPower(server, fortsOf(server, type.text("id")) ? Power::Traps : Power::Army,
             std::llround(double(count) * type.number("power")));
}

Dictionary* countsOf(const Dictionary& type) {
    return recordOf({{"id", type.text("id")}, {"free", type.integer64("free")}, {"march", type.integer64("march")}});
}
