#pragma once

#include "engine/base/Values.h"

#include <string>

class MailInfo;

/// How many enemies a player's side has put out of action in a battle, and how many of its own are dead or wounded.
struct KillsAndLosses {
    int64_t kills = 0, losses = 0;
};

/// Lays what a mail holds into its record, which at first has only its line in the mailbox, and reads reports.
class MailContents {
public:
    /// Lays a mail's contents into its record, as its type asks for. Most mails are worded from `contents`.
    static void loadContent(MailInfo& mail, engine::Dictionary* detail, const std::string& contents);
    /// Lays an entry of the "result" of "mail.read" into its mail, and posts `News::mailContentCame` with the mail's uid.
    static void takeReadContent(engine::Dictionary* entry);

    /// Lays a battle's report into its mail, if that is stored.
    static void refreshMailContent(const std::string& uid, const engine::Dictionary* detail);
    /// Words a mail, if it is stored. Its contents may be a text key with arguments.
    static void refreshMailContent(const std::string& uid, const std::string& contents);

    /// Whether the player was the attacker or one of his helpers.
    static bool isAttacker(const MailInfo& report);
    static KillsAndLosses calculateKillandLoss(const MailInfo& report);
    /// The x and y of a tile of the player's home kingdom, joined by "_".
    static std::string getPointByOccupyIdx(int index);
    /// The title of an alliance's level, from "1" to "6"; empty for any other.
    static std::string getAllianceName(const std::string& rank);
};
