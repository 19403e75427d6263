#include "host/server/world/WinPoints.h"

#include "game/base/LocalController.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace Refusal {
constexpr auto NoWinPoints = "world_no_win_points";
}

namespace {

void useSkill(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& skills = server.part<WinPointSkills>();
    auto& assets = recordAt(*server.player(), "assets");
    int id = request.integer("skillId"), price = itemFor(id)->integer("skill_point");
    if (!skills.contains(id)) return reply.refuse(Refusal::NotFound);
    if (assets.integer("winPoint") < price) return reply.refuse(Refusal::NoWinPoints);
    skills.at(id)(server, request, reply);
    if (reply.isRefusal()) return;
    reply.set("itemId", id);
    reply.set("remainPoints", addTo(assets, "winPoint", -price));
}

const Answers answers([](PracticeServer& server) { server.on("winpoints.use", useSkill); });

}  // namespace
