#include "engine/system/Json.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/world/Marches.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Neighbours.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"

using namespace engine;

// The marches of a rally have the same "team". Its leader waits in his city, where the others join him; then they follow him.

namespace Refusal {
constexpr auto RallyGone = "march_rally_gone";
constexpr auto RallyFull = Text::marchRoomLeft;
}  // namespace Refusal

namespace {

std::vector<March> marchesIn(PracticeServer& server, const std::string& team) {
    return March::where(server, [&](auto& march) { return !team.empty() && march->text("team") == team; });
}

/// Nothing once the rally has left.
std::optional<March> waitingLeaderOf(PracticeServer& server, const std::string& team) {
    for (auto& march : marchesIn(server, team))
        if (march.leadsRally() && march.isStaying()) return march;
    return {};
}

int64_t soldiersIn(const std::vector<March>& marches) {
    int64_t soldiers = 0;
    for (auto& march : marches) soldiers += sizeOf(march.army());
    return soldiers;
}

int64_t roomBehind(const March& leader) {
    return leader->integer64("maxSoldiers") - soldiersIn(marchesIn(leader.server, leader->text("team")));
}

void aimAt(March& member, const March& leader) {
    update(*member,
           *recordOf({{"team", leader->text("team")}, {"dp", leader->integer("sp")}, {"tType", int(WorldCityType::PlayerCity)}}));
}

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

/// The player's nearest allies answer his call at once, and share the room.
void call(March& leader) {
    constexpr int usualHelpers = 2;
    auto& server = leader.server;
    leader->set("team", server.newId("team"));
    leader->set("maxSoldiers", sizeOf(leader.army()) + roomForFollowers(leader));
    leader.setOut(leader->integer64("wait"));
    if (!leader.isOwn()) return;
    auto allies = nearestAllies(server, size_t(usualHelpers + bonusOf(server, Effect::RallyHelpers)));
    for (auto toCome = int64_t(allies.size()); auto& ally : allies) {
        auto member = marchOf(server, ally, MethodRallyJoin, *Realm(server).at(leader->integer("sp")));
        aimAt(member, leader);
        member.setArmy(fitted(member.army(), roomBehind(leader) / toCome--));
        if (sizeOf(member.army()) > 0) member.setOut();
    }
}

/// Those who are still on their way to the leader will find him gone.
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
    for (auto& member : marchesIn(leader.server, leader->text("team")))
        if (!member.leadsRally()) member.turnBack();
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
    if (!leader) return member.turnBack(March::lost);
    if (member.isOwn()) tellDeed(member.server, {Deed::RallyJoined});
    member.stay(copyOf(**leader, {"team", "tct", "st", "et"}));
}

void cancel(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto leader = waitingLeaderOf(server, request.text("teamUid"));
    if (!leader) return reply.refuse(Refusal::RallyGone);
    if (!leader->isOwn()) return reply.refuse(Refusal::NotAllowed);
    leader->turnBack();
}

// The alliance's war room

/// Another alliance's fortress or banner that a march is to tear down, as the game is told of it; else null.
Dictionary* strongholdUnder(const March& march) {
    bool isStronghold = march.targetType() == WorldCityType::AllianceFortress ||
                        march.targetType() == WorldCityType::AllianceBanner;
    if (!isStronghold || march.isReturning() || march->has("follows") || sizeOf(march.army()) == 0) return nullptr;
    Territory territory(march.server, Realm(march.server).kingdom());
    auto* building = territory.on(march.targetIndex());
    return building && building->text("allianceId") != march.owner().allianceId ? territory.describe(*building) : nullptr;
}

/// Rallies, the attacks of the player and on him, and those on strongholds until these fall.
std::vector<March> warsOf(PracticeServer& server) {
    return March::where(server, [](auto& march) {
        bool isAttack = march.kind() == MethodNormal || march.kind() == MethodType8;
        return march.leadsRally() || (march.isOutbound() && isAttack && march->has("foe")) || strongholdUnder(march);
    });
}

