#pragma once

#include <string>

class MailInfo;
class MailMonsterInfo;

/// A text with the name of the palace at a point; empty where none stands.
std::string textAboutPalace(std::string_view key, int point);

/// A fight with a monster in two words.
struct MonsterFight {
    static MonsterFight of(const MailMonsterInfo& report);
    /// Empty for a group without reports.
    static MonsterFight newestIn(const MailInfo& group);

    std::string monster, result;
};

/// A report in short, for its row and for the banner that tells of it when it comes.
struct MailTip {
    /// Of the newest report in the monsters' group.
    static MailTip ofMonsters(const MailInfo& group);
    /// It also gives the report its title. Empty until its contents have come.
    static MailTip ofBattle(MailInfo& report);
    static MailTip ofOccupation(const MailInfo& report);
    /// The headline of what scouts have found.
    static std::string ofScoutedPlace(const MailInfo& report);

    std::string title, description;
};

/// Shows the banner of a battle's report, or of the monsters' group. Without a title or a description there is none.
void showMailTips(MailInfo& mail);
