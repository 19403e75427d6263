#pragma once

/// A member's call for help with the work of a queue.
struct AllianceHelp {
    explicit AllianceHelp(const engine::Dictionary* data);

    /// Whether it is another member's, and waits for the player.
    bool canBeHelped() const { return stats == 1; }
    /// What the member asks for.
    std::string getText() const;
    const std::string& identity() const { return helpId; }

    std::string helpId, senderId, allianceId;
    std::string name, pic;
    int picVer = 0;
    bool isValid = false;
    int stats = 0;
    int allianceHelpType = 0;  // "qType", a `QueueType`
    std::string buildingName;  // of the "itemId"
    int level = 0;
    int currentHelp = 0, amount = 0;  // "nowcount" of "maxcount"
};
