/*
 * Settles who holds camps, the throne, its trebuchets and the palaces when marches reach or leave
 * them, with "oid" on the tile naming the holder. The two errands at the end tie the steps
 * together: a request can be refused on acceptance, an arrival has to get past `forceEntry`, and
 * leaving gives the place up or passes it on. The news from `forceEntry` travels on into `stay`,
 * and null ends the arrival there. A stay at a camp may also dig, and then "due" leads to
 * `liftTreasure`.
 */
#include "host/answers/marches/Occupying.h"

#include "game/models/city/ResourceInfo.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Cargo.h"
#include "host/answers/marches/Errand.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Wars.h"

using namespace engine;
using enum WorldCityType;

namespace Refusal {
constexpr auto NoWar = "march_no_war";
}

void reportOccupation(const March& march, const Dictionary& tile) {
    if (!march.isOwn()) return;
    auto* mail = recordOf({{"pointId", march.targetIndex()}, {"pointType", tile.text("t")}});
    // Copied before the mail gets its other keys, so that the detail repeats the point without
    // containing itself.
    auto* detail = copyOf(*mail);
    detail->set("arms", listArmy(march.army(), "armyId", "armyNum"));
    update(*mail, *recordOf({{"type", +MailType::Occupation}, {"createTime", ServerTime::now()}, {"detail", detail}}));
    sendMail(march.server, mail);
}

// Null means that the march may not stay. Friends get empty news instead of null, and are asked
// about first, so protection does not keep them out.
Dictionary* forceEntry(March& march, const Dictionary& tile) {
    if (isFriend(march.server, march.owner(), tile.text("oid"))) return Dictionary::create();
    if (isProtected(march.server, tile)) {
        turnBackUnfought(march);
        return nullptr;
    }
    Battle battle(march, tile);
    // Comes before the outcome is looked at, so a lost battle is reported too.
    battle.report();
    if (battle.isWon()) return battle.news();
    battle.withdraw();
    return nullptr;
}

