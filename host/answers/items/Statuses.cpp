#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/models/items/ToolInfo.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;
using ServerTime::now;

namespace {

bool doTheSame(const Dictionary& a, const Dictionary& b) {
    return a.integer("effNum") == b.integer("effNum") && a.integer("effVal") == b.integer("effVal");
}

/// Statuses of one family take each other's place: those whose "group" is the same but for the last two digits.
int familyOf(const Dictionary& status) { return status.integer("group") / 100; }

/// Starts a status, or lengthens it. It takes the place of the others of its family, and goes on for the rest of their time if
/// they did the same.
bool useStatus(PracticeServer& server, ItemUse& use) {
    auto id = CCCommonUtils::split(use.row.text("para"), ";").front();
    auto* status = rowFor(id);
    if (!status->has("group")) return false;
    auto& running = statusEndsOf(server);
    int64_t begin = std::max(running.integer64(id), now());
    for (auto& other : running.keys()) {
        bool isReplaced = other != id && running.integer64(other) > now() && familyOf(*rowFor(other)) == familyOf(*status);
        if (!isReplaced) continue;
        if (doTheSame(*rowFor(other), *status)) begin = std::max(begin, running.integer64(other));
        running.remove(other);
        use.effect.set("oldStatus", other);
    }
    running.set(id, begin + status->integer64("time") * use.count * ServerTime::second);

    use.effect.set("effectState", recordOf({{"startTime", now()}, {id, running.integer64(id)}}));
    if (status->integer("effNum") == 0) return true;
    auto* bonus = recordOf({{"effNum", status->integer("effNum")}, {"effVal", status->integer("effVal")}, {"stateId", id}});
    auto& bonuses = statusBonusesOf(server);
    bonuses.remove(findRecord(bonuses, "stateId", id));
    bonuses.add(bonus);
    use.effect.set("status", listOf({bonus}));
    return true;
}

double statusBonus(PracticeServer& server, int effect) {
    auto& ends = statusEndsOf(server);
    double sum = 0;
    for (auto& status : recordsIn(statusBonusesOf(server)))
        if (status->integer("effNum") == effect && ends.integer64(status->text("stateId")) > now())
            sum += status->number("effVal");
    return sum;
}

void listStatuses(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& ends = statusEndsOf(server);
    auto& inForce = listAt(*reply.params, "statusItems");
    for (auto& id : ends.keys()) {
        auto* status = rowFor(id);
        int64_t end = ends.integer64(id), start = std::min(end - status->integer64("time") * ServerTime::second, now());
        if (end > now() && status->has("type2"))
            inForce.add(recordOf({{"id", id}, {"type2", status->integer("type2")}, {"startTime", start}, {"endTime", end}}));
    }
}

/// Forgets a status, which the game reports in its last second; one that has been lengthened meanwhile stays.
void forgetStatus(PracticeServer& server, const Dictionary& request, Reply&) {
    auto& ends = statusEndsOf(server);
    if (ends.integer64(request.text("statusId")) < now() + ServerTime::second) ends.remove(request.text("statusId"));
}

void cancelSkin(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto id = request.text("statusId");
    if (rowFor(id)->integer("type2") != StatusKind::CitySkin) return reply.refuse(Refusal::NotAllowed);
    statusEndsOf(server).remove(id);
}

const Answers answers([](PracticeServer& server) {
    defineItemUse(server, {ToolType::Status}, useStatus);
    addBonusSource(server, statusBonus);
    server.on("show.status.item", listStatuses);
    server.on("effects.remove", forgetStatus);
    server.on("status.remove", cancelSkin);
});

}  // namespace
