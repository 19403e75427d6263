#pragma once

#include "game/models/mail/MailInfo.h"

#include <utility>

/// One fight with a monster, in the folder of such reports.
class MailMonsterInfo : public engine::Object {
public:
    /// How the fight ended; `Counted` where nobody has fought.
    enum Outcome : int { FirstKill = 1, MonsterSurvived = 2, MonsterKilled = 3, Counted = 4 };

    static MailMonsterInfo* create() { return engine::make<MailMonsterInfo>(); }
    void parse(const engine::Dictionary* data);
    auto identity() const { return std::tuple(uid, createTime); }

    std::string uid;
    int type = MailType::MonsterFolder;
    int64_t createTime = 0;  // server time
    std::string reportUid;
    CCSafeObject<engine::Array> rateReward = engine::Array::create();
    CCSafeObject<engine::Array> monthReward = engine::Array::create();
    int64_t monsterHp = 0;     // "def" "mchp"
    int64_t monsterMaxHp = 0;  // "def" "mmhp"
    std::string monsterId;     // "def" "id"
    bool firstKill = false;
    int64_t exp = 0;  // "att", like the next four
    int64_t hurt = 0;
    int64_t survived = 0;
    int64_t dead = 0;
    int64_t total = 0;
    int64_t monsterDead = 0;  // "def" "dead"
    int tileX = 0, tileY = 0;
    int tileX2 = 0, tileY2 = 0;    // the same once more
    int64_t powerLost = 0;         // "att" "powerLost"
    int64_t monsterPowerLost = 0;  // "def" "powerLost"
    int xy = 0;
    int ckf = 0;    // 1 when the place lies in the kingdom of a fight
    int state = 0;  // an Outcome
    CCSafeObject<engine::Array> atkHelpReport = engine::Array::create(), defHelpReport = engine::Array::create();
    CCSafeObject<engine::Array> atkHelper = engine::Array::create(), defHelper = engine::Array::create();
    CCSafeObject<engine::Array> atkWarEffect = engine::Array::create(), dfWarEffect = engine::Array::create();
    CCSafeObject<engine::Array> atkReport = engine::Array::create(), defReport = engine::Array::create();
};

/// One gathering trip, in the folder of such reports.
class MailResourceInfo : public engine::Object {
public:
    static MailResourceInfo* create() { return engine::make<MailResourceInfo>(); }
    void parse(const engine::Dictionary* data);
    auto identity() const { return std::tuple(uid, createTime); }

    std::string uid;
    int type = MailType::ResourceFolder;
    int64_t createTime = 0;  // server time
    CCSafeObject<engine::Array> reward;
    CCSafeObject<engine::Array> drop;
    int pointId = 0;
    int level = 0;
    std::string reason;
    int isResource = 0;  // 1 when the trip gathered something
    int ckf = 0;         // 1 when it was in the kingdom of a fight
};

/// One shipment from an ally, in the folder of such reports.
class MailResourceHelpInfo : public engine::Object {
public:
    static MailResourceHelpInfo* create() { return engine::make<MailResourceHelpInfo>(); }
    void parse(const engine::Dictionary* data);
    auto identity() const { return std::tuple(uid, createTime); }

    std::string uid;
    int type = MailType::ResourceHelpFolder;
    int64_t createTime = 0;  // server time
    CCSafeObject<engine::Array> reward;
    int pointId = 0;
    int level = 0;
    std::string alliance;
    std::string fromName;
    std::string pic;
    std::string traderAlliance;
};

/// The one mail that gathers all monster reports, newest first.
class MailMonsterCellInfo : public MailInfo {
public:
    static MailMonsterCellInfo* create() { return engine::make<MailMonsterCellInfo>(); }
    void parse(const engine::Dictionary* data) override;
    bool isEmpty() const override { return folderList.empty(); }
    void showNewestReport() override;

    std::vector<CCSafeObject<MailMonsterInfo>> folderList;  // "monster"
};

/// The one mail that gathers all gathering reports, newest first.
class MailResourceCellInfo : public MailInfo {
public:
    static MailResourceCellInfo* create() { return engine::make<MailResourceCellInfo>(); }
    void parse(const engine::Dictionary* data) override;
    bool isEmpty() const override { return folderList.empty(); }
    void showNewestReport() override;

    std::vector<CCSafeObject<MailResourceInfo>> folderList;  // "collect"
    // Of the newest report
    int firstRewardType = 0;
    int firstRewardValue = 0;
    bool hasReward = false;

private:
    void showNewest(const MailResourceInfo& report);
};

/// The one mail that gathers all shipments from allies, newest first.
class MailResourceHelpCellInfo : public MailInfo {
public:
    static MailResourceHelpCellInfo* create() { return engine::make<MailResourceHelpCellInfo>(); }
    void parse(const engine::Dictionary* data) override;
    bool isEmpty() const override { return folderList.empty(); }

    std::vector<CCSafeObject<MailResourceHelpInfo>> folderList;  // "collect"
};
