#include "host/answers/marches/Rallies.h"

#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/world/Marches.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Neighbours.h"
#include "host/answers/marches/WarRoom.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"

using namespace engine;

// The marches of a rally have the same "team": the uuid of its leader's. He waits in his city, where the others join him; then
// they follow him.

namespace Refusal {
constexpr auto RallyGone = "march_rally_gone";
constexpr auto RallyFull = Text::marchRoomLeft;
}  // namespace Refusal

namespace {

// The leader calls

void acceptRally(March& leader, const Dictionary& tile, const Dictionary& request, Reply& reply) {
    auto& server = leader.server;
    auto& errand = errandAt(server, typeOf(tile));
    int choice = request.integer("wtIndex");
    if (!allianceWithRight(server, reply)) return;
    if (choice < 1 || choice > 4) return reply.refuse(Refusal::BadRequest);
    if (!errand.takesRallies) return reply.refuse(Refusal::WrongTarget);
    leader->set("wait", server.settings().dictionary("world_rally")->integer64(fmt::format("k{}", choice)) * ServerTime::minute);
    errand.accept(leader, tile, request, reply);
}

/// How many soldiers his hall lets a leader command besides his own; that of a made-up lord follows from his army.
int64_t roomForFollowers(const March& leader) {
    constexpr int usualFollowers = 4;
    if (!leader.isOwn()) return usualFollowers * sizeOf(leader.army());
    auto* hall = ServerCity(leader.server).bestBuilding(BuildingType::WarHall);
    return hall ? hall->integer64("para1") : 0;
}

int64_t roomBehind(const March& leader) {
    return leader->integer64("maxSoldiers") - soldiersIn(marchesIn(leader.server, leader->text("team")));
}

void aimAt(March& member, const March& leader) {
    update(*member,
           *recordOf({{"team", leader->text("team")}, {"dp", leader->integer("sp")}, {"tType", int(WorldCityType::PlayerCity)}}));
}

/// Sends the player's nearest allies, who answer his call at once, and share the room.
void sendAllies(const March& leader) {
    constexpr int usualHelpers = 2;
    auto& server = leader.server;
    auto allies = nearestAllies(server, size_t(usualHelpers + bonusOf(server, Effect::RallyHelpers)));
    for (auto toCome = int64_t(allies.size()); auto& ally : allies) {
        auto member = marchOf(server, ally, MethodRallyJoin, *Realm(server).at(leader->integer("sp")));
        aimAt(member, leader);
        member.setArmy(fitted(member.army(), roomBehind(leader) / toCome--));
        if (sizeOf(member.army()) > 0) member.setOut();
    }
}

void call(March& leader) {
    leader->set("team", leader.giveUuid());
    leader->set("maxSoldiers", sizeOf(leader.army()) + roomForFollowers(leader));
    leader.setOut(leader->integer64("wait"));
    if (leader.isOwn()) sendAllies(leader);
}

// The others join him

/// The leader of a rally that still gathers; nothing once it has left.
std::optional<March> waitingLeaderOf(PracticeServer& server, const std::string& team) {
    for (auto& march : marchesIn(server, team))
        if (march.leadsRally() && march.isStaying()) return march;
    return {};
}

void acceptMember(March& member, const Dictionary&, const Dictionary& request, Reply& reply) {
    auto& server = member.server;
    auto leader = waitingLeaderOf(server, request.text("team"));
    if (!leader || !isFriend(server, leader->owner(), server.uid())) return reply.refuse(Refusal::RallyGone);
    if (std::ranges::any_of(marchesIn(server, request.text("team")), &March::isOwn)) return reply.refuse(Refusal::AlreadyDone);
    if (sizeOf(member.army()) > roomBehind(*leader)) {
        reply.refuse(Refusal::RallyFull);
        return reply.set("max", roomBehind(*leader));
    }
    aimAt(member, *leader);
}

void join(March& member, Dictionary&) {
    auto leader = waitingLeaderOf(member.server, member->text("team"));
    if (!leader) return turnBackInVain(member);
    if (member.isOwn()) tellDeed(member.server, {Deed::RallyJoined});
    member.stay(copyOf(**leader, {"team", "tct", "st", "et"}));
}

// They leave together, or go home

/// Lets the rally move off. Those who are still on their way to the leader will find him gone.
void moveOff(March& leader) {
    leader->set("begun", 1);
    leader.goOn();
    for (auto& member : marchesIn(leader.server, leader->text("team"))) {
        if (!member.isStaying()) continue;
        update(*member, *copyOf(*leader, {"mType", "tType", "sType", "sp", "dp", "st", "et", "mt2", "begun"}));
        member->set("follows", leader.uuid());
        member.tell(March::changed);
    }
}

void disband(March& leader) {
    if (auto callOff = errandAt(leader.server, leader.targetType()).callOff; callOff && leader.isOwn()) callOff(leader);
    for (auto& member : marchesIn(leader.server, leader->text("team")))
        if (!member.leadsRally()) member.turnBack();
}

void cancel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto leader = waitingLeaderOf(server, request.text("teamUid"));
    if (!leader) return reply.refuse(Refusal::RallyGone);
    if (!leader->isOwn()) return reply.refuse(Refusal::NotAllowed);
    leader->turnBack();
}

void describeRally(const March& leader, Reply& reply) { reply.set("allianceBattleTeam", describeWar(leader)); }

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodRallyStart,
                 {.accept = acceptRally, .depart = call, .confirm = describeRally, .work = moveOff, .leave = disband});
    defineErrand(server, MethodRallyJoin, {.accept = acceptMember, .arrive = join});
    server.on("alliance.team.cancel", cancel);
});

}  // namespace

std::vector<March> marchesIn(PracticeServer& server, const std::string& team) {
    return March::where(server, [&](auto& march) { return !team.empty() && march->text("team") == team; });
}

int64_t soldiersIn(const std::vector<March>& marches) {
    int64_t soldiers = 0;
    for (auto& march : marches) soldiers += sizeOf(march.army());
    return soldiers;
}
