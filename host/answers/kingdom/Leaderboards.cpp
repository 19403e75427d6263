/*
 * Answers the game's rankings of lords and alliances. Each board of lords is a row in one of two
 * tables, joining a command to the function that yields a lord's value and the key it is sent
 * under; `rankLords` serves them all, so a new board takes just a new row. Alliances are ranked by
 * `rankAlliances`, straight from a key of their description. Nothing is kept between requests:
 * each one sorts afresh.
 */
#include "host/server/people/Alliances.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

constexpr size_t mostPlaces = 100;

/// A ranking of lords: who is in it, and by what.
struct Board {
    const char *command, *valueKey;
    int64_t (*valueOf)(const Lord&);
    // Allies are the members of the player's own alliance, enemies those of all others. A row that
    // leaves this out ranks the whole kingdom.
    enum { Kingdom, Allies, Enemies } among = Kingdom;
};

/// The server keeps no weeks or rounds: in them each has done a share of all his deeds, which differs from lord to lord.
int64_t shareOf(const Lord& lord, int64_t total, int mostPercent) {
    // The share hangs on the uid alone, so it stays the same from one request to the next. With
    // uid 123 and at most 20 percent it is 123 % 20 + 1 = 4 percent, which makes 200 of 5000.
    // Multiplying before dividing keeps small totals from being rounded away early.
    return total * (1 + integerOf(lord.uid) % mostPercent) / 100;
}

/// Chapter 3, stage 7 is 3007.
int64_t chapterOf(const Lord& lord) {
    // A lord's "chapter" counts stages from 1 through all chapters: 27 becomes stage 26, so
    // chapter 26 / 10 + 1 = 3 and stage 26 % 10 + 1 = 7. Both 0 and 1 give 1001.
    constexpr int stages = 10;
    int stage = std::max(lord.chapter - 1, 0);
    return (stage / stages + 1) * 1000 + stage % stages + 1;
}

// The casts to int64_t are needed: a lambda turns only into a function pointer with its own return
// type.
const Board ofAllTime[] = {
    {"server.rank", "power", [](const Lord& lord) { return lord.power; }},
    {"kill.rank", "armyKill", [](const Lord& lord) { return lord.kills; }},
    {"building.rank", "level", [](const Lord& lord) { return int64_t(lord.castleLevel); }},
    {"level.rank", "level", [](const Lord& lord) { return int64_t(lord.level); }},
    {"city.monster.rank", "cityMonsterChapter", chapterOf},
};

// Plunder is reckoned from a lord's power, up to 40 percent of it.
const Board ofTheWeek[] = {
    {"al.kill.rank.week", "weekArmyKill", [](const Lord& lord) { return shareOf(lord, lord.kills, 20); }, Board::Allies},
    {"al.dead.rank.week", "weekArmyDead", [](const Lord& lord) { return shareOf(lord, lord.losses, 20); }, Board::Allies},
    {"al.enemy.kill.rank.week", "count", [](const Lord& lord) { return shareOf(lord, lord.kills, 3); }, Board::Enemies},
    {"al.enemy.plunder.rank.week", "count", [](const Lord& lord) { return shareOf(lord, lord.power, 40); }, Board::Enemies},
    {"king.fight.kill.round", "count", [](const Lord& lord) { return shareOf(lord, lord.kills, 7); }},
    {"king.fight.dead.round", "count", [](const Lord& lord) { return shareOf(lord, lord.losses, 7); }},
};

void rankLords(PracticeServer& server, const Board& board, const char* listKey, Reply& reply) {
    auto lords = allLords(server);
    if (board.among != Board::Kingdom) {
        // Without an alliance there is nobody to compare with, and the reply stays as this call
        // leaves it.
        auto* alliance = allianceWithRight(server, reply);
        if (!alliance) return;
        std::erase_if(lords, [&, own = alliance->text("uid")](auto& lord) {
            // Lords without an alliance are no enemies either, and are dropped from both kinds of
            // board.
            return board.among == Board::Allies ? lord.allianceId != own : lord.allianceId == own || lord.allianceId.empty();
        });
    }
    // Highest value first; among equals the more powerful lord leads, and full ties keep the order
    // of `allLords`.
    std::ranges::stable_sort(lords, std::greater(), [&](auto& lord) { return std::pair(board.valueOf(lord), lord.power); });
    auto own = std::ranges::find(lords, server.uid(), &Lord::uid);
    // Taken before the list is cut, so a player in place 250 still learns it. It is 0 when he
    // isn't on the board, as among enemies.
    reply.set("selfRanking", own == lords.end() ? 0 : int(own - lords.begin()) + 1);
    // Without the minimum, a short list would be filled up with blank lords.
    lords.resize(std::min(lords.size(), mostPlaces));
    auto& list = listAt(*reply.params, listKey);
    for (auto& lord : lords) {
        auto* entry = copyOf(*describeLord(server, lord), {"uid", "name", "pic", "picVer", "abbr", "alliancename"});
        entry->set(board.valueKey, board.valueOf(lord));
        list.add(entry);
    }
}

void rankAlliances(PracticeServer& server, const char* valueKey, Reply& reply) {
    std::vector<Dictionary*> alliances;
    for (auto& alliance : recordsIn(server.world("alliances"))) alliances.push_back(describeAlliance(server, *alliance));
    std::ranges::stable_sort(alliances, std::greater(), [=](auto* alliance) { return alliance->integer64(valueKey); });
    auto& list = listAt(*reply.params, "allianceRanking");
    // Stands when the player's alliance isn't found among those ranked.
    reply.set("selfRanking", 0);
    for (auto* alliance : alliances) {
        alliance->set("leader", alliance->text("learderName"));
        alliance->set("nums", alliance->integer("curMember"));
        list.add(alliance);
        // The alliance has just been added, so the list's size is its place, counted from 1.
        if (allianceOf(server, alliance->text("uid")) == ownAlliance(server)) reply.set("selfRanking", int(list.size()));
    }
}

const Answers answers([](PracticeServer& server) {
    // The handlers keep references to the boards, which works because both tables live as long as
    // the program.
    for (auto& board : ofAllTime)
        server.on(board.command, [&](const Dictionary&, Reply& reply) { rankLords(server, board, "serverRanking", reply); });
    for (auto& board : ofTheWeek)
        server.on(board.command, [&](const Dictionary&, Reply& reply) { rankLords(server, board, "rankArr", reply); });
    // These pairs are gone after the loop, so each handler takes a copy of its own.
    for (auto board :
         {std::pair("alliance.rank", "fightpower"), {"kill.al.rank", "armyKill"}, {"alliance.territory.rank", "territoryNum"}})
        server.on(board.first, [&server, board](const Dictionary&, Reply& reply) { rankAlliances(server, board.second, reply); });
});

}  // namespace
