#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/world/pushes/CityPushes.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sightings.h"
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

// An officer calls the monsters once in each run of the event, the player ("isOwnCall") or another. `kept("siege")` has its
// "event" (the run's start), its times, the "lair", the "round" that has set out last, the player's "userKill", his "held" and
// "failed" defences, his final "standing" once it is over, and whether that is "paid". The other lords' kills follow from the
// ranking.

namespace {

constexpr int waves = 10, captainEvery = 5, mostFailures = 2;
constexpr int knight = 9901, captain = 9902;
constexpr int64_t firstWaveAfter = minute, betweenWaves = 3 * minute, reckoningLasts = 10 * minute;
constexpr int64_t officersWaitFor = 12 * ServerTime::hour;
constexpr int64_t siegeLasts = firstWaveAfter + waves * betweenWaves;

Dictionary& siegeOf(PracticeServer& server) { return server.kept("siege"); }
bool isCalled(PracticeServer& server) { return siegeOf(server).integer64("event") == runOf(server, EventId::Siege).start; }
int monsterOf(int wave) { return wave > 0 && wave % captainEvery == 0 ? captain : knight; }
int64_t timeOf(const Dictionary& siege, int wave) {
    return siege.integer64("siegeST") + firstWaveAfter + (wave - 1) * betweenWaves;
}

Army armyOfWave(PracticeServer& server, int wave) {
    return armyOf(itemFor(monsterOf(wave))->text("arm"), ownLord(server).castleLevel * (1 + (wave - 1) / 3.0));
}

// The rankings

std::vector<Dictionary*> rankLords(PracticeServer& server) {
    auto& siege = siegeOf(server);
    return rankingOf(server, {EventId::Siege, siege.integer64("siegeST"), siege.integer64("siegeET")},
                     siege.integer64("userKill"));
}

std::vector<Dictionary*> rankAlliances(PracticeServer& server) {
    std::map<std::string, int64_t> kills;
    for (auto* lord : rankLords(server)) kills[lord->text("allianceAbbr")] += lord->integer64("num");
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
Dictionary* standingOf(PracticeServer& server) {
    if (siegeOf(server).has("standing")) return copyOf(*siegeOf(server).dictionary("standing"));
    auto* standing = Dictionary::create();
    auto note = [&](const std::vector<Dictionary*>& ranking, const std::string& uid, const std::string& whose) {
        for (auto* entry : ranking)
            if (entry->text("uid") == uid)
                update(*standing,
                       *recordOf({{whose + "Kill", entry->integer64("num")}, {whose + "Rank", entry->integer("rank")}}));
    };
    note(rankLords(server), server.uid(), "user");
    note(rankAlliances(server), ownLord(server).allianceId, "all");
    return standing;
}

template <std::vector<Dictionary*> (*rank)(PracticeServer&)>
void listBest(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& list = listAt(*reply.params, "list");
    if (siegeOf(server).has("siegeST"))
        list.add(recordOf({{"time", siegeOf(server).integer64("siegeST")}, {"roundList", topOf(rank(server))}}));
}

// The waves

bool isSpared(PracticeServer& server) {
    auto& siege = siegeOf(server);
    bool isNewcomer = statusEndsOf(server).integer64(newcomersShield) > now();
    return siege.integer("failed") >= mostFailures || (isNewcomer && !siege.flag("isOwnCall")) || isAbroad(server);
}

void sendWave(PracticeServer& server, int wave) {
    auto& siege = siegeOf(server);
    auto id = std::to_string(monsterOf(wave));
    auto* city = Realm(server).at(ownLord(server).point);
    if (!city || !ownAlliance(server) || isSpared(server)) return;
    Lord monster{.uid = id, .name = textFor(itemFor(id)->text("name")), .point = siege.integer("lair")};
    March march(server, monster, MethodType8, *city, armyOfWave(server, wave));
    update(*march, *recordOf({{"foe", server.uid()}, {"lair", monster.point}, {"monsterLevel", wave}, {"monsterCount", 1}}));
    march.setOut();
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
                               {"failTimes", siegeOf(server).integer("failed")},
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

/// Monsters take nothing, and vanish after the fight.
void storm(March& march, Dictionary& city) {
    constexpr int64_t lingers = 10 * ServerTime::second;
    if (city.text("oid") != march.server.uid()) return march.turnBack();
    auto& siege = siegeOf(march.server);
    Battle battle(march, city);
    auto& monsters = battle.attackers().front();
    addTo(siege, "userKill", sizeOf(monsters.hurt) + sizeOf(monsters.dead));
    addTo(siege, battle.isWon() ? "failed" : "held", 1);
    reportWave(march, battle);
    march.turnBack(battle.isWon() ? "push.monster.siege.def.fail" : "push.monster.siege.def.win", battle.news());
    march->set("et", now() + lingers);
}

// The course of a siege

/// Begins a siege. Returns the refusal, if any.
const char* callMonsters(PracticeServer& server) {
    auto run = runOf(server, EventId::Siege);
    if (isAbroad(server)) return Refusal::NotAbroad;
    if (isCalled(server)) return Refusal::AlreadyDone;
    if (!run.isOn()) return Refusal::EventOver;
    if (now() + siegeLasts + reckoningLasts > run.end) return Refusal::TooLateForSiege;
    Realm realm(server);
    auto lair = realm.freePlaceNear(realm.home().moved(4, -4));
    if (!lair) return Refusal::PlaceTaken;

    auto& siege = siegeOf(server);
    siege.clear();
    update(siege, *recordOf({{"event", run.start},
                             {"siegeST", now()},
                             {"siegeET", now() + siegeLasts},
                             {"rewardTime", now() + siegeLasts + reckoningLasts},
                             {"lair", lair->index()}}));
    server.push("push.monster.attack",
                recordOf({{"type", int(MonsterAttackPush::SiegeBegins)}, {"siegeST", now()}, {"siegeET", now() + siegeLasts}}));
    return nullptr;
}

void start(PracticeServer& server, Dictionary&, const Dictionary&, Reply& reply) {
    if (auto* refusal = callMonsters(server)) return reply.refuse(refusal);
    siegeOf(server).set("isOwnCall", true);
    reply.set("pointId", siegeOf(server).integer("lair"));
}

/// Another officer calls the monsters while the player is there, if he has not. A leader decides himself, and may be alone.
void startInTime(PracticeServer& server) {
    auto run = runOf(server, EventId::Siege);
    if (!run.isOn() || now() < run.start + officersWaitFor || isCalled(server)) return;
    if (ownAlliance(server) && ownLord(server).rank < AllianceRank::Leader) callMonsters(server);
}

void sumUp(PracticeServer& server) {
    auto& siege = siegeOf(server);
    siege.set("standing", standingOf(server));
    server.push("push.monster.attack", recordOf({{"type", int(MonsterAttackPush::SiegeEnds)}}));
    if (siege.integer("held") + siege.integer("failed") == 0) return;
    auto* summary = standingOf(server);
    update(*summary, *recordOf({{"msReport", 1},
                                {"killRound", siege.integer("held")},
                                {"userScore", siege.integer64("userKill")},
                                {"createTime", siege.integer64("siegeET")}}));
    auto* mail = copyOf(*summary);
    update(*mail,
           *recordOf(
               {{"type", +MailType::Battle}, {"contents", recordOf({{"win", +BattleOutcome::Victory}})}, {"detail", summary}}));
    sendMail(server, mail);
}

void payRank(PracticeServer& server, std::string_view prizes, int rank, const char* reason) {
    for (auto& place : recordsIn(*groupFor(prizes)))
        if (place->integer("rank") + 1 == rank)
            mailPrize(server, EventId::Siege, place->text("prize"), textFor(reason, CC_ITOA(rank)));
}

void pay(PracticeServer& server) {
    siegeOf(server).set("paid", 1);
    auto* standing = standingOf(server);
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

/// All waves set out, then the siege ends, and then it is paid for.
int64_t nextTurn(PracticeServer& server) {
    auto& siege = siegeOf(server);
    if (!siege.has("siegeST") || siege.has("paid")) return ServerTime::never;
    if (int wave = siege.integer("round") + 1; wave <= waves) return timeOf(siege, wave);
    return siege.integer64(siege.has("standing") ? "rewardTime" : "siegeET");
}

void goOn(PracticeServer& server) {
    auto& siege = siegeOf(server);
    if (siege.integer("round") < waves) sendWave(server, int(addTo(siege, "round", 1)));
    else if (!siege.has("standing")) sumUp(server);
    else pay(server);
}

AllianceActivityInfo::Defence defenceIn(const Dictionary& siege) {
    if (siege.integer("failed") >= mostFailures) return AllianceActivityInfo::Beaten;
    bool hasFought = siege.integer("failed") + siege.integer("held") > 0;
    return hasFought ? AllianceActivityInfo::HasFought : AllianceActivityInfo::Absent;
}

void describe(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto run = runOf(server, EventId::Siege);
    update(*reply.params, *recordOf({{"activityST", run.start}, {"activityET", run.end}}));
    for (auto* time : {"siegeST", "siegeET", "rewardTime", "nextRoundTime"}) reply.set(time, 0);
    if (!isCalled(server)) return;

    auto& siege = siegeOf(server);
    int round = siege.integer("round"), wave = std::max(round, 1);
    auto lair = Realm(server).place(siege.integer("lair"));
    auto* monsters = recordOf({{"monsterId", monsterOf(wave)}, {"count", sizeOf(armyOfWave(server, wave))}});
    update(*reply.params, *copyOf(siege, {"siegeST", "siegeET", "rewardTime"}));
    update(*reply.params, *standingOf(server));
    update(*reply.params, *recordOf({{"round", wave},
                                     {"x", lair.x},
                                     {"y", lair.y},
                                     {"nextRoundTime", round < waves ? timeOf(siege, round + 1) : 0},
                                     {"monsterInfo", listOf({monsters})},
                                     {"userState", int(defenceIn(siege))}}));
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
    server.onDue(nextTurn, goOn);
    onLedAlliance(server, "monster.siege.start", start);
    server.on("monster.siege.activity.info", describe);
    server.on("monster.siege.reward.info", listRewards);
    server.on("ms.get.top.info", listBest<rankAlliances>);
    server.on("ms.get.user.top.info", listBest<rankLords>);
});

}  // namespace
