#include "host/answers/marches/Sides.h"

#include "game/base/Lists.h"
#include "game/world/model/TileKinds.h"
#include "host/answers/marches/Errand.h"
#include "host/server/people/Alliances.h"

using namespace engine;

namespace {

bool hasChangedSides(const March& march) { return march->has("side") && march->text("side") != march.owner().allianceId; }

/// Whether a march serves the lord who holds its target: a city, a village or a seat.
bool isGuest(const March& march) {
    return isAmong(march.kind(), {MethodReinforce, MethodResourceHelp}) ||
           (isWarBuilding(march.targetType()) && march.isStaying());
}

/// Sends marches home that serve lords who are no allies any more, or attack new ones, and tells the game of those that have
/// changed sides.
void followAllies(PracticeServer& server) {
    for (auto& march : March::all(server)) {
        if (!march.isReturning() && !isWelcome(march)) march.turnBack();
        if (march.takeSide()) march.tell("push.world.march.add");
    }
}

const Answers answers([](PracticeServer& server) { server.part<AllianceSteps>().push_back(followAllies); });

}  // namespace

bool isWelcome(const March& march) {
    auto lord = march.owner();
    if (march->has("team")) return !hasChangedSides(march);  // a rally is one alliance's
    if (march.isOutbound() && isFriend(march.server, lord, march->text("foe"))) return false;
    if (!isGuest(march) && !isAllianceBuilding(march.targetType())) return true;

    auto* tile = march.target();
    if (!tile) return !march.isStaying();  // who is still on his way will see for himself that it is gone
    if (isGuest(march)) return isFriend(march.server, lord, tile->text("oid"));
    // It neither works for an alliance that its lord has left, nor tears down what is his new allies'.
    auto holder = tile->text("taid");
    return !hasChangedSides(march) || (holder != march->text("side") && holder != lord.allianceId);
}