namespace {

constexpr int64_t diggingTime = 10 * ServerTime::minute;

// An empty holder removes the key, because the camps test with `has("oid")` whether somebody holds
// them.
void hold(const March& march, Dictionary& tile, const std::string& holder) {
    if (holder.empty()) tile.remove("oid");
    else tile.set("oid", holder);
    Realm(march.server).put(march.targetIndex(), tile);
}

// Camps, and the treasures under them

bool isCampOfSameLord(const March& march, const Dictionary& tile) {
    return tile.has("oid") && tile.text("oid") == march->text("ouid");
}

void acceptCamp(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    if (isCampOfSameLord(march, tile)) return;
    Realm realm(march.server);
    if (tile.has("oid")) declareWar(march, tile, reply);
    else if (!realm.isFree(realm.place(march.targetIndex()))) reply.refuse(Refusal::WrongTarget);
}

/// Uses up the map that leads to the camp, if the player has one. Returns the keys of the stay.
Dictionary* beginDigging(const March& march, Dictionary& news) {
    auto& maps = treasureMapsOf(march.server);
    auto* map = findRecord(maps, "targetId", march.targetIndex());
    // Without a map for this very tile nothing is spent. If spending fails, the map stays in the
    // list and the march camps without a "due".
    if (!map || !ServerCity(march.server).spendItem(map->integer("treasureId"))) return Dictionary::create();

    int64_t end = ServerTime::now() + diggingTime;
    news.set("treasureMap", recordOf({{"finishtime", end},
                                      {"time", diggingTime / ServerTime::second},
                                      {"useitem", map->text("treasureId")},
                                      {"treasureuuid", map->text("uuid")}}));
    auto* work = recordOf({{"due", end},
                           {"treasureMapFinishTime", end},
                           {"treasureMapTime", diggingTime / ServerTime::second},
                           {"treasure", map->integer("colour")}});
    // Comes last, since `map` points into this list and is read until here.
    maps.remove(map);
    return work;
}

void pitchCamp(March& march, Dictionary& tile) {
    bool isFriends = isFriend(march.server, march.owner(), tile.text("oid"));
    // Has to precede `forceEntry`, which lets friends in unfought: `hold` would then take the camp
    // from a friend.
    if (isFriends && !isCampOfSameLord(march, tile)) return turnBackUnfought(march);
    auto* news = forceEntry(march, tile);
    if (!news) return;
    hold(march, tile, march->text("ouid"));
    march.stay(beginDigging(march, *news), news);
}

// Ends the digging, whether its time has come or was bought off. A "treasure" of 2 yields 5000 * 3
// = 15000 silver and 3 prizes. Loot and report are on the record before the march turns back.
void liftTreasure(March& march) {
    constexpr int silverPerColour = 5000, prize = 200401;
    march.carry(Resource::Silver, silverPerColour * (march->integer("treasure") + 1));
    march.carry(Resource::Item, march->integer("treasure") + 1, prize);
    march->set("report", noticeOfLoot(march, "mail_treasure_home"));
    march.turnBack();
}

void strikeCamp(March& march) {
    // The camp stays on the map while another march is still there.
    if (march.comrades().empty()) Realm(march.server).remove(march.targetIndex());
    refreshMap(march.server);
}

void speedUpDigging(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto march = March::find(server, request.text("marchid"));
    if (!march || !(*march)->has("treasureMapFinishTime")) return reply.refuse(Refusal::NotFound);
    // The price follows the time left, in whole seconds: 4 minutes count as 240.
    if (!city.takeGold(city.goldForTime(((*march)->integer64("due") - ServerTime::now()) / ServerTime::second)))
        return reply.refuse(Refusal::NoGold);
    reply.set("gold", city.gold());
    liftTreasure(*march);
}

// The throne, its trebuchets and the palaces

void acceptWar(March& march, const Dictionary& tile, const Dictionary&, Reply& reply) {
    if (!isWarOn(march.server, typeOf(tile))) return reply.refuse(Refusal::NoWar);
    if (!isFriend(march.server, march.owner(), tile.text("oid"))) declareWar(march, tile, reply);
}

// The numbers go into the chronicle as "type", so they must keep their values.
enum OccupationOutcome { Taken = 0, Held = 1, Reinforced = 2 };

void chronicle(const March& march, const Dictionary& tile, OccupationOutcome outcome) {
    constexpr size_t mostFights = 100;
    auto& server = march.server;
    // Gives null for a uid that belongs to no lord.
    auto sideOf = [&](const std::string& uid) {
        auto lord = lordOf(server, uid);
        return lord ? copyOf(*describeLord(server, *lord), {"uid", "name", "abbr", "allianceId"}) : nullptr;
    };
    auto* fight = recordOf({{"time", ServerTime::now()}, {"type", int(outcome)}, {"att", sideOf(march->text("ouid"))}});
    fight->set("def", sideOf(tile.text("oid")));
    addNewest(listAt(chronicleOf(server, Realm(server).place(march.targetIndex())), "fights"), fight, mostFights);
}

void storm(March& march, Dictionary& tile) {
    // Asked again although `acceptWar` did, as the war may end while the march is under way.
    if (!isWarOn(march.server, typeOf(tile))) return turnBackUnfought(march, "mail_war_over_text");
    // Settled before `hold` can change "oid". Friends who join leave the holder as he is, and are
    // chronicled as 2; a stranger gets 0 if he wins and 1 if he fails.
    bool joinsFriends = isFriend(march.server, march.owner(), tile.text("oid"));
    auto* news = forceEntry(march, tile);
    chronicle(march, tile, joinsFriends ? Reinforced : news ? Taken : Held);  // the tile still names its defender
    if (!news) return;
    if (!joinsFriends) {
        reportOccupation(march, tile);
        hold(march, tile, march->text("ouid"));
    }
    march.stay(nullptr, news);
}

/// A ruler needs no troops to keep his seat, and after the war neither does its winner.
bool isKeptWithoutTroops(const March& march, const Dictionary& tile) {
    // A trebuchet needs troops even when there is no war.
    if (typeOf(tile) == Trebuchet) return false;
    auto ruler = rulerOf(march.server, Realm(march.server).place(march.targetIndex()));
    return !isWarOn(march.server, typeOf(tile)) || tile.text("oid") == ruler;
}

void abandon(March& march) {
    auto* tile = march.target();
    // Only the holder's departure matters: a helper of another lord can go without changing
    // anything.
    if (!tile || tile->text("oid") != march->text("ouid") || isKeptWithoutTroops(march, *tile)) return;
    auto heirs = march.comrades();
    // The first march that remains brings its lord the place; with none left, the empty name frees
    // it.
    hold(march, *tile, heirs.empty() ? "" : heirs.front()->text("ouid"));
    refreshMap(march.server);
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, {OccupiedTile}, {.accept = acceptCamp, .arrive = pitchCamp, .work = liftTreasure, .leave = strikeCamp});
    // There is no work here, since `storm` gives the stay no "due".
    defineErrand(server, {Throne, Trebuchet, ZodiacBuilding},
                 {.accept = acceptWar, .arrive = storm, .leave = abandon, .takesRallies = true});
    server.on("treasuremap.spd", speedUpDigging);
});

}  // namespace
