#include "game/common/Bonuses.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

/// The player's alliance, if his city stands on its ground.
Dictionary* ownerOfHomeGround(PracticeServer& server) {
    Realm realm(server);
    auto* alliance = ownAlliance(server);
    return alliance && Territory(server, realm.kingdom()).isGroundOf(alliance->text("uid"), realm.home()) ? alliance : nullptr;
}

/// Tells the player when his city has come to stand on his alliance's ground, and when it no longer does.
void followGround(PracticeServer& server) {
    constexpr auto key = "territory_positive_effect";
    int isOnGround = ownerOfHomeGround(server) != nullptr;
    if (isOnGround == server.player()->integer(key)) return;
    server.player()->set(key, isOnGround);
    server.push("push.territory.effect", recordOf({{key, isOnGround}}));
}

/// What the alliance's ground brings to a member who lives on it. For gathering it counts where the field lies.
double bonusOfTerritory(PracticeServer& server, int effect) {
    auto* alliance = effect == Effect::GatheringOnTerritory ? nullptr : ownerOfHomeGround(server);
    return alliance ? groundBonusOf(*alliance, effect) : 0;
}

const Answers answers([](PracticeServer& server) {
    server.onDue(Territory::nextEndOfWork, Territory::finishWork);  // which changes whose ground it is
    server.onTime(followGround);
    addBonusSource(server, bonusOfTerritory);
});

}  // namespace