/// `side` is how the keys begin.
void nameSide(PracticeServer& server, const std::string& side, const std::string& uid, Dictionary& war) {
    auto lord = lordOf(server, uid);
    war.set(side + "Uid", uid);
    if (!lord) return;
    war.set(side + "Name", lord->name);
    war.set(side + "Pic", lord->pic);
    war.set(side + "PicVer", lord->picVer);
    war.set(side + "CityLevel", lord->castleLevel);
    auto* alliance = allianceOf(server, lord->allianceId);
    if (!alliance) return;
    war.set(side + "AName", alliance->text("alliancename"));
    war.set(side + "AAbbr", alliance->text("abbr"));
    war.set(side + "AIcon", alliance->text("icon"));
}

void nameStronghold(const March& march, Dictionary& war) {
    auto* building = strongholdUnder(march);
    if (!building) return;
    bool isBanner = march.targetType() == WorldCityType::AllianceBanner;
    update(war, *recordOf({{"territoryFight", "true"}, {"building", isBanner ? "flag" : "tower"}, {"territory", building}}));
    if (march.isStaying() && !march.leadsRally()) war.set("marchTime", building->integer64("startTime"));
}

Dictionary* describeWar(const March& march) {
    auto& server = march.server;
    auto members = march.leadsRally() ? marchesIn(server, march->text("team")) : std::vector{march};
    auto* war = copyOf(*march, {"uuid", "mType", "maxSoldiers", "monsterId", "monsterCount"});
    update(*war, *recordOf({{"teamId", march->text("team")},
                            {"mySide", int(march->integer("oType") != Relation::Other)},
                            {"attackId", march->integer("sp")},
                            {"targetId", march.targetIndex()},
                            {"targetType", int(march.targetType())},
                            {"createTime", march->integer64(march->has("tct") ? "tct" : "st")},
                            {"waitTime", march->integer64("st")},
                            {"marchTime", march->integer64("et")},
                            {"currSoldiers", soldiersIn(members)}}));
    nameSide(server, "attack", march->text("ouid"), *war);
    nameSide(server, "target", march->text("foe"), *war);
    nameStronghold(march, *war);
    for (auto& member : members) {
        auto& list = listAt(*war, "member");
        list.insert(member.uuid() == march.uuid() ? 0 : list.size(), describeTroops(member));
    }
    auto helpers = march.comrades();
    for (auto& helper : helpers) listAt(*war, "reinforce").add(describeTroops(helper));
    war->set("reinfoceCount", soldiersIn(helpers));
    if (auto host = lordOf(server, march->text("foe"))) war->set("reinforceMax", roomForHelp(server, *host));
    return war;
}

void describeRally(const March& leader, Reply& reply) { reply.set("allianceBattleTeam", describeWar(leader)); }

void listWars(PracticeServer& server, const Dictionary&, Reply& reply) {
    if (!allianceWithRight(server, reply)) return;
    auto& list = listAt(*reply.params, "list");
    for (auto& march : warsOf(server)) list.add(describeWar(march));
}

void countWars(PracticeServer& server) {
    auto* member = server.player()->as<Dictionary>("alliance");
    int wars = int(warsOf(server).size());
    if (!member || member->integer("militaryNum") == wars || !ownAlliance(server)) return;
    member->set("militaryNum", wars);
    server.push("push.alliance.num", recordOf({{"t", 0}, {"n", wars}}));
}

void listFights(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    if (!alliance) return;
    auto *fights = alliance->array("fights"), *page = &listAt(*reply.params, "result");
    for (int i = std::max(request.integer("start"), 0); i < std::min(request.integer("end"), int(fights->size())); ++i)
        page->add(writeJson(fights->dictionary(size_t(i))));
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodRallyStart,
                 {.accept = acceptRally, .depart = call, .confirm = describeRally, .work = moveOff, .leave = disband});
    defineErrand(server, MethodRallyJoin, {.accept = acceptMember, .arrive = join});
    server.onTime(countWars);
    server.on("alliance.team.cancel", cancel);
    server.on("alliance.team.ls", listWars);
    server.on("al.fight.bulletin", listFights);
});

}  // namespace
