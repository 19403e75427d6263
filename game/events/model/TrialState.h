#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// How the player pays for a trial.
namespace TrialStart {
enum : int { Free = 0, WithTicket = 1, WithGold = 2 };
}

/// The rules of the board, "activityconfig".
struct TrialConfig {
    std::vector<int> attackDamage;  // by a tile's element
    int strongFactor = 0;           // by which a strong attack hurts more
    int moreAttackCount = 0;        // that are bought at once
    std::vector<int> rewardTiers;   // how many beaten monsters fill each tier of the final reward
};

/// The trial: the player attacks one monster after the other on a board, and buys starts and attacks beyond the free ones.
class TrialState {
public:
    enum Stage : int {
        NoTrial = 1,
        Fighting = 2,
        ChestWithAttacksLeft = 3,
        OutOfAttacks = 4,
        ChestWithoutAttacks = 5,
        LastChest = 6,
        AllBeaten = 7,
        RestartWanted = 8,
    };
    static constexpr int trialTicket = 209182;

    // What the log-in data say
    void parseTrialInfo(const engine::Dictionary* trial);
    void parseActConfig2(const engine::Dictionary* settings);

    Stage getMyTrialState() const;
    /// Notes that the player wants no more attacks, but to begin anew.
    static void giveUp();
    // What the next start, attack and strong attack cost
    int getNewTrialGold() const;
    int getMoredAtkGold() const;
    int getBigStrengthGold() const;
    int getAllMonsterCnt() const;
    int getKilledMonsterCnt() const;

    // What the server has granted, see TrialCommands.h
    void endStartTrialCmd(const engine::Dictionary* params);
    void endAtkCmd(const engine::Dictionary* params);
    void endTrialFinishCmd(const engine::Dictionary* params);
    void endTrialBuyCmd(const engine::Dictionary* params);
    void endTrialRwdCmd(const engine::Dictionary* params);

    std::string trialMonster;        // empty while no trial runs
    std::string trialRewardMonster;  // a beaten one whose chest waits
    int trialBlood = 0, trialMaxBlood = 0;
    std::vector<int> trialScreen;  // the board
    int trialFreeStarts = 0, trialBoughtStarts = 0;
    int trialFreeAttacks = 0, trialBoughtAttacks = 0, trialChargeAttacks = 0;
    int64_t trialParseTime = 0;   // server time
    bool trialAttacking = false;  // an attack waits for its reply

    bool trialOpen = false;
    std::vector<int> newTrialGold, moreAttackGold, bigStrengthGold;  // by how many were bought before
    TrialConfig trialConfig;

protected:
    void readTrialConfig(const engine::Dictionary* settings);
    /// Counts the starts anew, unless the server has told of them since midnight.
    void beginTrialDay();

private:
    void takeTrialField(const engine::Dictionary* params);
};

/// How far the player's trial is. The events keep it.
TrialState& trial();
