/*
 * Finds, describes and changes alliances, which are shared records of the world, while the
 * player's own rank and points stand in his record. Commands registered through `onAlliance` and
 * `onLedAlliance` pass a check of membership and rank first, so their answers run only with an
 * existing alliance. Members are found among all lords by their "allianceId" whenever they are
 * needed, and so `setMembership` changes the lord and not the alliance. Events and funds are
 * written to the alliance and pushed when it is the player's.
 */
#include "host/server/people/Alliances.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/common/Bonuses.h"
#include "game/models/alliance/AllianceInfo.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace {

// A rank's rights stand in the row of this number plus the rank: rank 4 in row 7104.
constexpr int rowBeforeRanks = 7100;
constexpr size_t mostEvents = 60;

void addMembers(Dictionary& description, const std::vector<Lord>& members) {
    int64_t power = 0, kills = 0;
    for (auto& member : members) {
        power += member.power;
        kills += member.kills;
    }
    update(description, *recordOf({{"curMember", int(members.size())}, {"fightpower", power}, {"armyKill", kills}}));
    // An alliance without members gets its sums as 0 but no leader's keys. Otherwise the first
    // member is the leader, which relies on the order of `membersOf`.
    if (members.empty()) return;
    auto& leader = members.front();
    update(description, *recordOf({{"learderUid", leader.uid}, {"learderName", leader.name}, {"leaderPoint", leader.point}}));
}

int openCallsIn(const Dictionary& alliance, const std::string& helper) {
    return int(std::ranges::count_if(recordsIn(*alliance.array("helps")), [&](auto& call) {
        // A call is open to a helper unless he sent it himself or stands in its "helpers" already.
        return call->text("senderId") != helper && !call->dictionary("helpers")->has(helper);
    }));
}

}  // namespace

Dictionary* allianceOf(PracticeServer& server, const std::string& allianceId) {
    return server.world("alliances").as<Dictionary>(allianceId);
}

Dictionary* ownAlliance(PracticeServer& server) { return allianceOf(server, userOf(server).text("allianceId")); }

std::string tagOf(PracticeServer& server, const std::string& allianceId) {
    return server.world("alliances").dictionary(allianceId)->text("abbr");
}

Dictionary& membership(PracticeServer& server) { return recordAt(*server.player(), "alliance"); }

Dictionary* allianceWithRight(PracticeServer& server, Reply& reply, std::string_view right) {
    auto* alliance = ownAlliance(server);
    // An empty `right` lets every member pass; otherwise the rank's row must have 1 there.
    if (alliance && (right.empty() || rowFor(rowBeforeRanks + membership(server).integer("rank"))->integer(right) == 1))
        return alliance;
    return reply.refuse<Dictionary*>(alliance ? Refusal::NotAllowed : Refusal::NoAlliance);
}

Dictionary* ledAlliance(PracticeServer& server, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply);
    // Null was refused already inside `allianceWithRight`, so it is passed on without a second
    // refusal.
    if (!alliance || membership(server).integer("rank") >= AllianceRank::Officer) return alliance;
    return reply.refuse<Dictionary*>(Refusal::NotAllowed);
}

void onAlliance(PracticeServer& server, std::string_view command, AllianceAnswer answer) {
    onAlliance(server, command, {}, std::move(answer));
}

void onAlliance(PracticeServer& server, std::string_view command, std::string_view right, AllianceAnswer answer) {
    // `right` is copied into a string, because the view's text may be gone when the command comes.
    // The server is held by reference and must outlive its answers.
    server.on(command,
              [&server, right = std::string(right), answer = std::move(answer)](const Dictionary& request, Reply& reply) {
                  if (auto* alliance = allianceWithRight(server, reply, right)) answer(server, *alliance, request, reply);
              });
}

void onLedAlliance(PracticeServer& server, std::string_view command, AllianceAnswer answer) {
    server.on(command, [&server, answer = std::move(answer)](const Dictionary& request, Reply& reply) {
        if (auto* alliance = ledAlliance(server, reply)) answer(server, *alliance, request, reply);
    });
}

