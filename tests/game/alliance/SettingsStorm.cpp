/*
 * Notes six settings of the player's alliance under the same keys in two ledgers, once as the game
 * holds them and once as the server describes them, so that any difference shows.
 */
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/State.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "tests/game/storm/Agreement.h"

namespace {

const Agreement settings([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    if (!player().isInAlliance()) return;
    auto& alliance = ownAlliance();
    auto* record = describeOwnAlliance(server);
    // Everything is compared as text, so the game's number for recruit is converted first.
    const std::pair<const char*, std::string> texts[] = {
        {"alliancename", alliance.name}, {"abbr", alliance.abbr},         {"icon", alliance.icon},
        {"intro", alliance.intro},       {"announce", alliance.announce}, {"recruit", std::to_string(alliance.recruit)}};
    for (auto& [key, text] : texts) {
        inGame.note(std::string("alliance's ") + key, text);
        onServer.note(std::string("alliance's ") + key, record->text(key));
    }
});

}  // namespace
