// The fight between kingdoms. The game logs out on the way there and back, and comes in through the other kingdom's door.

#include "host/answers/events/Calendar.h"
#include "host/answers/marches/March.h"
#include "host/server/Characters.h"
#include "host/server/people/Lords.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Settlements.h"

using namespace engine;

namespace {

/// Where the player's kingdom fights: in a neighbour's.
int battlegroundOf(PracticeServer& server) { return nativeKingdomOf(*server.player()) == 2 ? 1 : 2; }

EventRun fightOf(PracticeServer& server) { return runOf(server, EventId::KingdomFight); }

int64_t scoreOf(PracticeServer& server) { return keptDuring(server, fightOf(server)).integer64("score"); }

/// The rules of the fight: from which castle level on one may enter, and the item that is a pass.
const Dictionary& rulesOf(PracticeServer& server) { return *server.settings().dictionary("wb_condition"); }

/// Where the player and his villages are at home; empty while he is there.
Dictionary& journeyOf(PracticeServer& server) { return server.kept("abroad"); }

constexpr int noKingdom = -1;

/// Takes the player to another kingdom, and returns the way. `from` is the one that he leaves to fight, or `noKingdom`.
Dictionary* travel(PracticeServer& server, Place to, int from, const Dictionary* villagesBefore = nullptr) {
    Place left = Realm(server).home();
    settleIn(server, to, villagesBefore);
    userOf(server).set("crossFightSrcServerId", from);
    for (auto& step : server.part<RealmSteps>().vacated) step(server, left, to);
    auto* door = doorOf(server, to.kingdom);
    return recordOf({{"uid", server.uid()}, {"serverInfo", door ? copyOf(*door, {"id", "ip", "zone", "port"}) : nullptr}});
}

Dictionary* goHome(PracticeServer& server) {
    auto& journey = journeyOf(server);
    auto city = Place::of(journey.integer("kingdom"), journey.integer("point"));
    auto* way = travel(server, roomAgainAt(server, city, widthOf(WorldCityType::PlayerCity)), noKingdom,
                       journey.dictionary("villages"));
    journey.clear();
    return way;
}

/// Takes the pass that a request names, or nothing for the first visit. False when there is no such pass.
bool payEntry(PracticeServer& server, const Dictionary& request) {
    if (!keptDuring(server, fightOf(server)).flag("hasEntered")) return true;
    ServerCity city(server);
    auto* pass = city.itemCalled(request.text("itemUUid"));
    return pass && pass->integer("itemId") == rulesOf(server).integer("k2") && city.takeItem(*pass, 1);
}

void enter(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto fight = fightOf(server);
    Lord lord = ownLord(server);
    if (!fight.isOn()) return reply.refuse(Refusal::EventOver);
    if (!journeyOf(server).empty()) return reply.refuse(Refusal::AlreadyDone);
    if (lord.castleLevel < rulesOf(server).integer("k1")) return reply.refuse(Refusal::BuildingsFirst);
    if (hasMarchesOut(server)) return reply.refuse(Refusal::MarchesOut);
    Place landing{battlegroundOf(server), Place::side / 2, Place::side / 4};
    auto site = Realm(server, landing.kingdom).freePlaceNear(landing, widthOf(WorldCityType::PlayerCity));
    if (!site) return reply.refuse(Refusal::PlaceTaken);
    if (!payEntry(server, request)) return reply.refuse(Refusal::NoItems);

    keptDuring(server, fight).set("hasEntered", true);
    update(journeyOf(server),
           *recordOf({{"kingdom", lord.kingdom}, {"point", lord.point}, {"villages", placesOfVillages(server)}}));
    update(server.kept("fightPrize"), *recordOf({{"start", fight.start}, {"end", fight.end}}));
    reply.params = travel(server, *site, lord.kingdom);
}

void leave(PracticeServer& server, const Dictionary&, Reply& reply) {
    if (journeyOf(server).empty()) return reply.refuse(Refusal::NotAllowed);
    if (hasMarchesOut(server)) return reply.refuse(Refusal::MarchesOut);
    reply.params = goHome(server);
}

/// Brings troops home that are still out: they would be left on a map that the player no longer has.
void bringTroopsHome(PracticeServer& server) {
    for (auto& march : March::ofPlayer(server)) march.turnBack();
    for (auto& march : March::ofPlayer(server)) march.comeHome();
}

int64_t endOfFight(PracticeServer& server) {
    auto& due = server.kept("fightPrize");
    return due.empty() ? ServerTime::never : due.integer64("end");
}

void endFight(PracticeServer& server) {
    auto& due = server.kept("fightPrize");
    EventRun fight{EventId::KingdomFight, due.integer64("start"), due.integer64("end")};
    due.clear();
    rewardTheBest(server, fight, keptDuring(server, fight).integer64("score"));
    if (journeyOf(server).empty()) return;
    bringTroopsHome(server);
    server.push("push.leave.ckf", goHome(server));
}

int64_t defeatsOf(PracticeServer& server) { return figuresOf(server).integer64("battleLose"); }

/// How often the player has won since his last defeat.
int ownStreak(PracticeServer& server) {
    auto& contest = keptDuring(server, fightOf(server));
    return contest.integer64("defeats") == defeatsOf(server) ? contest.integer("streak") : 0;
}

void lengthenStreak(PracticeServer& server) {
    int streak = ownStreak(server) + 1;
    update(keptDuring(server, fightOf(server)), *recordOf({{"streak", streak}, {"defeats", defeatsOf(server)}}));
}

void count(PracticeServer& server, const Deed& deed) {
    auto* key = deed.kind == Deed::BattleWon ? "k1" : deed.kind == Deed::SoldiersKilled ? "k2" : nullptr;
    if (!key || journeyOf(server).empty()) return;
    if (deed.kind == Deed::BattleWon) lengthenStreak(server);
    auto fight = fightOf(server);
    int64_t points = deed.amount * server.settings().dictionary("wb_score")->integer(key);
    noteScore(server, fight, addTo(keptDuring(server, fight), "score", points));
}

/// The other kingdom does as well as the player's would without him.
std::pair<int64_t, int64_t> scoresOfKingdoms(PracticeServer& server) {
    int64_t others = 0;
    for (auto* entry : rankingOf(server, fightOf(server), 0)) others += entry->integer64("num");
    return {others + scoreOf(server), others};
}

void tellScore(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto [own, theirs] = scoresOfKingdoms(server);
    reply.set("userScore", scoreOf(server));
    reply.set("userRank", ownRankIn(server, fightOf(server), scoreOf(server)));
    reply.set("kingdomScore", own);
    reply.set("kingdomRank", own == 0 ? 0 : own > theirs ? 1 : 2);
}

Array* rankKingdoms(PracticeServer& server) {
    auto [own, theirs] = scoresOfKingdoms(server);
    if (own == 0) return Array::create();  // the fight has yet to begin
    auto entry = [&](int kingdom, int64_t score, int rank) {
        return recordOf({{"rank", rank}, {"num", score}, {"serverId", kingdom}, {"name", nameOfKingdom(server, kingdom)}});
    };
    int home = nativeKingdomOf(*server.player()), battleground = battlegroundOf(server);
    if (own > theirs) return listOf({entry(home, own, 1), entry(battleground, theirs, 2)});
    return listOf({entry(battleground, theirs, 1), entry(home, own, 2)});
}

void tellBest(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* best = request.text("type") == "kingdom" ? rankKingdoms(server)
                                                   : topOf(rankingOf(server, fightOf(server), scoreOf(server)));
    if (!best->empty()) reply.set("list", listOf({recordOf({{"round", 1}, {"roundList", best}})}));
}

void tellPrizes(PracticeServer&, const Dictionary&, Reply& reply) {
    reply.set("list", listOf({prizeForTheBest(EventId::KingdomFight)}));
}

/// Tells who has won how often in a row: the made-up lords the more often the better they score.
void tellStreaks(PracticeServer& server, const Dictionary&, Reply& reply) {
    constexpr int64_t pointsForWin = 2500, worthTelling = 2;
    std::vector<Dictionary*> streaks;
    for (auto* entry : rankingOf(server, fightOf(server), scoreOf(server))) {
        bool isOwn = entry->text("uid") == server.uid();
        int64_t wins = isOwn ? ownStreak(server) : entry->integer64("num") / pointsForWin;
        if (wins < worthTelling) continue;
        streaks.push_back(recordOf({{"name", entry->text("name")}, {"abbr", entry->text("allianceAbbr")}, {"num", wins}}));
    }
    putInOrder(streaks);
    reply.set("list", topOf(streaks));
}

const Answers answers([](PracticeServer& server) {
    server.on("ckf.access", enter);
    server.on("ckf.leave", leave);
    server.on("ckf.next.round", [&server](const Dictionary&, Reply& reply) {
        if (journeyOf(server).empty()) reply.refuse(Refusal::NotAllowed);
    });
    server.on("ckf.get.score", tellScore);
    server.on("ckf.get.top.info", tellBest);
    server.on("ckf.reward.info", tellPrizes);
    server.on("ckf.streak.list", tellStreaks);
    server.onDue(endOfFight, endFight);
    onDeed(server, count);
});

}  // namespace
