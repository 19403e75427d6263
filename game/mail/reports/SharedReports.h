#pragma once

#include <string>

/// Opens the reports that players share in the chat, and replays battles.
class SharedReports {
public:
    /// Fetches and opens a battle's report that `playerUid` has shared.
    static void viewBattleReport(const std::string& playerUid, const std::string& reportUid);
    static void viewDetectReport(const std::string& playerUid, const std::string& reportUid);

    /// Replays the battle of a mail, whose contents are fetched first if need be. In a group of monster reports `memberUid` picks
    /// the fight, and `defenderName` names the monster.
    static void viewBattleReportToBattleScene(const std::string& reportUid, const std::string& defenderName = {},
                                              const std::string& memberUid = {});
};
