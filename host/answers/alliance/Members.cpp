#include "host/answers/alliance/Roster.h"
#include "host/server/ServerCity.h"

using namespace engine;

namespace Refusal {
constexpr auto LeaderIsAround = "alliance_leader_is_around";
}  // namespace Refusal

namespace {

constexpr int hoursUntilReplaced = 7 * 24;

void listMembers(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = request.has("allianceId") ? allianceOf(server, request.text("allianceId")) : ownAlliance(server);
    if (!alliance) return reply.refuse(Refusal::NotFound);
    auto& list = listAt(*reply.params, "list");
    for (auto& member : membersOf(server, alliance->text("uid"))) list.add(describeLord(server, member));
    auto& names = recordAt(*reply.params, "rankName");
    for (size_t i = 0; i < rankNameKeys.size(); ++i)
        if (alliance->has(rankNameKeys[i])) names.set(i + 1, alliance->text(rankNameKeys[i]));
}

/// A member below the player, whose rank has a right; else it refuses and answers none.
std::optional<Lord> subordinate(PracticeServer& server, const std::string& uid, Reply& reply, std::string_view right) {
    auto* alliance = allianceWithRight(server, reply, right);
    if (!alliance) return {};
    auto member = lordOf(server, uid);
    if (!member || member->allianceId != alliance->text("uid")) reply.refuse(Refusal::NotFound);
    else if (member->rank >= ownRank(server)) reply.refuse(Refusal::NotAllowed);
    return reply.isRefusal() ? std::nullopt : member;
}

void kick(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (auto member = subordinate(server, request.text("playerId"), reply, "kick"))
        release(server, *ownAlliance(server), *member);
}

void setRank(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto uid = request.text("playerId");
    int rank = request.integer("rank");
    bool isRaised = rank > lordOf(server, uid).value_or(Lord()).rank;
    auto member = subordinate(server, uid, reply, isRaised ? "rankup" : "rankdown");
    if (!member) return;
    if (rank < AllianceRank::Lowest || rank >= ownRank(server)) return reply.refuse(Refusal::NotAllowed);
    setMembership(server, uid, member->allianceId, rank);
}

void changeLeader(PracticeServer& server, const Lord& from, const Lord& to, int rankLeft, Reply& reply) {
    setMembership(server, from.uid, from.allianceId, rankLeft);
    setMembership(server, to.uid, to.allianceId, AllianceRank::Leader);
    auto* alliance = describeOwnAlliance(server);
    update(*reply.params, *recordOf({{"alliance", alliance}, {"oldLeaderId", from.uid}, {"oldLeaderRank", rankLeft}}));
    server.push("push.al.leader.trans", recordOf({{"alliance", copyOf(*alliance, {"learderName", "learderUid", "curMember"})}}));
}

void handOver(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (auto heir = subordinate(server, request.text("playerId"), reply, "transfer"))
        changeLeader(server, ownLord(server), *heir, AllianceRank::Officer, reply);
}

void replaceLeader(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    auto members = membersOf(server, alliance->text("uid"));
    if (members.empty() || members.front().hoursAway < hoursUntilReplaced) return reply.refuse(Refusal::LeaderIsAround);
    ServerCity city(server);
    if (!city.takeGold(server.settings().dictionary("alliance_cost")->integer64("k7"))) return reply.refuse(Refusal::NoGold);
    changeLeader(server, members.front(), ownLord(server), AllianceRank::Lowest, reply);
    reply.set("gold", city.gold());
}

/// An officer may give orders to all but the leader.
void sendOrder(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply, "notice");
    if (!alliance) return;
    auto member = lordOf(server, request.text("uid"));
    if (!member || member->allianceId != alliance->text("uid")) return reply.refuse(Refusal::NotFound);
    if (member->rank == AllianceRank::Leader) reply.refuse(Refusal::NotAllowed);
}

void markRallyPoint(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply, "allianceactivity");
    if (!alliance) return;
    alliance->set("rallyPoint", std::max(request.integer("rallyPoint"), 0));
    server.push("push.rally.point", copyOf(*describeOwnAlliance(server), {"rallyPoint", "leaderPoint"}));
}

const Answers answers([](PracticeServer& server) {
    server.on("al.rank", listMembers);
    server.on("al.kick", kick);
    server.on("al.setrank", setRank);
    server.on("al.leader.trans", handOver);
    server.on("al.leader.replace", replaceLeader);
    server.on("leader.rally.point", markRallyPoint);
    server.on("leader.command.send", sendOrder);
    server.on("al.check", [&server](const Dictionary& request, Reply& reply) {
        reply.set("allianceId", lordOf(server, request.text("uid")).value_or(Lord()).allianceId);
    });
});

}  // namespace
