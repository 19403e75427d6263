/*
 * Runs a puzzle fight in which the player clears chains of equal tiles from a square board to
 * wound a row of monsters, one after the other. The whole state is the player's "trialField"
 * record, and its attacks, blood and waiting chest decide which request is accepted. A trial is
 * paid for in start, goes on through attack, which wounds the monster and refills the board, and
 * is closed by finish, which turns the beaten monsters into trophies. A monster with a reward
 * leaves a chest that blocks the fight until it is opened. Each request that succeeds answers with
 * a copy of the record and the gold.
 */
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberLists.h"
#include "game/events/model/TrialState.h"
#include "game/models/city/ResourceInfo.h"
#include "host/server/Luck.h"
#include "host/server/player/Rewards.h"
#include "host/server/PracticeServer.h"
#include "host/server/Records.h"
#include "host/server/Refusal.h"
#include "host/server/ServerCity.h"

#include <numeric>

using namespace engine;

namespace {

// Tiles are numbered from 1 to 16, row by row from the top, while indexes into the board start at
// 0.
constexpr int side = 4, tileCount = side * side, firstTrophy = 209183;

Dictionary& trialOf(PracticeServer& server) { return recordAt(*server.player(), "trialField"); }
/// "k3" free trials a day, "k4" damage by element, "k7" attacks of a trial, "k8" of a purchase, "k11" factor of a strong one,
/// "k12" monsters of each tier of trophies.
const Dictionary& rulesOf(PracticeServer& server) { return *server.settings().dictionary("activityconfig"); }
const Dictionary& monsterRow(const std::string& id) { return *groupFor("trial")->dictionary(id); }

// The sorted order is the order of the fight, and wound and finish rely on it too. Ids are
// compared as text, so "10" would come before "9"; ids of equal length keep the order of their
// numbers.
std::vector<std::string> allMonsters() {
    auto ids = groupFor("trial")->keys();
    std::ranges::sort(ids);
    return ids;
}

/// Takes the next price of a list, and counts the purchase.
bool payFor(PracticeServer& server, const char* priceList, const char* counter) {
    // The price lists are in "activityconfig2", so their "k8" is not the "k8" of rulesOf.
    auto prices = numbersIn<int>(server.settings().dictionary("activityconfig2")->text(priceList), "|;");
    auto bought = size_t(trialOf(server).integer(counter));
    // Past the end of the list the last price stays: with 10|20|50 and four bought, the index is
    // min(4, 2) = 2 and the price 50. The counter rises only once the gold is taken.
    if (!ServerCity(server).takeGold(prices.at(std::min(bought, prices.size() - 1)))) return false;
    addTo(trialOf(server), counter, 1);
    return true;
}

void tell(PracticeServer& server, Reply& reply) {
    reply.set("trialField", copyOf(trialOf(server)));
    reply.set("gold", ServerCity(server).gold());
}

/// Fills the gaps in the board: the tiles above fall into them, and new ones come from the top.
void refill(PracticeServer& server, std::vector<int> board, std::vector<int> gaps) {
    // Upper gaps must be filled first. If tiles 1 and 5 are cleared and 5 went first, the cleared
    // tile 1 would drop into its place and stay on the board.
    std::ranges::sort(gaps);
    for (int tile : gaps) {
        auto index = size_t(tile - 1);
        // Shifts the column down by one, from the gap to the top row. For tile 14 the index is 13,
        // which takes from 9, 9 from 5, and 5 from 1; index 1 then gets the new tile.
        for (; index >= side; index -= side) board[index] = board[index - side];
        board[index] = int(drawOneOf(server, {4, 3, 2}));
    }
    trialOf(server).set("screen", joined(board, "|"));
}

void meet(Dictionary& trial, const std::string& monster) {
    int blood = monsterRow(monster).integer("blood");
    update(trial, *recordOf({{"monster", monster}, {"blood", blood}, {"maxBlood", blood}}));
}

// A waiting chest counts as no fight even though the next monster already has its blood, so
// attacks wait for openChest or finish.
bool isFighting(const Dictionary& trial) { return trial.integer("blood") > 0 && trial.text("rewardMonster").empty(); }

void start(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& trial = trialOf(server);
    // A trial that has run out of attacks may be replaced by a new one without finish; one with
    // attacks left may not.
    if (!trial.text("rewardMonster").empty() || (isFighting(trial) && trial.integer("freeAtk") > 0))
        return reply.refuse(Refusal::AlreadyDone);
    // Payment comes before any change to the fight, so a refusal leaves the old trial as it was.
    switch (request.integer("type")) {
        case TrialStart::Free:
            if (trial.integer("freeTrial") < 1) return reply.refuse(Refusal::LimitReached);
            addTo(trial, "freeTrial", -1);
            break;
        case TrialStart::WithTicket:
            if (!ServerCity(server).takeItems(fmt::format("{};1", TrialState::trialTicket)))
                return reply.refuse(Refusal::NoItems);
            break;
        case TrialStart::WithGold:
            if (!payFor(server, "k8", "buyTrial")) return reply.refuse(Refusal::NoGold);
            break;
        default: return reply.refuse(Refusal::BadRequest);
    }
    // Clearing both counters brings the prices of attacks and strong attacks back to the first in
    // their lists. "buyTrial" is left alone, as it counts over the whole day.
    update(trial, *recordOf({{"freeAtk", rulesOf(server).integer("k7")}, {"buyAtk", 0}, {"chargeAtkTimes", 0}}));
    meet(trial, allMonsters().front());
    std::vector<int> everyTile(tileCount);
    std::iota(everyTile.begin(), everyTile.end(), 1);
    // With every tile a gap, each column is refilled four times, which pushes out all the zeros of
    // the empty board.
    refill(server, std::vector<int>(tileCount), everyTile);
    tell(server, reply);
}

bool isChain(const std::vector<int>& board, const std::vector<int>& tiles) {
    for (size_t place = 0; place < tiles.size(); ++place) {
        // The first tile is compared with itself, so a single tile is a chain.
        int index = tiles[place] - 1, before = tiles[place > 0 ? place - 1 : 0] - 1;
        // The range is tested before the board is read, and `before` has passed this test one
        // round earlier.
        if (index < 0 || index >= std::ssize(board) || std::ranges::count(tiles, tiles[place]) > 1) return false;
        if (board[size_t(index)] != board[size_t(before)]) return false;
        // Diagonal neighbours count. Tiles 1 and 6 touch, but 4 and 5 do not: their indexes 3 and
        // 4 lie in columns 3 and 0.
        if (std::abs(index % side - before % side) > 1 || std::abs(index / side - before / side) > 1) return false;
    }
    return !tiles.empty();
}

// Harm beyond the monster's blood is lost and does not pass to the next. After the last monster
// nobody follows, so its id stays with a blood of 0, which finish counts as beaten.
void wound(Dictionary& trial, int harm) {
    trial.set("blood", std::max(trial.integer("blood") - harm, 0));
    if (trial.integer("blood") > 0) return;
    auto beaten = trial.text("monster");
    if (monsterRow(beaten).has("reward")) trial.set("rewardMonster", beaten);
    auto monsters = allMonsters();
    if (auto next = std::ranges::upper_bound(monsters, beaten); next != monsters.end()) meet(trial, *next);
}

void attack(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto& trial = trialOf(server);
    auto board = numbersIn<int>(trial.text("screen"), "|;"), tiles = numbersIn<int>(request.text("ids"), "|;");
    bool isStrong = request.flag("gold");
    if (!isFighting(trial) || trial.integer("freeAtk") < 1) return reply.refuse(Refusal::NotYet);
    // The chain is tested before payFor, so that a bad request costs no gold.
    if (!isChain(board, tiles)) return reply.refuse(Refusal::BadRequest);
    if (isStrong && !payFor(server, "k10", "chargeAtkTimes")) return reply.refuse(Refusal::NoGold);

    // The value of a tile is its place in the damage list. At 30 a tile, a chain of four does 120,
    // and a strong one with a factor of 2 does 240.
    int each = numbersIn<int>(rulesOf(server).text("k4"), "|;").at(size_t(board[size_t(tiles.front() - 1)]));
    addTo(trial, "freeAtk", -1);
    wound(trial, each * int(tiles.size()) * (isStrong ? rulesOf(server).integer("k11") : 1));
    refill(server, board, tiles);
    tell(server, reply);
}

void buyAttacks(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& trial = trialOf(server);
    if (!isFighting(trial) || trial.integer("freeAtk") > 0) return reply.refuse(Refusal::NotYet);
    if (!payFor(server, "k9", "buyAtk")) return reply.refuse(Refusal::NoGold);
    reply.set("times", addTo(trial, "freeAtk", rulesOf(server).integer("k8")));
    tell(server, reply);
}

void openChest(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto beaten = trialOf(server).text("rewardMonster");
    if (beaten.empty()) return reply.refuse(Refusal::NotFound);
    // Emptying the mark lets the fight go on. The id was read first because the reward is still
    // looked up by it.
    trialOf(server).set("rewardMonster", "");
    reply.set("reward", grant(server, *rewardsOf(monsterRow(beaten).text("reward"))));
    tell(server, reply);
}

/// Ends the trial, and gives the trophies, with a chest that still waits.
void finish(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& trial = trialOf(server);
    if (trial.text("monster").empty()) return reply.refuse(Refusal::NotFound);
    // The place of the current monster in the order is the number beaten before it: the third
    // gives 2. One more is added if its own blood is 0, as after the last monster.
    auto monsters = allMonsters();
    // A trophy for each monster that was beaten
    int left = int(std::ranges::lower_bound(monsters, trial.text("monster")) - monsters.begin()) + (trial.integer("blood") == 0);
    auto* rewards = rewardsOf(monsterRow(trial.text("rewardMonster")).text("reward"));
    auto tiers = numbersIn<int>(rulesOf(server).text("k12"), "|;");
    // The first two tiers are limited and the third takes the rest. With limits of 5 and 5, twelve
    // trophies become 5, 5 and 2, with item ids rising by one from firstTrophy.
    for (size_t tier = 0; left > 0; ++tier) {
        int count = tier < 2 ? std::min(left, tiers.at(tier)) : left;
        rewards->add(rewardOf(Resource::Item, count, firstTrophy + int(tier)));
        left -= count;
    }
    // Without a monster a second finish is refused, so the trophies are given once.
    update(trial, *recordOf({{"monster", ""}, {"rewardMonster", ""}, {"blood", 0}, {"freeAtk", 0}}));
    reply.set("reward", grant(server, *rewards));
    tell(server, reply);
}

void renewFreeTrial(PracticeServer& server) {
    // The free trials are set and not added, so unused ones do not pile up. Bought trials start
    // again at the first price.
    update(trialOf(server), *recordOf({{"freeTrial", rulesOf(server).integer("k3")}, {"buyTrial", 0}}));
}

const Answers answers([](PracticeServer& server) {
    server.on("trial.start", start);
    server.on("trial.atk", attack);
    server.on("trial.buy", buyAttacks);
    server.on("trial.reward", openChest);
    server.on("trial.finish", finish);
    server.onNewDay(renewFreeTrial);
});

}  // namespace
