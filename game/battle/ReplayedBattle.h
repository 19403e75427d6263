#pragma once

#include "game/battle/RoleConfig.h"
#include "game/items/rewards/Reward.h"

#include <optional>

/// A finished battle as the replay needs it. The server tells no moves, only who took part, who was left and who won.
struct ReplayedBattle {
    struct Side {
        /// The enemies of the campaign have no name of their own.
        std::string shownName() const;

        std::optional<std::string> name;
        bool usesArtB = false;  // the enemy's colours
        int64_t numTotal = 0;   // soldiers left after the battle
        int64_t lost = 0;       // dead or wounded
    };

    /// The fight of the campaign that `RoleConfig` holds, or else a report; nothing when there is none of this uid.
    static std::optional<ReplayedBattle> find(const std::string& reportUid);

    Side attacker, defender{.usesArtB = true};
    std::vector<ALLsoliderSend> troops;  // one entry for each type and side, however many lords have brought it
    bool attackerWon = false;
    bool isVictory = false;    // for the player; in a battle of others, for him who has shared it
    std::string winnerLine;    // how a battle of others has ended; empty for the player's own
    std::vector<Reward> loot;  // what the victory has brought, if the report tells
    unsigned seed = 0;         // of the dice: a battle looks the same at each replay

private:
    /// Reads who fought, and who won.
    void generateData(const engine::Dictionary& result);
    void generateData(MailInfo& report);
    void readMonsterFight(const MailInfo& report);
    template <class Report>
    void addArmies(const Report& report);
    void addTroops(const engine::Array* lines, bool isAttacker);
    void letBeatenFall();
    bool hasViewerWon(MailInfo& mail) const;
};
