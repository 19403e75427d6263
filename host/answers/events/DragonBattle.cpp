/*
 * Lets an alliance sign up for a room in the dragon battle and choose which of its members fight,
 * and shows it an opponent. What it decides is kept per alliance inside the record of the current
 * run, so a new run starts with no room and no fighters. The opponent is not stored but worked out
 * from the lords' powers at each request.
 */
#include "game/events/model/DragonBattleState.h"
#include "host/answers/events/Calendar.h"
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/Refusal.h"

using namespace engine;

namespace {

/// The alliance's "room" and its "fighters" by uid, for the battle that is on or next.
Dictionary& teamOf(PracticeServer& server, const Dictionary& alliance) {
    return recordAt(keptDuring(server, runOf(server, EventId::DragonBattle)), alliance.text("uid"));
}

/// The strongest of the other alliances; null for none.
Dictionary* describeEnemy(PracticeServer& server, const Dictionary& own) {
    std::map<std::string, int64_t> powers;
    for (auto& lord : allLords(server))
        if (!lord.allianceId.empty()) powers[lord.allianceId] += lord.power;
    // Must be read before the erase below. The lookup adds a 0 if no lord belongs to the own
    // alliance, and the erase removes that entry as well.
    auto ownPower = powers[own.text("uid")];
    powers.erase(own.text("uid"));
    if (powers.empty()) return nullptr;
    // The map is ordered by id and the first maximum wins, so among equally strong alliances it is
    // the one with the lowest id.
    auto [id, power] = *std::ranges::max_element(powers, {}, [](auto& entry) { return entry.second; });
    auto* alliance = allianceOf(server, id);
    if (!alliance) return nullptr;
    auto members = membersOf(server, id);
    // The 1 in "wins" keeps the divisor above zero when both powers are 0. A power of 300 against
    // 100 gives 300 / 401, about 0.75. A tie in power puts the enemy at rank 1.
    return recordOf({{"abbr", alliance->text("abbr")},
                     {"name", alliance->text("alliancename")},
                     {"icon", alliance->text("icon")},
                     {"leader", members.front().name},
                     {"score", power},
                     {"rank", power >= ownPower ? 1 : 2},
                     {"kingName", server.world("kingdom").text("kingdomName")},
                     {"kingId", homeKingdom},
                     {"wins", double(power) / double(power + ownPower + 1)},
                     {"curmember", int(members.size())},
                     {"maxmember", roomIn(*alliance)}});
}

void tellState(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto run = runOf(server, EventId::DragonBattle);
    bool isSignedUp = teamOf(server, alliance).has("room");
    // Signing up moves the alliance straight to the matched stage. Applications close and the
    // fight begins at the same moment, the end of the run.
    reply.params = recordOf({{"state", int(isSignedUp ? DragonStage::Matched : DragonStage::SigningUp)},
                             {"teamApplyState", int(isSignedUp)},
                             {"fightBeginTime", run.end},
                             {"applyEndTime", run.end}});
    if (auto* enemy = describeEnemy(server, alliance)) reply.set("enemy", enemy);
}

void signUp(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto& team = teamOf(server, alliance);
    // A room once taken stays for the whole run; there is no change to another.
    if (team.has("room")) return reply.refuse(Refusal::AlreadyDone);
    // Only an index from the list of rooms in the answer to "dragon.battle.apply.info" is
    // accepted.
    if (!findRecord(*server.answerTo("dragon.battle.apply.info")->array("rooms"), "index", request.integer("index")))
        return reply.refuse(Refusal::NotFound);
    team.set("room", request.integer("index"));
    reply.set("state", 0);
}

// Goes through the members and not through the stored uids, so a chosen lord who has since left
// the alliance takes up no place.
int countFighters(const Dictionary& fighters, const std::vector<Lord>& members) {
    return int(std::ranges::count_if(members, [&](auto& member) { return fighters.integer(member.uid) != 0; }));
}

void listMembers(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto& fighters = recordAt(teamOf(server, alliance), "fighters");
    auto members = membersOf(server, alliance.text("uid"));
    for (auto& lord : members)
        listAt(*reply.params, "list")
            .add(recordOf({{"uid", lord.uid},
                           {"name", lord.name},
                           {"rank", lord.rank},
                           {"power", lord.power},
                           {"fight", fighters.integer(lord.uid)}}));
    reply.set("fightNum", countFighters(fighters, members));
}

void chooseFighter(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto& fighters = recordAt(teamOf(server, alliance), "fighters");
    auto members = membersOf(server, alliance.text("uid"));
    auto uid = request.text("uid");
    bool fights = request.integer("state") != 0;
    if (std::ranges::count(members, uid, &Lord::uid) == 0) return reply.refuse(Refusal::NotFound);
    // The limit holds back only newcomers. With a limit of 10 and 10 chosen, an eleventh is
    // refused, while one already chosen may be sent again, and anyone may be taken off.
    bool isFull = countFighters(fighters, members) >= server.answerTo("dragon.battle.alliance.info")->integer("maxFightNum");
    if (fights && isFull && fighters.integer(uid) == 0) return reply.refuse(Refusal::LimitReached);
    // A lord taken off stays in the record with 0, which `countFighters` does not count.
    fighters.set(uid, int(fights));
    reply.set("code", 0);
}

const Answers answers([](PracticeServer& server) {
    onAlliance(server, "dragon.battle.info", tellState);
    onLedAlliance(server, "dragon.battle.apply", signUp);
    onAlliance(server, "dragon.battle.alliance.info", listMembers);
    onLedAlliance(server, "dragon.battle.alliance.play", chooseFighter);
});

}  // namespace
