/*
 * Answers the requests that found, leave, dissolve, rename and raise an alliance. Handlers that
 * cost something check first, pay next and write last, so a refused request leaves gold, points
 * and record as they were. Those registered with onAlliance are handed the alliance for a named
 * right, while founding, changing attributes and raising the level look it up themselves. Edits of
 * an existing alliance end in pushAllianceUpdate.
 */
#include "engine/base/Unicode.h"
#include "game/base/text/NumberLists.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/alliance/Alliance.h"
#include "host/answers/alliance/Letters.h"
#include "host/answers/alliance/Roster.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"

using namespace engine;

namespace Refusal {
constexpr auto CastleTooLow = Text::foundingNeedsHigherCastle;
constexpr auto NameTaken = "alliance_name_taken";
constexpr auto OfficersRaiseLevel = "alliance_level_needs_officer";
constexpr auto LevelNeedsTerritory = "alliance_needs_territory";
}  // namespace Refusal

namespace {

constexpr int roomAtFirst = 40, roomPerLevel = 10;
constexpr size_t mostBytesInText = 2000;
constexpr std::array numerals = {"One", "Two", "Three", "Four", "Five"};

int64_t costOf(PracticeServer& server, const char* key) { return server.settings().dictionary("alliance_cost")->integer64(key); }

/// Makes a tag of the name's first letters, or of "A" and a number where these are taken.
std::string tagFor(PracticeServer& server, const std::string& name) {
    // Letters outside ASCII, blanks and signs are skipped and the rest put in capitals: "Red Fox
    // 7" gives "REF".
    std::string tag;
    for (unsigned char letter : name)
        if (tag.size() < 3 && letter < 128 && std::isalnum(letter)) tag += char(std::toupper(letter));
    // The tag from the name is tried first, then "A10", "A11" and so on until one is free.
    for (int number = 10; !isAvailable(server, "abbr", tag); ++number) tag = "A" + std::to_string(number);
    return tag;
}

// Gold is taken in the last check, when nothing else can refuse any more. A castle below "k8"
// cannot found at all, one from there to just below "k6" pays "k5", and from "k6" on founding is
// free, as the && then does not reach takeGold.
void create(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    int castle = city.levelOf(BuildingType::Main);
    int64_t castleNeeded = costOf(server, "k8"), castleThatFoundsForFree = costOf(server, "k6");
    auto name = trimmed(request.text("name")), tag = trimmed(request.text("abbr"));
    if (tag.empty()) tag = tagFor(server, name);
    if (ownAlliance(server)) return reply.refuse(Refusal::InAlliance);
    if (castle < castleNeeded) return reply.refuse(Refusal::CastleTooLow);
    if (!isAvailable(server, "alliancename", name) || !isAvailable(server, "abbr", tag)) return reply.refuse(Refusal::NameTaken);
    if (castle < castleThatFoundsForFree && !city.takeGold(costOf(server, "k5"))) return reply.refuse(Refusal::NoGold);

    auto founder = ownLord(server);
    auto uid = server.newId("al");
    // Only these three keys are taken over from the request. The update then writes what the
    // server decides, so a request cannot choose its own level, points or member limit.
    auto* alliance = copyOf(request, {"icon", "intro", "language"});
    update(*alliance, *recordOf({{"uid", uid},
                                 {"alliancename", name},
                                 {"abbr", tag},
                                 {"country", founder.country},
                                 {"recruit", 0},
                                 {"maxMember", roomAtFirst},
                                 {"allianceLevel", 1},
                                 {"alliancepoint", 0},
                                 {"territoryNum", 0}}));
    server.world("alliances").set(uid, alliance);
    admit(server, *alliance, founder, AllianceRank::Leader);
    reply.set("alliance", welcomeOf(server));
    reply.set("gold", city.gold());
}

void leave(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply&) {
    release(server, alliance, ownLord(server));
}

void dissolve(PracticeServer& server, Dictionary& alliance, const Dictionary&, Reply&) {
    auto uid = alliance.text("uid");
    Territory territory(server, kingdomOfAlliance(server, alliance));
    // The list is taken before anyone is released, and the letters go out while all are still
    // members. The record is removed last because release still works on it.
    auto members = membersOf(server, uid);
    for (auto& member : members)
        if (member.uid != server.uid()) sendRejection(server, alliance, member, dissolved);
    for (auto& member : members) release(server, alliance, member);
    for (auto& building : territory.all())
        if (building->text("allianceId") == uid) territory.demolish(*building);
    server.world("alliances").remove(uid);
}

/// What "al.attr" may change.
struct Attribute {
    const char *inRequest, *inRecord, *right;
    const char* cost = nullptr;         // in "alliance_cost"
    const char* firstIsFree = nullptr;  // the key that remembers that it was changed once
    bool isUnique = false;
};

constexpr Attribute attributes[] = {
    {"name", "alliancename", "name", "k1", nullptr, true},
    {"abbr", "abbr", "briefname", "k2", "abbrRename", true},
    {"icon", "icon", "flag", "k3", "reicon"},
    {"intro", "intro", "slogan"},
    {"announce", "announce", "announcement"},
    {"language", "language", "alliancelanguage"},
    {"recruit", "recruit", "recruitment"},
    {"castleRestriction", "castleRestriction", "recruitment"},
    {"powerRestriction", "powerRestriction", "recruitment"},
};

// Gathers all changes and their price before anything is written, so one bad value, a missing
// right or too little gold rejects the whole request.
void changeAttributes(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* changes = Dictionary::create();
    int64_t price = 0;
    for (auto& attribute : attributes) {
        if (!request.has(attribute.inRequest)) continue;
        auto* alliance = allianceWithRight(server, reply, attribute.right);
        if (!alliance) return;
        auto value = trimmed(request.text(attribute.inRequest));
        if (value.size() > mostBytesInText) return reply.refuse(Refusal::BadRequest);
        if (attribute.isUnique && !isAvailable(server, attribute.inRecord, value)) return reply.refuse(Refusal::NameTaken);
        changes->set(attribute.inRecord, value);
        // Without a "firstIsFree" key every change costs. With one, the first is free: a new name
        // with a first new tag costs "k1" alone, the next such request "k1" and "k2".
        if (attribute.cost && (!attribute.firstIsFree || alliance->flag(attribute.firstIsFree)))
            price += costOf(server, attribute.cost);
        // Goes in with the other changes, so the free turn is used up only when the whole request
        // succeeds.
        if (attribute.firstIsFree) changes->set(attribute.firstIsFree, 1);
    }
    ServerCity city(server);
    if (changes->empty()) return reply.refuse(Refusal::BadRequest);
    if (price > 0 && !city.takeGold(price)) return reply.refuse(Refusal::NoGold);
    // ownAlliance cannot be null here: a change is in the list only if allianceWithRight found an
    // alliance.
    update(*ownAlliance(server), *changes);
    // Counts the new text as read by its author; al.event compares this copy with the alliance's
    // announcement.
    if (changes->has("announce")) server.kept("allianceHome").set("readAnnouncement", changes->text("announce"));
    // Replaces all that the reply held, so "gold" has to be set afterwards.
    reply.params = copyOf(*changes);
    reply.set("gold", city.gold());
    pushAllianceUpdate(server);
}

void nameRanks(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply&) {
    // Keys run from "rankOne" to "rankFive" and go with rankNameKeys by index. An empty name keeps
    // the old one.
    for (size_t i = 0; i < numerals.size(); ++i)
        if (auto name = trimmed(request.text(std::string("rank") + numerals[i])); !name.empty())
            alliance.set(rankNameKeys[i], name);
    pushAllianceUpdate(server);
}

void nameFortresses(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply&) {
    // The request pairs "nameOne" with "uidOne" and so on. Fortresses are matched by uid, so the
    // pairs may come in any order, and a uid that is not this alliance's is ignored.
    for (auto& fortress : fortressesOf(server, alliance)) {
        for (std::string numeral : numerals) {
            auto name = trimmed(request.text("name" + numeral));
            if (!name.empty() && request.text("uid" + numeral) == fortress->text("uid")) fortress->set("name", name);
        }
    }
    pushAllianceUpdate(server);
}

void raiseLevel(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto* alliance = allianceWithRight(server, reply, "allianceactivity");
    // Gives a member without the right a more telling refusal than allianceWithRight does; a
    // player without an alliance keeps that one.
    if (!alliance && ownAlliance(server)) reply.refuse(Refusal::OfficersRaiseLevel);
    if (!alliance) return;
    auto* rules = server.settings().dictionary("alliance_level");
    auto grounds = numbersIn<int64_t>(rules->text("k2"), ";"), costs = numbersIn<int64_t>(rules->text("k4"), ";");
    auto level = size_t(alliance->integer("allianceLevel"));
    // Entry level - 1 holds the terms for leaving that level. With ten entries in both lists,
    // level 9 still rises to 10 by entry 8, while level 10 is refused.
    if (level < 1 || level >= std::min(grounds.size(), costs.size())) return reply.refuse(Refusal::LimitReached);
    if (alliance->integer("territoryNum") < grounds[level - 1]) return reply.refuse(Refusal::LevelNeedsTerritory);
    int64_t cost = costs[level - 1];
    if (alliance->integer64("alliancepoint") < cost) return reply.refuse(Refusal::NoFunds);
    addAlliancePoints(server, *alliance, -cost);
    reply.set("allianceLevel", addTo(*alliance, "allianceLevel", 1));
    // Founded with room for 40, an alliance of level 3 has room for 60.
    reply.set("allianceMaxMan", addTo(*alliance, "maxMember", roomPerLevel));
    pushAllianceUpdate(server);
}

const Answers answers([](PracticeServer& server) {
    server.on("al.create", create);
    onAlliance(server, "al.leave.v2", "quit", leave);
    onAlliance(server, "al.dismiss", "dissolve", dissolve);
    server.on("al.attr", changeAttributes);
    onAlliance(server, "al.rankname.set", "name", nameRanks);
    onAlliance(server, "al.territoryname.set", "name", nameFortresses);
    server.on("al.level.up", raiseLevel);
    server.on("al.name", [&server](const Dictionary& request, Reply& reply) {
        reply.set("result", isAvailable(server, "alliancename", trimmed(request.text("name"))) ? "0" : "1");
    });
    server.on("al.abbr", [&server](const Dictionary& request, Reply& reply) {
        reply.set("result", isAvailable(server, "abbr", trimmed(request.text("abbr"))) ? "0" : "1");
    });
});

}  // namespace