std::vector<Lord> membersOf(PracticeServer& server, const std::string& allianceId) {
    std::vector<Lord> members;
    // Lords without an alliance have an empty "allianceId" too and would all count as members.
    if (allianceId.empty()) return members;
    auto lords = allLords(server);
    // One pass over the lords for each rank does the sorting; within a rank they keep the order of
    // `allLords`, and a rank outside this range is left out.
    for (int rank = AllianceRank::Leader; rank >= AllianceRank::Lowest; --rank)
        for (auto& lord : lords)
            if (lord.rank == rank && lord.allianceId == allianceId) members.push_back(lord);
    return members;
}

std::optional<Lord> memberCalled(PracticeServer& server, const std::string& uid, const Dictionary& alliance) {
    auto lord = lordOf(server, uid);
    return lord && lord->allianceId == alliance.text("uid") ? lord : std::nullopt;
}

int kingdomOfAlliance(PracticeServer& server, const Dictionary& alliance) {
    auto members = membersOf(server, alliance.text("uid"));
    // Only a leader with a player record has a kingdom to ask for; without one, or without
    // members, the home kingdom is the answer.
    auto* leader = members.empty() ? nullptr : playerRecordOf(server, members.front().uid);
    return leader ? nativeKingdomOf(*leader) : homeKingdom;
}

std::vector<Ref<Dictionary>> fortressesOf(PracticeServer& server, const Dictionary& alliance) {
    return Territory(server, kingdomOfAlliance(server, alliance)).of(alliance.text("uid"), WorldCityType::AllianceFortress);
}

int roomIn(const Dictionary& alliance) {
    return alliance.integer("maxMember") + int(allianceBonusOf(alliance, Effect::AllianceMembers));
}

int researchLevelsOf(const Dictionary& alliance) {
    int levels = 0;
    for (auto& research : recordsIn(*alliance.dictionary("science"))) levels += research->integer("level");
    return levels;
}

double groundBonusOf(const Dictionary& alliance, int effect) {
    // The first row that names the effect decides, and later ones are not added, unlike in
    // `allianceBonusOf`. "k2" lists the values by level.
    for (auto& row : recordsIn(*groupFor("territory_effect"))) {
        if (std::ranges::count(numbersIn<int>(row->text("k1"), ";"), effect) > 0)
            return numberForLevel<double>(row->text("k2"), ";", alliance.integer("allianceLevel"));
    }
    return 0;
}

double allianceBonusOf(const Dictionary& alliance, int effect) {
    double sum = 0;
    // A research at level 3 whose "para2" is 0.5 adds 1.5 when its "para1" names the effect.
    for (auto& research : recordsIn(*alliance.dictionary("science"))) {
        auto* row = rowFor(research->text("scienceId"));
        for (int number : numbersIn<int>(row->text("para1"), ";"))
            if (number == effect) sum += research->integer("level") * row->number("para2");
    }
    return sum;
}

Dictionary* describeAlliance(PracticeServer& server, const Dictionary& alliance) {
    // Outsiders get this too, so only the listed fields are copied: funds, applicants and calls
    // for help stay out.
    auto* description = copyOf(alliance, {"uid", "alliancename", "abbr", "icon", "language", "country", "intro", "recruit",
                                          "maxMember", "allianceLevel", "territoryNum", "castleRestriction", "powerRestriction"});
    addMembers(*description, membersOf(server, alliance.text("uid")));
    description->set("serverId", kingdomOfAlliance(server, alliance));
    description->set("applied", findRecord(*alliance.array("applicants"), "uid", server.uid()) != nullptr);
    return description;
}

Dictionary* describeOwnAlliance(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    if (!alliance) return Dictionary::create();
    auto* description = copyOf(membership(server));
    // Lists and records, such as "applicants" and "helps", are skipped here; of these two only
    // numbers follow below.
    for (auto& [key, value] : *alliance)
        if (alliance->as<Value>(key)->isPlain()) description->set(key, alliance->as<Value>(key)->clone());
    update(*description, *describeAlliance(server, *alliance));
    if (isAbroad(server)) description->remove("rallyPoint");  // which lies at home
    auto& fortresses = listAt(*description, "territory");
    for (auto& fortress : fortressesOf(server, *alliance)) fortresses.add(copyOf(*fortress, {"uid", "count", "name"}));
    description->set("applyCount", int(alliance->array("applicants")->size()));
    description->set("helpcount", openCallsIn(*alliance, server.uid()));
    return description;
}

