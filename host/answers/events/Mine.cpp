// The treasure mine. Once the player's own worker is there, lords of the kingdom come to help, one after the other.

#include "host/server/Luck.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;
using namespace ServerTime;

namespace {

constexpr int64_t helperInterval = 10 * minute, restTime = 8 * hour;

Dictionary& mineOf(PracticeServer& server) { return recordAt(*server.player(), "mine"); }

bool isManned(const Dictionary& mine) { return mine.integer("miner") >= mine.integer("xml_miner"); }

void sendWorker(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& mine = mineOf(server);
    if (now() < mine.integer64("mineTime")) return reply.refuse(Refusal::NotYet);
    if (mine.integer("miner") > 0) return reply.refuse(Refusal::AlreadyDone);
    update(mine, *recordOf({{"miner", 1}, {"helpTime", now() + mine.integer("xml_miner") * helperInterval}}));
    server.kept("mine").set("helped", now());
    reply.params = copyOf(mine);
}

void sendHelpers(PracticeServer& server) {
    auto& mine = mineOf(server);
    if (mine.integer("miner") == 0) return;
    for (auto due = takePeriods(server.kept("mine"), "helped", helperInterval); due > 0 && !isManned(mine); --due) {
        auto lords = allLords(server);
        auto& helper = lords[1 + size_t(drawLot(server) * double(lords.size() - 1))];
        addTo(mine, "miner", 1);
        server.push("mine.help.push", recordOf({{"name", helper.name}, {"time", now()}}));
    }
}

void dig(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& mine = mineOf(server);
    if (!isManned(mine)) return reply.refuse(Refusal::NotYet);
    grant(server, *mine.array("rewards"));
    update(mine, *recordOf({{"miner", 0}, {"mineTime", now() + restTime}}));
    reply.params = copyOf(mine);
    reply.set("gold", ServerCity(server).gold());
}

const Answers answers([](PracticeServer& server) {
    server.on("mine.bind", [&server](const Dictionary&, Reply& reply) { reply.params = copyOf(mineOf(server)); });
    server.on("mine.self", sendWorker);
    server.on("mine.dig", dig);
    server.onTime(sendHelpers);
});

}  // namespace
