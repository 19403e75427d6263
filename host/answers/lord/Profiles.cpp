#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

void sendProfile(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("uid"));
    if (!lord) return reply.refuse(Refusal::NotFound);
    update(*reply.params, *describeLord(server, *lord));
    if (auto* alliance = allianceOf(server, lord->allianceId))
        reply.set("alliance", recordOf({{"alliance", describeAlliance(server, *alliance)}}));
}

void sendSeveral(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* uids = request.array("uids");
    auto& players = listAt(*reply.params, "uids");
    for (size_t i = 0; i < uids->size(); ++i)
        if (auto lord = lordOf(server, uids->text(i))) players.add(describeLord(server, *lord));
}

const Answers answers([](PracticeServer& server) {
    server.on("get.user.info", sendProfile);
    server.on("get.user.info.multi", sendSeveral);
});

}  // namespace
