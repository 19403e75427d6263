/*
 * Keeps the client's figures of the trial and works out from them what the player may do next and
 * what it costs. Settings fill the price lists and the board's rules, while the handlers of
 * replies store the new figures through takeTrialField and parseTrialInfo before they post their
 * news, so that listeners find them renewed. The stage is not stored: getMyTrialState derives it
 * at each call from the monster, the waiting chest, the blood, the attacks left and a restart flag
 * kept on the device.
 */
#include "game/events/model/TrialState.h"

#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberLists.h"
#include "game/common/Switches.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/items/ItemNews.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

namespace {

// A missing key leaves the old numbers standing; a present one replaces the whole list. The
// separator differs by field: the board uses a bar, the settings a semicolon.
void readNumbers(const Dictionary* data, const char* key, const char* separator, std::vector<int>& numbers) {
    if (data->has(key)) numbers = numbersIn<int>(data->text(key), separator);
}

/// The last price holds for all further purchases.
int priceAfter(int bought, const std::vector<int>& prices) {
    // With prices 10, 20 and 50, none bought costs 10, and two or seven bought cost 50. An empty
    // list must be caught first, since the clamp's upper bound would then be -1, below its lower
    // one.
    return prices.empty() ? 0 : prices[size_t(std::clamp(bought, 0, int(prices.size()) - 1))];
}

/// Others who play on this device have trials of their own.
std::string restartKey() { return player().uid + "should_force_rebegin"; }

void takeGold(const Dictionary* params) { player().readGold(params, "gold"); }

void takeReward(const Dictionary* params) {
    if (!params->has("reward")) return;
    rewardFlights().retReward2(params->array("reward"), true);
    postItemUse();
}

}  // namespace

TrialState& trial() { return events(); }

void TrialState::parseTrialInfo(const Dictionary* trial) {
    readPresent(trial, {{"freeAtk", trialFreeAttacks},
                        {"blood", trialBlood},
                        {"monster", trialMonster},
                        {"maxBlood", trialMaxBlood},
                        {"freeTrial", trialFreeStarts},
                        {"buyTrial", trialBoughtStarts},
                        {"buyAtk", trialBoughtAttacks},
                        {"chargeAtkTimes", trialChargeAttacks},
                        {"rewardMonster", trialRewardMonster}});
    readNumbers(trial, "screen", "|", trialScreen);
    // beginTrialDay compares this stamp with today to tell whether the counts of starts still
    // hold.
    trialParseTime = unixTime();
}

void TrialState::readTrialConfig(const Dictionary* settings) {
    readPresent(settings, {{"k8", trialConfig.moreAttackCount}, {"k11", trialConfig.strongFactor}});
    readNumbers(settings, "k4", ";", trialConfig.attackDamage);
    readNumbers(settings, "k12", ";", trialConfig.rewardTiers);
}

// The keys mean other things here than in readTrialConfig: there "k8" is a count and "k11" a
// factor, here they are the prices of starts and a version. The two dictionaries must not be
// swapped.
void TrialState::parseActConfig2(const Dictionary* settings) {
    readNumbers(settings, "k8", ";", newTrialGold);
    readNumbers(settings, "k9", ";", moreAttackGold);
    readNumbers(settings, "k10", ";", bigStrengthGold);
    if (settings->has("k11")) trialOpen = CCCommonUtils::checkVersion(settings->text("k11"));
}

// The stamp is left as it is, so calls repeated before the next parse just set the same two
// numbers again.
void TrialState::beginTrialDay() {
    if (isToday(trialParseTime)) return;
    trialFreeStarts = 1;
    trialBoughtStarts = 0;
}

// The order of the tests decides. A waiting chest comes before the fight: with 500 blood and 2
// attacks left the stage is ChestWithAttacksLeft, and turns to Fighting once trialRewardMonster is
// empty.
TrialState::Stage TrialState::getMyTrialState() const {
    if (trialMonster.empty()) return NoTrial;
    if (!trialRewardMonster.empty()) {
        if (trialBlood == 0) return LastChest;
        return trialFreeAttacks != 0 ? ChestWithAttacksLeft : ChestWithoutAttacks;
    }
    if (trialBlood < 1) return AllBeaten;
    if (trialFreeAttacks > 0) return Fighting;
    // The flag counts only when no attack is left, and stays set until endStartTrialCmd drops it.
    return deviceStore().flag(restartKey()) ? RestartWanted : OutOfAttacks;
}

void TrialState::giveUp() { deviceStore().set(restartKey(), true); }

int TrialState::getNewTrialGold() const { return priceAfter(trialBoughtStarts, newTrialGold); }

int TrialState::getMoredAtkGold() const { return priceAfter(trialBoughtAttacks, moreAttackGold); }

int TrialState::getBigStrengthGold() const { return priceAfter(trialChargeAttacks, bigStrengthGold); }

int TrialState::getAllMonsterCnt() const { return int(groupFor("trial")->size()); }

// Takes the monsters to be fought in the order of their ids. With ids 101, 102 and 103, standing
// at 102 with blood left gives 1; standing at 103 with no blood gives 2, plus 1 for the last one
// itself.
int TrialState::getKilledMonsterCnt() const {
    auto isBeaten = [&](const std::string& id) { return integerOf(id) < integerOf(trialMonster); };
    return int(std::ranges::count_if(groupFor("trial")->keys(), isBeaten)) + (trialBlood == 0);
}

void TrialState::endStartTrialCmd(const Dictionary* params) {
    deviceStore().set(restartKey(), false);
    takeTrialField(params);
    takeGold(params);
    if (params->integer("type") == TrialStart::WithTicket) {
        tools().takeOne(trialTicket);
        postItemUse();
    }
    post(News::trialStarted);
}

void TrialState::endAtkCmd(const Dictionary* params) {
    trialAttacking = false;
    // Blood and monster are copied before takeTrialField overwrites them, as the damage is the
    // difference between old and new.
    int64_t damage = trialBlood;
    auto attacked = trialMonster;
    takeTrialField(params);
    // From 500 to 380 blood on the same monster is 120 damage. If another monster has taken its
    // place, the new blood is not comparable, and the whole 500 counts.
    if (trialMonster == attacked) damage -= trialBlood;
    takeGold(params);
    post(News::trialBlowStruck, boxed(int(std::max<int64_t>(damage, 0))));
}

void TrialState::endTrialFinishCmd(const Dictionary* params) {
    takeTrialField(params);
    takeReward(params);
    post(News::trialEnded);
}

void TrialState::endTrialBuyCmd(const Dictionary* params) {
    takeTrialField(params);
    takeGold(params);
    // Read after the trial's own figures, so "times" prevails over a "freeAtk" in the same reply.
    readPresent(params, {{"times", trialFreeAttacks}});
    takeReward(params);
    post(News::trialHelpBought);
}

void TrialState::endTrialRwdCmd(const Dictionary* params) {
    takeTrialField(params);
    // Cleared after the reply is read, so the chest is gone even if "trialField" still names it.
    trialRewardMonster.clear();
    post(News::trialRewardClaimed);
}

void TrialState::takeTrialField(const Dictionary* params) {
    if (auto* trial = params->as<Dictionary>("trialField")) parseTrialInfo(trial);
}
