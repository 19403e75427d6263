/*
 * Removes the `helps` of the player's alliance on request, and adds his alliance to the log-in
 * data, with its research if he has one.
 */
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

const Answers answers([](PracticeServer& server) {
    server.on("al.helpall", [&server](const Dictionary&, Reply&) { ownAlliance(server)->remove("helps"); });
    server.onLogIn([](PracticeServer& server, Dictionary& data) {
        data.set("alliance", describeOwnAlliance(server));
        if (auto* alliance = ownAlliance(server)) data.set("allianceScience", describeAllianceResearch(*alliance));
    });
});

}  // namespace
