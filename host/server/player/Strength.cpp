/*
 * Answers what a player's bonuses add up to for an effect, and keeps his power in the "playerInfo"
 * record. Bonuses come from functions handed to `addBonusSource`; `bonusOf` asks them anew on each
 * call, so no sum is stored here that could go stale. Changes of power go through `addPower`,
 * which stores the figure, pushes it to the game and tells a deed.
 */
#include "host/server/player/Strength.h"

#include "game/base/text/Rows.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"

using namespace engine;

namespace {

struct BonusSources : std::vector<std::function<double(PracticeServer&, int)>> {};

constexpr std::array powerKeys = {"playerPower", "buildingPower", "sciencePower", "armyPower",
                                  "fortPower",   "equipPower",    "heroPower",    "questpower"};  // in the order of `Power`

}  // namespace

double bonusOf(PracticeServer& server, int effect) {
    double sum = 0;
    for (auto& source : server.part<BonusSources>()) sum += source(server, effect);
    return sum;
}

// A bonus of 50 turns 300 seconds into 300 / 1.5 = 200, and the fraction of a second is dropped. A
// negative sum counts as 0, so work never takes longer than it would without a bonus.
int64_t secondsWithBonus(PracticeServer& server, double seconds, int effect) {
    return int64_t(seconds / (1 + std::max(bonusOf(server, effect), 0.0) / 100));
}

void addBonusSource(PracticeServer& server, std::function<double(PracticeServer&, int)> source) {
    server.part<BonusSources>().push_back(std::move(source));
}

// In "53;5|50;5" the rows are split at "|" and their fields at ";". An effect that stands in
// several rows gets their sum, one that stands in none gets 0.
double bonusIn(std::string_view effects, int effect) {
    double sum = 0;
    for (auto& [number, bonus] : rowsIn<int, double>(effects, "|;"))
        if (number == effect) sum += bonus;
    return sum;
}

int64_t powerOf(PracticeServer& server, Power source) { return figuresOf(server).integer64(powerKeys[size_t(source)]); }

int64_t totalPowerOf(PracticeServer& server) {
    int64_t sum = 0;
    for (auto* key : powerKeys) sum += figuresOf(server).integer64(key);
    return sum;
}

void addPower(PracticeServer& server, Power source, int64_t amount) {
    if (amount == 0) return;
    auto* key = powerKeys[size_t(source)];
    // A loss greater than the figure leaves 0: 30 with an amount of -50 becomes 0, not -20.
    figuresOf(server).set(key, std::max<int64_t>(powerOf(server, source) + amount, 0));
    server.push("player.info", copyOf(figuresOf(server), {key}));
    tellDeed(server, {Deed::PowerGained, int(source), amount});
}
