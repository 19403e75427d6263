#include "host/answers/marches/Sides.h"

#include "game/base/Lists.h"
#include "game/world/model/TileKinds.h"
#include "host/answers/marches/Errand.h"
#include "host/server/people/Alliances.h"

using namespace engine;

namespace {

bool hasChangedSides(const March& march) { return march->has("side") && march->text("side") != march.owner().allianceId; }

/// Whether it serves the lord whose city, village or seat that is.
bool isGuest(const March& march) {
    return isAmong(march.kind(), {MethodReinforce, MethodResourceHelp}) ||
           (isWarBuilding(march.targetType()) && march.isStaying());
}

/// Who is in the service of lords who are no allies any more goes home.
void followAllies(PracticeServer& server) {
    for (auto& march : March::all(server)) {
        if (!march.isReturning() && !isWelcome(march)) march.turnBack();
        if (march.takeSide()) march.tell("push.world.march.add");
    }
}

const Answers answers([](PracticeServer& server) { server.part<AllianceSteps>().push_back(followAllies); });

}  // namespace

bool isWelcome(const March& march) {
    if (march->has("team")) return !hasChangedSides(march);  // a rally is one alliance's
    auto* tile = isAllianceBuilding(march.targetType()) || isGuest(march) ? march.target() : nullptr;
    if (!tile) return true;
    if (isGuest(march)) return isFriend(march.server, march.owner(), tile->text("oid"));
    // It neither works for an alliance that its lord has left, nor tears down what is his new allies'.
    auto holder = tile->text("taid");
    return !hasChangedSides(march) || (holder != march->text("side") && holder != march.owner().allianceId);
}
