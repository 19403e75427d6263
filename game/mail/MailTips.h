#pragma once

#include <string>

class MailInfo;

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
