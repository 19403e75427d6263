/*
 * Lets the player spend win points on a skill. Skills are handlers in a table that belongs to the
 * server, keyed by id: a request looks up its handler, runs it and pays only if the reply holds no
 * refusal. The block at the end registers the request and adds the one skill defined here.
 */
#include "host/server/world/WinPoints.h"
#include "game/base/LocalController.h"
#include "game/world/model/WinPointSkill.h"
#include "host/server/player/ItemUses.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace Refusal {
constexpr auto NoWinPoints = "world_no_win_points";
}

namespace {

void useSkill(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& skills = server.part<WinPointSkills>();
    auto& assets = recordAt(*server.player(), "assets");
    int id = request.integer("skillId"), price = rowFor(id)->integer("skill_point");
    if (!skills.contains(id)) return reply.refuse(Refusal::NotFound);
    if (assets.integer("winPoint") < price) return reply.refuse(Refusal::NoWinPoints);
    skills.at(id)(server, request, reply);
    // A skill that refuses costs nothing, for the points are taken only after this.
    if (reply.isRefusal()) return;
    reply.set("itemId", rowFor(id)->integer("item_id"));
    reply.set("remainPoints", addTo(assets, "winPoint", -price));
}

/// Does what the skill's item does.
void protectCity(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ItemUse use{*rowFor(rowFor(WinPointSkill::Protection)->text("item_id")), 1, request, recordAt(*reply.params, "itemEffectObj"),
                reply};
    // A failed item may already have given its own reason, which must not be overwritten.
    if (!applyItem(server, use) && !reply.isRefusal()) reply.refuse(Refusal::NotAllowed);
}

const Answers answers([](PracticeServer& server) {
    server.on("winpoints.use", useSkill);
    server.part<WinPointSkills>()[WinPointSkill::Protection] = protectCity;
});

}  // namespace
