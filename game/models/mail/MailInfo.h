#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/mail/MailDialogInfo.h"
#include "game/models/mail/MailTypes.h"

#include <cstdint>
#include <set>
#include <string>
#include <vector>

/// A `pointType` that no tile has: the mail says that the scouts were stopped.
inline constexpr int stoppedScouts = 10000;

/// A mail of any kind: its line in the mailbox at once, its full content when it is read.
class MailInfo : public engine::Object {
public:
    static MailInfo* create() { return engine::make<MailInfo>(); }

    /// Fills the line in the mailbox and, for conversations, the messages. The full content has to be loaded again.
    virtual void parse(const engine::Dictionary* data);
    /// Fills the battle's sides, losses and rewards.
    void parseBattleMail(const engine::Dictionary* data);
    /// Reads what every battle's content has, whether it was shared or is the player's own. What is missing stays as it is.
    void readBattle(const engine::Dictionary* data);

    /// The key under which the game state keeps the mail.
    const std::string& key() const { return chatRoomId.empty() ? uid : chatRoomId; }
    bool hasRewardToTake() const { return !rewardId.empty() && rewardStatus != 1; }
    /// Whether it holds messages or reports, which `unread` and `totalNum` count.
    bool hasEntries() const { return MailType::isMessage(type) || MailType::isGroup(type) || type == MailType::ChatRoom; }
    /// Whether none of a conversation's messages or a group's reports have come.
    virtual bool isEmpty() const { return tabType == MailTab::Personal && dialogs.empty(); }
    /// How many unread messages or reports the mail holds, never more than are left here. A mail of another kind counts as one
    /// until it is read.
    int unreadCount() const;
    /// Has a group's line in the mailbox tell of its newest report.
    virtual void showNewestReport() {}

    std::string showContent;  // the contents as players read them
    std::string uid;
    int64_t createTime = 0;  // server time
    std::string rewardId;    // empty when there is nothing to take
    std::string pic;
    int picVer = 0;
    int status = 0;       // 1 is read
    std::string oldName;  // the sender as shown
    std::string modLanguage;
    std::string fromName;
    std::string fromUid;
    std::string reportUid;
    std::string version;
    CCSafeObject<engine::Array> attArmy;
    CCSafeObject<engine::Array> defArmy;
    int rewardStatus = 0;  // 1 is taken
    int tabType = MailTab::Personal;
    std::string title;
    bool isMarked = false;
    int type = MailType::Player;
    int itemIdFlag = 0;          // 1: the texts are text keys
    int save = 0;                // 1: kept in the saved folder
    bool isReadContent = false;  // the full content has come
    std::string contents;
    int reply = 0;
    int donate = 0;
    int pointType = 0;  // a WorldCityType, or `stoppedScouts`

    // Alliances
    std::string alliance;
    int deal = 0;              // how the invitation or application was answered; -1 for not at all
    std::string leaderName;    // "learderName"
    std::string allianceName;  // "alliancename"
    std::string allianceLang;
    int curMember = 0;
    std::string allianceId;
    std::string allianceIcon;  // "iconAlliance"
    int64_t fightPower = 0;    // "fightpower"
    int maxMember = 0;

    // Battles
    CCSafeObject<engine::Dictionary> atkUser, defUser;
    CCSafeObject<engine::Dictionary> defArmyTotal, atkArmyTotal;
    CCSafeObject<engine::Array> atkHelpReport, defHelpReport;
    CCSafeObject<engine::Dictionary> atkAlliance, defAlliance;
    CCSafeObject<engine::Array> atkHelper, defHelper;
    std::vector<CCSafeObject<GeneralInfo>> atkGen, defGen;
    bool hasGeneralLists = false;  // the report has them, be they empty: it tells kills and losses
    bool isResourceShieldState = false;
    bool defProtectActivate = false;
    CCSafeObject<engine::Array> atkWarEffect, dfWarEffect;
    CCSafeObject<engine::Array> reward;
    std::string winner;
    engine::Vec2 warPoint;
    CCSafeObject<engine::Array> atkReport, defReport;
    int level = 0;
    CCSafeObject<engine::Array> defFortLost;
    int64_t atkPowerLost = 0, defPowerLost = 0;
    int battleType = 0;

    // General training, scouting, occupation
    std::vector<CCSafeObject<GeneralInfo>> trainGenerals;  // "genneral"
    std::vector<int64_t> trainExp;                         // "expAdd"
    CCSafeObject<engine::Dictionary> detectContent;
    CCSafeObject<engine::Array> occupyArms;  // "arms"
    int contentPointId = 0;
    int pointId = 0;
    CCSafeObject<engine::Array> defTowerKill, atkGenKill, defGenKill;

    // Exploration
    CCSafeObject<engine::Array> palaceExplore;  // "explore"
    CCSafeObject<engine::Array> exploreReward;
    CCSafeObject<engine::Object> exploreTrap;
    CCSafeObject<engine::Dictionary> occupyUser;
    int64_t exploredTime = 0;
    int explorePoint = 0;
    bool exploreWon = false;  // "fightResult"
    int64_t monsterExp = 0;   // of a monster folder's first report

    // Conversations, and the counts of groups
    std::vector<CCSafeObject<MailDialogInfo>> dialogs;  // "chats"
    int totalNum = 0;
    int unread = 0;
    bool isOnLaterPage = false;            // the mailbox has not been read as far as this mail, or not again
    std::set<std::string> deletedEntries;  // uids of messages and reports that are gone here, but not yet on the server

    std::string applicantName;
    std::string applicantPic;
    int64_t applicantPower = 0;
    std::string applicantId;

    bool isBattleContent = false;  // the report has been opened from a line of chat
    int64_t shareEndTime = 0;      // game clock
    std::string chatReportKey;     // the uid of the player who has shared the report in the chat

    // Teleport invitations
    int teleportDeal = 0;
    std::string inviteeUid;
    std::string inviterUid;
    std::string inviterName;
    std::string inviteeName;
    std::string inviteMessage;
    int targetPoint = 0;

    // Event reports
    int64_t userKill = 0;
    int64_t allKill = 0;
    int msReport = 0;  // 1: the mailbox shows the event's own line
    int failTimes = 0;
    int winPercent = 0;
    int killRound = 0;
    int64_t userScore = 0;
    int monsterLevel = 0;
    int like = 0;
    CCSafeObject<engine::Dictionary> ckfWarInfo;
    bool share = false;
    std::string displayKey;  // the contents as they came, where they are shown in colours
    int ckf = 0;
    bool isBossReward = false;
    std::string chatRoomId;
    CCSafeObject<engine::Object> bossContent;
    bool isTreasureMap = false;

private:
    void readLine(const engine::Dictionary* data);
    /// Words the line as each kind of mail wants it.
    void describe(const engine::Dictionary* data);
    void describeBattle(const engine::Dictionary* battle);
    void describeScouting(const std::string& sent);
    void describeStoppableScouting(const std::string& sent);
    void describeOccupation();
    void describeGathering();
    void describeNotice(const std::string& sent);
    void translate(const engine::Dictionary* data);
    void readMessages(const engine::Dictionary* data);
    void describeAllianceMail(const engine::Dictionary* data);
    void forgetContent();
};
