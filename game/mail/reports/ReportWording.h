#pragma once

#include "game/models/world/WorldCityType.h"

#include <string>

namespace engine {
class Dictionary;
}

class BattleReport;
class MailInfo;
class MailMonsterInfo;

// What reports say in a few words: in the mailbox, when they come, and above their page.

/// A report in short, for its row and for the banner that tells of it when it comes.
struct ReportHeadline {
    /// Empty until its contents have come, and for a battle of which the report's own title says all.
    static ReportHeadline ofBattle(const MailInfo& report);
    /// The row names the place also where nobody came back to tell of it; the banner says only how it ended.
    static ReportHeadline ofBattleInMailbox(const MailInfo& report);
    /// The headline for the newest report in the monsters' group.
    static ReportHeadline ofMonsters(const MailInfo& group);
    static ReportHeadline ofOccupation(const MailInfo& report);
    /// What scouts have found.
    static ReportHeadline ofScouting(const MailInfo& report);

    std::string title, description;
};

/// Whether the player has read of a fight for a place, or with monsters, that his side has lost.
bool isLostBattle(const MailInfo& report);

/// What stands above the page of a battle.
struct BattleBanner {
    static BattleBanner of(const BattleReport& battle);

    std::string picture, caption;
};

/// A fight with a monster in two words.
struct MonsterFight {
    static MonsterFight of(const MailMonsterInfo& report);
    /// Empty for a group without reports.
    static MonsterFight newestIn(const MailInfo& group);

    std::string monster, result;
};

/// Names whom scouts have seen at a place: a lord, or an alliance's building that nobody guards.
std::string scoutedHolder(const engine::Dictionary& user, WorldCityType place);