Dictionary* describeAllianceResearch(const Dictionary& alliance, const Dictionary& row) {
    constexpr int progressPerLevel = 100;
    // These values stand for a research that the alliance has not begun; what it has stored
    // overwrites them next.
    auto* research = recordOf(
        {{"scienceId", row.integer("id")}, {"level", 0}, {"star", 1}, {"currentPro", 0}, {"para1", row.text("para1")}});
    update(*research, *copyOf(*alliance.dictionary("science")->dictionary(row.text("id"))));
    int level = research->integer("level");
    // Levels 0 and 1 both need 100, level 3 needs 300.
    research->set("needPro", std::max(level, 1) * progressPerLevel);
    research->set("para2", level * row.number("para2"));
    research->set("nextPara2", (level + 1) * row.number("para2"));
    return research;
}

Array* describeAllianceResearch(const Dictionary& alliance) {
    auto* list = Array::create();
    for (auto& row : recordsIn(*groupFor("alliancescience"))) list->add(describeAllianceResearch(alliance, *row));
    return list;
}

void pushAllianceUpdate(PracticeServer& server) {
    if (ownAlliance(server)) server.push("push.al.update", recordOf({{"alliance", describeOwnAlliance(server)}}));
}

void setMembership(PracticeServer& server, const std::string& uid, const std::string& allianceId, int rank) {
    // Asked before anything changes, since `lordOf` would afterwards report the new alliance. An
    // unknown lord counts as having none.
    bool changesSides = lordOf(server, uid).value_or(Lord{}).allianceId != allianceId;
    if (auto* player = playerRecordOf(server, uid)) {
        auto& own = recordAt(*player, "alliance");
        // A new rank in the same alliance leaves "jointime" and "point" as they are.
        if (changesSides) {
            recordAt(*player, "user").set("allianceId", allianceId);
            update(own, *recordOf({{"jointime", ServerTime::now()}, {"point", 0}}));
            if (uid == server.uid()) server.push("push.world.al.flush");
        }
        own.set("rank", rank);
    } else {
        auto& changes = changesOf(server, uid);
        update(changes, *recordOf({{"allianceId", allianceId}, {"rank", rank}}));
        if (changesSides) changes.set("jointime", ServerTime::now());
    }
    // Comes last, since the steps look at the finished change; a mere change of rank runs none.
    if (changesSides) followAlliances(server);
}

void followAlliances(PracticeServer& server) {
    // A step must not register another one, as that could move the vector under this loop.
    for (auto& step : server.part<AllianceSteps>()) step(server);
}

void addAllianceEvent(PracticeServer& server, Dictionary& alliance, int type, std::initializer_list<std::string> parameters) {
    auto& events = listAt(alliance, "events");  // the newest first
    auto* texts = Array::create();
    for (auto& parameter : parameters) texts->add(parameter);
    // Two events at the moment 1000 get the times 1000 and 1001.
    int64_t time = std::max(ServerTime::now(), events.dictionary(0)->integer64("ct") + 1);  // the game knows a line by its time
    auto* event = recordOf({{"ct", time}, {"t", type}, {"p", texts}});
    addNewest(events, event, mostEvents);
    // Compared by address: `alliance` must be the kept record itself, since a copy would not be
    // pushed.
    if (&alliance == ownAlliance(server)) server.push("push.al.event", event);
}

void addAlliancePoints(PracticeServer& server, Dictionary& alliance, int64_t points) {
    // `addTo` returns the new sum, so the push carries the whole funds and not the difference.
    int64_t funds = addTo(alliance, "alliancepoint", points);
    if (&alliance == ownAlliance(server)) server.push("al.point.push", recordOf({{"alliancePoint", funds}}));
}
