#pragma once

#include <string>

class MailInfo;

/// A text with the name of the palace at a point; empty where none stands.
std::string textAboutPalace(std::string_view key, int point);

/// A fight with a monster in two words.
struct MonsterFight {
    /// Empty for a group without reports.
    static MonsterFight newestIn(const MailInfo& group);

    std::string monster, result;
};

/// The banner that tells of a report which has just come. Without a title or a description there is none.
struct MailTip {
    /// Of the newest report in the monsters' group.
    static MailTip ofMonsters(const MailInfo& group);
    /// It also gives the report its title.
    static MailTip ofBattle(MailInfo& report);

    std::string title, description;
};

/// Shows the banner of a battle's report, or of the monsters' group.
void showMailTips(MailInfo& mail);
