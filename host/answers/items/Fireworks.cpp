#include "game/items/ItemId.h"
#include "host/server/people/Lords.h"
#include "host/server/player/ItemUses.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/world/Realm.h"

using namespace engine;
using ServerTime::now;

// Fireworks burn over the player's city for a while. Only an open map shows them: who lights them in his castle still finds them
// when he steps outside.

namespace {

constexpr int64_t burnFor = 3 * ServerTime::minute;

/// Whether the player looks at his own kingdom: on the map of another, fireworks would burn over a stranger's land.
bool isOwnKingdomInFront(PracticeServer& server) {
    auto& fireworks = server.kept("fireworks");
    return !fireworks.has("shownKingdom") || fireworks.integer("shownKingdom") == Realm(server).kingdom();
}

void show(PracticeServer& server) {
    auto& fireworks = server.kept("fireworks");
    if (fireworks.integer64("until") > now() && isOwnKingdomInFront(server))
        server.push("push.world.firework",
                    recordOf({{"pointId", ownLord(server).point}, {"itemId", fireworks.integer("itemId")}}));
}

bool light(PracticeServer& server, ItemUse& use) {
    update(server.kept("fireworks"), *recordOf({{"itemId", use.row.integer("id")}, {"until", now() + burnFor}}));
    show(server);
    return true;
}

void showInWindow(PracticeServer& server, Place centre, const Dictionary&, Array&) {
    server.kept("fireworks").set("shownKingdom", centre.kingdom);
    if (Realm::isInWindow(centre, Realm(server).home())) show(server);
}

const Answers answers([](PracticeServer& server) {
    for (int fireworks : {ItemId::Fireworks, ItemId::GrandFireworks}) defineItemUse(server, {.id = fireworks}, light);
    server.part<RealmSteps>().window.push_back(showInWindow);
});

}  // namespace
