#include "game/common/Bonuses.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

/// Tells the player when his city has come to stand on his alliance's ground, and when it no longer does.
void followGround(PracticeServer& server) {
    constexpr auto key = "territory_positive_effect";
    Realm realm(server);
    int isOnGround = Territory(server, realm.kingdom()).isGroundOf(ownLord(server).allianceId, realm.home());
    if (isOnGround == server.player()->integer(key)) return;
    server.player()->set(key, isOnGround);
    server.push("push.territory.effect", recordOf({{key, isOnGround}}));
}

/// What the alliance's ground brings to a member who lives on it. For gathering it counts where the field lies.
double bonusOfTerritory(PracticeServer& server, int effect) {
    bool livesOnIt = server.player()->integer("territory_positive_effect") > 0 && effect != Effect::GatheringOnTerritory;
    auto* alliance = livesOnIt ? ownAlliance(server) : nullptr;
    return alliance ? groundBonusOf(*alliance, effect) : 0;
}

const Answers answers([](PracticeServer& server) {
    server.onDue(Territory::nextEndOfWork, [](PracticeServer& server) {
        Territory::finishWork(server);
        followGround(server);  // new ground helps at once
    });
    server.onTime(followGround);
    addBonusSource(server, bonusOfTerritory);
});

}  // namespace
