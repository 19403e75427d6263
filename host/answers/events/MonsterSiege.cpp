#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/world/pushes/CityPushes.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
#include "host/answers/world/Placing.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/User.h"
#include "host/server/world/Settlements.h"

using namespace engine;
using ServerTime::minute;
using ServerTime::now;

namespace Refusal {
constexpr auto TooLateForSiege = "siege_too_late";
}

// An officer calls the monsters once in each run of the event, and they come to all of his alliance. That has the "siege": its
// "event" (the run's start), its times, the "lair" where the monsters camp, and who was the "caller" if he plays on this device.
//
// `kept("siege")` is the player's part in the siege in which he has fought last: its times, the "round" that has set out against
// him last, his "userKill", his "held" and "failed" defences, his final "standing" once it is over, and whether that is "paid".
// The made-up lords' kills follow from the ranking.

namespace {

constexpr int waves = 10, captainEvery = 5, mostFailures = 2;
constexpr int knight = 9901, captain = 9902;
constexpr int64_t firstWaveAfter = minute, betweenWaves = 3 * minute, longestRide = 2 * minute, reckoningLasts = 10 * minute;
constexpr int64_t officersWaitFor = 12 * ServerTime::hour;
constexpr int64_t siegeLasts = firstWaveAfter + waves * betweenWaves;

Dictionary& partOf(PracticeServer& server) { return server.kept("siege"); }
/// The last siege of the player's alliance; empty for none.
Dictionary& siegeOf(PracticeServer& server) {
    auto* alliance = ownAlliance(server);
    return alliance ? recordAt(*alliance, "siege") : *Dictionary::create();
}
bool isCalled(PracticeServer& server) { return siegeOf(server).integer64("event") == runOf(server, EventId::Siege).start; }
bool isSame(const Dictionary& siege, const Dictionary& part) {
    return siege.has("siegeST") && siege.integer64("siegeST") == part.integer64("siegeST");
}
bool takesPart(PracticeServer& server) { return isSame(siegeOf(server), partOf(server)); }
int monsterOf(int wave) { return wave > 0 && wave % captainEvery == 0 ? captain : knight; }
int64_t timeOf(const Dictionary& siege, int wave) {
    return siege.integer64("siegeST") + firstWaveAfter + (wave - 1) * betweenWaves;
}
/// The number of the wave that has set out last; 0 before the first.
int waveNow(const Dictionary& siege) {
    int wave = 0;
    while (wave < waves && timeOf(siege, wave + 1) <= now()) ++wave;
    return wave;
}

Army armyOfWave(PracticeServer& server, int wave) {
    return armyOf(rowFor(monsterOf(wave))->text("arm"), ownLord(server).castleLevel * (1 + (wave - 1) / 3.0));
}

// The rankings

EventRun contestIn(const Dictionary& siege) { return {EventId::Siege, siege.integer64("siegeST"), siege.integer64("siegeET")}; }

std::vector<Dictionary*> rankLords(PracticeServer& server, const Dictionary& siege) {
    auto& part = partOf(server);
    return rankingOf(server, contestIn(siege), isSame(siege, part) ? part.integer64("userKill") : 0);
}

std::vector<Dictionary*> rankAlliances(PracticeServer& server, const Dictionary& siege) {
    std::map<std::string, int64_t> kills;
    for (auto* lord : rankLords(server, siege)) kills[lord->text("allianceAbbr")] += lord->integer64("num");
    std::vector<Dictionary*> ranking;
    for (auto& alliance : recordsIn(server.world("alliances")))
        if (auto tag = alliance->text("abbr"); !tag.empty() && kills[tag] > 0)
            ranking.push_back(recordOf(
                {{"uid", alliance->text("uid")}, {"name", alliance->text("alliancename")}, {"abbr", tag}, {"num", kills[tag]}}));
    putInOrder(ranking);
    return ranking;
}

/// "userKill", "userRank", "allKill" and "allRank"; what is not ranked is missing. It is final at the end of the siege: an
/// alliance that is left after that still counts.
Dictionary* standingIn(PracticeServer& server, const Dictionary& siege) {
    auto& part = partOf(server);
    if (isSame(siege, part) && part.has("standing")) return copyOf(*part.dictionary("standing"));
    auto* standing = Dictionary::create();
    auto note = [&](const std::vector<Dictionary*>& ranking, const std::string& uid, const std::string& whose) {
        for (auto* entry : ranking)
            if (entry->text("uid") == uid)
                update(*standing,
                       *recordOf({{whose + "Kill", entry->integer64("num")}, {whose + "Rank", entry->integer("rank")}}));
    };
    note(rankLords(server, siege), server.uid(), "user");
    note(rankAlliances(server, siege), ownLord(server).allianceId, "all");
    return standing;
}

template <std::vector<Dictionary*> (*rank)(PracticeServer&, const Dictionary& siege)>
void listBest(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    auto& siege = siegeOf(server).has("siegeST") ? siegeOf(server) : partOf(server);
    if (siege.has("siegeST"))
        list.add(recordOf({{"time", siege.integer64("siegeST")}, {"roundList", topOf(rank(server, siege))}}));
}

// The camp

bool isCamp(const Dictionary* tile) {
    return tile && typeOf(*tile) == WorldCityType::WildMonster && tile->integer("t1") > Monster::ofAlliances;
}

/// Puts a giant on the map, with whom the monsters camp: only a rally can drive him off.
std::optional<Place> pitchCamp(PracticeServer& server, Place near) {
    Realm realm(server);
    auto place = realm.freePlaceNear(near);
    if (!place) return {};
    realm.put(place->index(), *newMonster(bossOf(*ownAlliance(server))));
    refreshMap(server);
    return place;
}

/// Where the next wave sets out from. After a rally against their camp the monsters have a new one.
int findLair(PracticeServer& server) {
    auto& siege = siegeOf(server);
    Realm realm(server);
    int lair = siege.integer("lair");
    if (isCamp(realm.at(lair))) return lair;
    if (auto next = pitchCamp(server, realm.place(lair))) siege.set("lair", next->index());
    return siege.integer("lair");
}

/// Removes the monsters' camp, unless somebody is on his way there: he still finds the giant.
void strikeCamp(PracticeServer& server) {
    int lair = siegeOf(server).integer("lair");
    Realm realm(server);
    auto guests = March::where(server, [=](auto& march) { return !march.isReturning() && march.targetIndex() == lair; });
    if (isAbroad(server) || !guests.empty() || !isCamp(realm.at(lair))) return;
    realm.remove(lair);
    refreshMap(server);
}

// The waves

bool isSpared(PracticeServer& server) {
    bool isNewcomer = statusEndsOf(server).integer64(newcomersShield) > now();
    bool hasCalled = siegeOf(server).text("caller") == server.uid();
    return partOf(server).integer("failed") >= mostFailures || (isNewcomer && !hasCalled) || isAbroad(server);
}

void sendWave(PracticeServer& server, int wave) {
    auto id = std::to_string(monsterOf(wave));
    auto* city = Realm(server).at(ownLord(server).point);
    if (!city || !takesPart(server) || isSpared(server)) return;
    Lord monster{.uid = id, .name = textFor(rowFor(id)->text("name")), .point = findLair(server)};
    March march(server, monster, MethodType8, *city, armyOfWave(server, wave));
    update(*march, *recordOf({{"foe", server.uid()}, {"lair", monster.point}, {"monsterLevel", wave}, {"monsterCount", 1}}));
    march.setOut();
    // Members may live far from the camp, and all waves must have come before the siege ends.
    if (int64_t tooLate = march->integer64("et") - now() - longestRide; tooLate > 0) march.speedUp(tooLate);
    announce(march);
    server.push("push.monster.attack", recordOf({{"type", int(MonsterAttackPush::WaveComes)}, {"id", id}}));
}

void reportWave(const March& march, const Battle& battle) {
    auto& server = march.server;
    auto& monsters = battle.attackers().front();
    auto player = ownLord(server);
    int64_t slain = sizeOf(monsters.hurt) + sizeOf(monsters.dead);
    auto* line = recordOf({{"battleType", int(Battle::AgainstMonsters)}, {"pointId", player.point}, {"createTime", now()}});
    auto* detail = battle.troopLists();
    update(*detail, *line);
    update(*detail, *recordOf({{"warPoint", player.point},
                               {"winner", battle.isWon() ? monsters.uid : player.uid},
                               {"userScore", slain},
                               {"winPercent", 100 * slain / std::max<int64_t>(sizeOf(monsters.soldiers), 1)},
                               {"failTimes", partOf(server).integer("failed")},
                               {"monsterLevel", march->integer("monsterLevel")},
                               {"defPowerLost", battle.defenders().front().powerLost()},
                               {"atkUser", recordOf({{"uid", monsters.uid},
                                                     {"name", march->text("o")},
                                                     {"monster", true},
                                                     {"pic", "icon_heiqishi"},
                                                     {"pointId", march->integer("lair")}})},
                               {"defUser", copyOf(*describeLord(server, player), {"uid", "name", "pic", "picVer", "pointId"})}}));
    auto* contents = recordOf({{"win", +(battle.isWon() ? BattleOutcome::Defeat : BattleOutcome::Victory)},
                               {"atkName", march->text("o")},
                               {"defName", player.name}});
    update(*line, *recordOf({{"type", +MailType::Battle}, {"contents", contents}, {"detail", detail}}));
    sendMail(server, line);
    battle.addToBulletin(AllianceFightInfo::Siege, monsters.uid);
}

/// Has the monsters fight for the player's city. They take nothing, and vanish after the fight.
void storm(March& march, Dictionary& city) {
    constexpr int64_t lingers = 10 * ServerTime::second;
    if (city.text("oid") != march.server.uid()) return march.turnBack();
    auto& part = partOf(march.server);
    Battle battle(march, city);
    auto& monsters = battle.attackers().front();
    noteScore(march.server, contestIn(part), addTo(part, "userKill", sizeOf(monsters.hurt) + sizeOf(monsters.dead)));
    addTo(part, battle.isWon() ? "failed" : "held", 1);
    reportWave(march, battle);
    march.turnBack(battle.isWon() ? "push.monster.siege.def.fail" : "push.monster.siege.def.win", battle.news());
    march->set("et", now() + lingers);
}

// The course of a siege

/// Has the player take part in his alliance's siege, also when he arrives while it is on, with the next wave. Who has left his
/// alliance is first paid for the last one.
void joinSiege(PracticeServer& server) {
    auto &siege = siegeOf(server), &part = partOf(server);
    bool isEarlierOpen = part.has("siegeST") && !part.has("paid");
    if (siege.integer64("siegeET") <= now() || isEarlierOpen || takesPart(server)) return;
    part.clear();
    update(part, *copyOf(siege, {"siegeST", "siegeET", "rewardTime"}));
    part.set("round", waveNow(siege));
    auto* news = copyOf(siege, {"siegeST", "siegeET"});
    news->set("type", int(MonsterAttackPush::SiegeBegins));
    server.push("push.monster.attack", news);
}

/// Begins a siege. Returns the refusal, if any.
const char* callMonsters(PracticeServer& server, const std::string& caller = "") {
    auto run = runOf(server, EventId::Siege);
    if (isAbroad(server)) return Refusal::NotAbroad;
    if (isCalled(server)) return Refusal::AlreadyDone;
    if (!run.isOn()) return Refusal::EventOver;
    if (now() + siegeLasts + reckoningLasts > run.end) return Refusal::TooLateForSiege;
    auto lair = pitchCamp(server, Realm(server).home().moved(4, -4));
    if (!lair) return Refusal::PlaceTaken;

    auto& siege = siegeOf(server);
    siege.clear();
    update(siege, *recordOf({{"event", run.start},
                             {"siegeST", now()},
                             {"siegeET", now() + siegeLasts},
                             {"rewardTime", now() + siegeLasts + reckoningLasts},
                             {"lair", lair->index()},
                             {"caller", caller}}));
    joinSiege(server);
    return nullptr;
}

void start(PracticeServer& server, Dictionary&, const Dictionary&, Reply& reply) {
    if (auto* refusal = callMonsters(server, server.uid())) return reply.refuse(refusal);
    reply.set("pointId", siegeOf(server).integer("lair"));
}

/// Lets another officer call the monsters while the player is there, if he has not. A leader decides himself, and may be alone.
void startInTime(PracticeServer& server) {
    auto run = runOf(server, EventId::Siege);
    if (!run.isOn() || now() < run.start + officersWaitFor || isCalled(server)) return;
    if (ownAlliance(server) && ownLord(server).rank < AllianceRank::Leader) callMonsters(server);
}

void sumUp(PracticeServer& server) {
    auto& part = partOf(server);
    part.set("standing", standingIn(server, part));
    if (takesPart(server)) strikeCamp(server);
    server.push("push.monster.attack", recordOf({{"type", int(MonsterAttackPush::SiegeEnds)}}));
    if (part.integer("held") + part.integer("failed") == 0) return;
    auto* summary = standingIn(server, part);
    update(*summary, *recordOf({{"msReport", 1},
                                {"killRound", part.integer("held")},
                                {"userScore", part.integer64("userKill")},
                                {"createTime", part.integer64("siegeET")}}));
    auto* mail = copyOf(*summary);
    update(*mail,
           *recordOf(
               {{"type", +MailType::Battle}, {"contents", recordOf({{"win", +BattleOutcome::Victory}})}, {"detail", summary}}));
    sendMail(server, mail);
}

void payRank(PracticeServer& server, std::string_view prizes, int rank, const char* reason) {
    for (auto& place : recordsIn(*groupFor(prizes)))
        if (place->integer("rank") + 1 == rank)  // the rows count from 0
            mailPrize(server, EventId::Siege, place->text("prize"), textFor(reason, CC_ITOA(rank)));
}

void pay(PracticeServer& server) {
    auto& part = partOf(server);
    part.set("paid", 1);
    auto* standing = standingIn(server, part);
    if (!standing->has("userKill")) return;
    for (auto& goal : recordsIn(*groupFor("siege_goal")))
        if (standing->integer64("userKill") >= goal->integer64("memberKill") &&
            standing->integer64("allKill") >= goal->integer64("allianceKill"))
            mailPrize(server, EventId::Siege, goal->text("prize"),
                      textFor("event_prize_targets", CC_CMDITOA(goal->integer64("memberKill")),
                              CC_CMDITOA(goal->integer64("allianceKill"))));
    payRank(server, "siege_player_rank", standing->integer("userRank"), "event_prize_rank");
    payRank(server, "siege_alliance_rank", standing->integer("allRank"), "event_prize_alliance_rank");
}

/// The number of the wave that has set out last against the player; 0 before the first.
int lastWaveOf(const Dictionary& part) { return std::clamp(part.integer("round"), 0, waves); }

/// All waves set out, then the siege ends, and then it is paid for.
int64_t nextTurn(PracticeServer& server) {
    auto& part = partOf(server);
    if (!part.has("siegeST") || part.has("paid")) return ServerTime::never;
    if (int wave = lastWaveOf(part) + 1; wave <= waves) return timeOf(part, wave);
    return part.integer64(part.has("standing") ? "rewardTime" : "siegeET");
}

void goOn(PracticeServer& server) {
    auto& part = partOf(server);
    if (int wave = lastWaveOf(part) + 1; wave <= waves) {
        part.set("round", wave);
        sendWave(server, wave);
    } else if (!part.has("standing")) {
        sumUp(server);
    } else {
        pay(server);
    }
}

AllianceActivityInfo::Defence ownDefence(PracticeServer& server) {
    auto& part = partOf(server);
    if (!takesPart(server)) return AllianceActivityInfo::Absent;
    if (part.integer("failed") >= mostFailures) return AllianceActivityInfo::Beaten;
    bool hasFought = part.integer("failed") + part.integer("held") > 0;
    return hasFought ? AllianceActivityInfo::HasFought : AllianceActivityInfo::Absent;
}

void describe(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto run = runOf(server, EventId::Siege);
    update(*reply.params, *recordOf({{"activityST", run.start}, {"activityET", run.end}}));
    for (auto* time : {"siegeST", "siegeET", "rewardTime", "nextRoundTime"}) reply.set(time, 0);
    if (!isCalled(server)) return;

    auto& siege = siegeOf(server);
    int round = waveNow(siege), wave = std::max(round, 1);
    auto lair = Realm(server).place(siege.integer("lair"));
    auto* monsters = recordOf({{"monsterId", monsterOf(wave)}, {"count", sizeOf(armyOfWave(server, wave))}});
    update(*reply.params, *copyOf(siege, {"siegeST", "siegeET", "rewardTime"}));
    update(*reply.params, *standingIn(server, siege));
    update(*reply.params, *recordOf({{"round", wave},
                                     {"x", lair.x},
                                     {"y", lair.y},
                                     {"nextRoundTime", round < waves ? timeOf(siege, round + 1) : 0},
                                     {"monsterInfo", listOf({monsters})},
                                     {"userState", int(ownDefence(server))}}));
}

void listRewards(PracticeServer&, const Dictionary&, Reply& reply) {
    for (auto [key, group] : {std::pair("gole", "siege_goal"), std::pair("allianceKill", "siege_alliance_rank"),
                              std::pair("memberKill", "siege_player_rank")}) {
        for (auto& row : recordsIn(*groupFor(group))) {
            auto* entry = copyOf(*row, {"rank", "memberKill", "allianceKill"});
            entry->set("reward", rewardsOf(row->text("prize")));
            listAt(recordAt(*reply.params, "msReward"), key).add(entry);
        }
    }
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, MethodType8, {.arrive = storm});
    server.onTime(startInTime);
    server.onTime(joinSiege);
    server.onDue(nextTurn, goOn);
    onLedAlliance(server, "monster.siege.start", start);
    server.on("monster.siege.activity.info", describe);
    server.on("monster.siege.reward.info", listRewards);
    server.on("ms.get.top.info", listBest<rankAlliances>);
    server.on("ms.get.user.top.info", listBest<rankLords>);
});

}  // namespace
