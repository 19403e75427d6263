// The treasure mine. Once the player's own worker is there, lords of the kingdom come to help, one after the other.

#include "game/base/text/Strings.h"
#include "host/server/Luck.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <span>

using namespace engine;
using namespace ServerTime;

namespace {

// The 10 minutes space out the helpers who come unasked. The 8 hours serve twice: as the mine's
// rest after digging, and as the wait before the same lord can be helped again.
constexpr int64_t helperInterval = 10 * minute, restTime = 8 * hour;

// This is the player's own record, which the replies copy. What only the server keeps about the
// mine ("helped", "helpers", "given") lies apart in `kept("mine")`.
Dictionary& mineOf(PracticeServer& server) { return recordAt(*server.player(), "mine"); }

/// Who has come since the player's own worker is there.
Array& helpersOf(PracticeServer& server) { return listAt(server.kept("mine"), "helpers"); }

// "miner" counts the player's own worker too: with an "xml_miner" of 5, four helpers fill the
// mine.
bool isManned(const Dictionary& mine) { return mine.integer("miner") >= mine.integer("xml_miner"); }

void sendWorker(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& mine = mineOf(server);
    if (now() < mine.integer64("mineTime")) return reply.refuse(Refusal::NotYet);
    if (mine.integer("miner") > 0) return reply.refuse(Refusal::AlreadyDone);
    // "miner" above 0 marks the mine as in work for all other methods here, until `dig` sets it
    // back to 0.
    update(mine, *recordOf({{"miner", 1}, {"helpTime", now() + mine.integer("xml_miner") * helperInterval}}));
    // The helpers' clock starts with the worker. With an older "helped", the time before he came
    // would bring helpers at once.
    server.kept("mine").set("helped", now());
    helpersOf(server).clear();
    reply.params = copyOf(mine);
}

void welcome(PracticeServer& server, const Lord& helper) {
    addTo(mineOf(server), "miner", 1);
    helpersOf(server).add(recordOf({{"uid", helper.uid}, {"name", helper.name}, {"time", now()}}));
    server.push("mine.help.push", recordOf({{"name", helper.name}, {"time", now()}}));
}

// Gives `never` while there is no worker or no place left, so `sendHelpers` falls due only when
// somebody can come.
int64_t nextHelper(PracticeServer& server) {
    auto& mine = mineOf(server);
    return mine.integer("miner") == 0 || isManned(mine) ? never : endOfPeriod(server.kept("mine"), "helped", helperInterval);
}

void sendHelpers(PracticeServer& server) {
    auto& mine = mineOf(server);
    // Several periods may have passed since the last call, and each brings one lord: after 35
    // minutes three come, if there is room. Periods left over when the mine is full bring nobody.
    for (auto due = takePeriods(server.kept("mine"), "helped", helperInterval); due > 0 && !isManned(mine); --due) {
        auto lords = allLords(server);
        welcome(server, drawAnyOf(server, std::span(lords).subspan(1)));  // the player himself comes first
    }
}

void dig(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& mine = mineOf(server);
    if (!isManned(mine)) return reply.refuse(Refusal::NotYet);
    grant(server, *mine.array("rewards"));
    // With "miner" at 0, `sendWorker` is open again once "mineTime" has passed. The list of
    // helpers stays until then, as `sendWorker` clears it.
    update(mine, *recordOf({{"miner", 0}, {"mineTime", now() + restTime}}));
    reply.params = copyOf(mine);
    reply.set("gold", ServerCity(server).gold());
}

// Friends of the social network. A made-up lord stands for each of them.

Lord friendWith(PracticeServer& server, const std::string& networkId) {
    auto lords = allLords(server);
    std::erase_if(lords, [](auto& lord) { return !lord.isMadeUp; });
    // The same id leads to the same lord as long as the number of made-up lords stays the same:
    // with 10 of them, id 47 gives index 7. Ids 47 and 57 share a lord, and so his "help" state.
    return lords[size_t(std::abs(integerOf(networkId))) % lords.size()];
}

/// In whose mines the player has helped, and when.
Dictionary& helpGiven(PracticeServer& server) { return recordAt(server.kept("mine"), "given"); }

bool needsHelp(PracticeServer& server, const std::string& uid) { return now() >= helpGiven(server).integer64(uid) + restTime; }

void listFriends(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    for (auto& id : CCCommonUtils::splitString(request.text("ids"), ",")) {
        auto lord = friendWith(server, id);
        list.add(
            recordOf({{"fId", id}, {"gUid", lord.uid}, {"server", homeKingdom}, {"help", int(needsHelp(server, lord.uid))}}));
    }
}

// Takes the "gUid" that `listFriends` has given out, not the network's id. The time noted here
// makes `needsHelp` false for this lord for the next 8 hours.
void helpFriend(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto lord = lordOf(server, request.text("gUid"));
    if (!lord || !lord->isMadeUp) return reply.refuse(Refusal::NotFound);
    if (!needsHelp(server, lord->uid)) return reply.refuse(Refusal::AlreadyDone);
    helpGiven(server).set(lord->uid, now());
}

/// Calls friends to help. Each comes once, as far as there is a place left.
void callFriends(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (mineOf(server).integer("miner") == 0) return reply.refuse(Refusal::NotYet);
    for (auto& uid : CCCommonUtils::splitString(request.text("uids"), ",")) {
        auto lord = lordOf(server, uid);
        // Checked anew for each uid, since `welcome` raises "miner" and extends the list. So a uid
        // named twice comes once, and those for whom no place is left are passed over without a
        // refusal.
        bool mayCome = lord && lord->isMadeUp && !isManned(mineOf(server)) && !findRecord(helpersOf(server), "uid", uid);
        if (mayCome) welcome(server, *lord);
    }
}

const Answers answers([](PracticeServer& server) {
    server.on("mine.bind", [&server](const Dictionary&, Reply& reply) { reply.params = copyOf(mineOf(server)); });
    server.on("mine.friend", listFriends);
    server.on("mine.help", helpFriend);
    server.on("mine.callHelp", callFriends);
    server.on("mine.help.info", [&server](const Dictionary&, Reply& reply) { reply.set("list", helpersOf(server).clone()); });
    server.on("mine.self", sendWorker);
    server.on("mine.dig", dig);
    server.onDue(nextHelper, sendHelpers);
});

}  // namespace
