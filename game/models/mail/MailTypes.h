#pragma once

/// What a mail is. Numbers without a name here are plain system mails.
namespace MailType {
enum : int {
    Player = 0,
    Conversation = 1,
    KeyedNotice = 2,
    Battle = 4,
    ResourceFolder = 5,
    Scout = 6,
    GeneralTraining = 7,
    ScoutReport = 8,
    Occupation = 9,
    Notice = 10,
    System = 11,
    PalaceExploration = 12,
    Studio = 13,
    Exploration = 14,
    Notice2 = 15,
    Announcement = 16,
    AllianceInvitation = 17,
    MonsterFolder = 18,
    Conversation2 = 20,
    ResourceHelpFolder = 21,
    Moderator = 23,
    Moderator2 = 24,
    AllianceApplication = 25,
    TeleportInvitation = 26,
    AllianceRemoval = 27,
    Gift = 28,
    FormattedNotice = 29,
    WorldBoss = 30,
    ChatRoom = 31,
    AllianceRefusal = 33,
    TimedNotice = 34,
    VipNotice = 35,
};

inline bool isModerators(int type) { return type == Moderator || type == Moderator2; }
/// Whether mails of a type are messages between two, which are kept together by partner.
inline bool isMessage(int type) { return type == Player || type == Conversation || type == Conversation2 || isModerators(type); }
/// Whether the player has written a message of this type himself.
inline bool isOwnMessage(int type) { return type == Player || type == Moderator; }
/// Whether reports of a type are kept together in one mail.
inline bool isGroup(int type) { return type == ResourceFolder || type == MonsterFolder || type == ResourceHelpFolder; }
/// The key under which a group's mail lists its reports.
inline const char* reportsKey(int type) { return type == MonsterFolder ? "monster" : "collect"; }
}  // namespace MailType

/// How a battle has ended for whom its report is sent: "win" in its "contents". Other numbers are a draw.
namespace BattleOutcome {
enum : int { Victory = 0, Defeat = 1 };
}

/// The tabs of the mailbox.
namespace MailTab {
enum : int { Personal = 0, System = 1, Notices = 2, Studio = 3, Reports = 4, Moderator = 5 };

/// Where a type of mail lies for a player with this "gmFlag".
int of(int type, int gmFlag);
}  // namespace MailTab

/// The lists of which the server sends pages. Those of the tabs up to `MailTab::Studio` have their tab's number.
namespace MailList {
enum : int { Gathering = 5, Reports = 6, Monsters = 7, ResourceHelp = 8, Moderator = 10, Mailbox = 1000 };

inline constexpr int pageSize = 20;

int ofTab(int tab);
/// The type of the reports that a list has; -1 for a list of mails.
int groupTypeOf(int list);
}  // namespace MailList
