#include "game/base/LocalController.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/world/TileMenus.h"
#include "host/answers/alliance/Letters.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Abroad.h"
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

/// The member that a request names, if he is below the player; else it refuses and returns none.
std::optional<Lord> subordinate(PracticeServer& server, const Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto member = memberCalled(server, request.text("playerId"), alliance);
    if (!member) reply.refuse(Refusal::NotFound);
    else if (member->rank >= ownRank(server)) reply.refuse(Refusal::NotAllowed);
    return reply.isRefusal() ? std::nullopt : member;
}

void kick(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto member = subordinate(server, alliance, request, reply);
    if (!member) return;
    release(server, alliance, *member);
    sendRejection(server, alliance, *member, sentAway);
}

void setRank(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int rank = request.integer("rank");
    bool isRaised = rank > lordOf(server, request.text("playerId")).value_or(Lord()).rank;
    auto* alliance = allianceWithRight(server, reply, isRaised ? "rankup" : "rankdown");
    auto member = alliance ? subordinate(server, *alliance, request, reply) : std::nullopt;
    if (!member) return;
    if (rank < AllianceRank::Lowest || rank >= ownRank(server)) return reply.refuse(Refusal::NotAllowed);
    setMembership(server, member->uid, member->allianceId, rank);
}

void changeLeader(PracticeServer& server, const Lord& from, const Lord& to, int rankLeft, Reply& reply) {
    setMembership(server, from.uid, from.allianceId, rankLeft);
    setMembership(server, to.uid, to.allianceId, AllianceRank::Leader);
    auto* alliance = describeOwnAlliance(server);
    update(*reply.params, *recordOf({{"alliance", alliance}, {"oldLeaderId", from.uid}, {"oldLeaderRank", rankLeft}}));
    server.push("push.al.leader.trans", recordOf({{"alliance", copyOf(*alliance, {"learderName", "learderUid", "curMember"})}}));
}

void handOver(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    if (auto heir = subordinate(server, alliance, request, reply))
        changeLeader(server, ownLord(server), *heir, AllianceRank::Officer, reply);
}

void replaceLeader(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply& reply) {
    auto members = membersOf(server, alliance.text("uid"));
    if (members.empty() || members.front().hoursAway < hoursUntilReplaced) return reply.refuse(Refusal::LeaderIsAround);
    ServerCity city(server);
    if (!city.takeGold(server.settings().dictionary("alliance_cost")->integer64("k7"))) return reply.refuse(Refusal::NoGold);
    changeLeader(server, members.front(), ownLord(server), AllianceRank::Lowest, reply);
    reply.set("gold", city.gold());
}

/// Sends an officer's order, which may go to all but the leader. Who plays on this device reads it in his mail.
void sendOrder(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    constexpr std::array orders = {Text::orderMoveToTerritory, Text::orderRaiseShield, Text::orderJoinRally,
                                   Text::orderDonate,          Text::orderHelpAllies,  Text::orderStopAttacking};
    auto member = memberCalled(server, request.text("uid"), alliance);
    auto order = size_t(request.integer("command"));
    if (!member) return reply.refuse(Refusal::NotFound);
    if (member->rank == AllianceRank::Leader) return reply.refuse(Refusal::NotAllowed);
    if (order >= orders.size()) return reply.refuse(Refusal::BadRequest);
    auto contents = fmt::format("{}: {}", textFor(Text::allianceOrder), textFor(orders[order]));
    deliverTo(server, member->uid, MailType::Conversation, *recordOf({{"contents", contents}}));
}

void markRallyPoint(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    if (isAbroad(server)) return reply.refuse(Refusal::NotAbroad);
    alliance.set("rallyPoint", std::max(request.integer("rallyPoint"), 0));
    server.push("push.rally.point", copyOf(*describeOwnAlliance(server), {"rallyPoint", "leaderPoint"}));
}

const Answers answers([](PracticeServer& server) {
    server.on("al.rank", listMembers);
    onAlliance(server, "al.kick", "kick", kick);
    server.on("al.setrank", setRank);
    onAlliance(server, "al.leader.trans", "transfer", handOver);
    onAlliance(server, "al.leader.replace", replaceLeader);
    onAlliance(server, "leader.rally.point", "allianceactivity", markRallyPoint);
    onAlliance(server, "leader.command.send", "notice", sendOrder);
    server.on("al.check", [&server](const Dictionary& request, Reply& reply) {
        reply.set("allianceId", lordOf(server, request.text("uid")).value_or(Lord()).allianceId);
    });
});

}  // namespace
