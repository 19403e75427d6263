/*
 * Builds armies from table texts, castle levels or the player's stored units, and works out their
 * size, their summed attributes and the limits on marches, help and loads. Nothing is kept between
 * calls: what concerns the player is read from the server's records each time. `listArmy`,
 * `countUnits` and `pushUnits` turn the numbers into what the game is told.
 */
#include "host/answers/marches/Army.h"

#include "game/base/LocalController.h"
#include "game/base/text/Rows.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "host/answers/troops/Troops.h"
#include "host/server/people/Lords.h"
#include "host/server/player/Strength.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

using namespace engine;

Army armyOf(std::string_view text, double share) {
    Army army;
    // Rounded up, so that a small share still leaves somebody: a quarter of 3 is 1. A type named
    // twice keeps its last count.
    for (auto& [type, count] : rowsIn<int, double>(text, "|;")) army[type] = int64_t(std::ceil(count * share));
    return army;
}

Army armyOf(const Lord& lord, double share) {
    constexpr int infantry = 107000, cavalry = 107100, archers = 107200, highestRank = 10;
    // One rank for every four castle levels: level 10 gives rank 3 and so type 107003 for
    // infantry. Rank 10 is reached at level 36.
    int rank = std::min(1 + lord.castleLevel / 4, highestRank);
    // Level 10 with a share of 0.25 gives 250 of each kind, 750 in all.
    auto ofEach = int64_t(std::ceil(10 * lord.castleLevel * lord.castleLevel * share));
    return {{infantry + rank, ofEach}, {cavalry + rank, ofEach}, {archers + rank, ofEach}};
}

Army atHome(PracticeServer& server, const char* list) {
    constexpr int64_t beyondAllArmies = 1'000'000'000'000;  // a damaged number counts as none
    Army army;
    for (auto& type : recordsIn(*server.player()->array(list)))
        if (int64_t count = type->integer64("free"); count > 0 && count < beyondAllArmies) army[type->integer("id")] = count;
    return army;
}

int64_t sizeOf(const Army& army) {
    int64_t size = 0;
    for (auto [id, count] : army) size += count;
    return size;
}

Army fitted(Army army, int64_t room) {
    // Taken before the loop changes the counts. Rounding down keeps the sum within the room: 10
    // and 5 soldiers in a room of 8 become 5 and 2. With a room of zero or more, an empty army
    // never gets to the division.
    int64_t size = sizeOf(army);
    if (size > room)
        for (auto& [id, count] : army) count = count * room / size;
    return army;
}

double sumOf(const Army& army, const char* attribute) {
    double sum = 0;
    // Each id must have a row in the tables, as the result is used unchecked.
    for (auto [id, count] : army) sum += double(count) * rowFor(id)->number(attribute);
    return sum;
}

Array* listArmy(const Army& army, const char* idKey, const char* countKey) {
    auto* list = Array::create();
    for (auto [id, count] : army) list->add(recordOf({{idKey, std::to_string(id)}, {countKey, count}}));
    return list;
}

int64_t largestMarch(PracticeServer& server) {
    auto* musterYard = ServerCity(server).bestBuilding(BuildingType::Stone);
    auto& rules = server.settings();
    double soldiers = rules.dictionary("march")->number("k2") * ownLord(server).level +
                      rules.dictionary("building_base")->number("k5") + (musterYard ? musterYard->number("para1") : 0);
    // The percentage applies before the fixed bonus: 1000 soldiers with 10 percent and 50 more
    // make 1150.
    return std::llround(soldiers * (1 + bonusOf(server, Effect::MarchSizePercent) / 100) + bonusOf(server, Effect::MarchSize));
}

int64_t roomForHelp(PracticeServer& server, const Lord& host) {
    if (host.uid != server.uid()) return 500 * host.castleLevel;
    // Without an embassy the player's city takes no help at all, whatever his bonuses.
    auto* embassy = ServerCity(server).bestBuilding(BuildingType::Embassy);
    return embassy ? embassy->integer64("para3") + int64_t(bonusOf(server, Effect::EmbassyRoom)) : 0;
}

int weightOf(PracticeServer& server, int resource) {
    // Resources count from 0 but the keys from "k1". The weight is at least 1, so nothing is
    // carried for free.
    return std::max(server.settings().dictionary("resources_weight")->integer(fmt::format("k{}", resource + 1)), 1);
}

Array* countUnits(PracticeServer& server, const char* list) {
    auto* counts = Array::create();
    for (auto& type : recordsIn(*server.player()->array(list)))
        if (type->has("free")) counts->add(countsOf(*type));
    return counts;
}

void pushUnits(PracticeServer& server) {
    server.push("army.info", recordOf({{"soldiers", countUnits(server)}, {"fort", countUnits(server, "fort")}}));
}
