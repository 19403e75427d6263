#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/UserFallInfo.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/settings/UserPlatformInfo.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// A player: the one who plays, or another whose profile is shown.
class PlayerInfo : public engine::Object {
public:
    using Generals = std::vector<CCSafeObject<GeneralInfo>>;

    /// Merges what a reply names.
    void updateInfo(const engine::Dictionary* data);
    void parseGenerals(const engine::Array* entries);

    /// Sets the player's gold or crystals, and posts `News::resourcesChanged`.
    void setGold(int64_t amount);
    void setCrystal(int64_t amount);
    /// Sets the gold that a reply names under a key ("gold", "remainGold"), and says whether it names any.
    bool readGold(const engine::Dictionary* data, std::string_view key);

    /// All powers together.
    double getTotalPower() const;
    /// A number of the profile by its name, such as "win_rate"; -1 for an unknown one.
    int64_t getAttributeByKey(const std::string& key) const;

    std::string getPic() const;
    std::string getBodyPic() const;
    std::string getCustomPicUrl() const;
    bool isUseCustomPic() const;

    bool isInAlliance() const { return !allianceId.empty(); }
    bool isInSelfServer() const { return currentServerId == selfServerId; }
    bool isGameMaster() const { return gmFlag == PlayerGrade::Tester; }
    bool isMOD() const { return PlayerGrade::isModerator(gmFlag); }
    /// 2 while the alliance's territory helps the player, else 1.
    int isInSelfAllianceAreaAndCreate() const;

    /// Refills what the VIP level grants; reads the rows of all levels, too, when asked.
    void updateVipEffect(bool withRows);
    /// Refills what the lord's level grants; reads the rows of all levels, too, when asked.
    void updateLevelEffectMap(bool withRows);

    const std::string& getAllianceId() const { return allianceId; }
    void setAllianceId(const std::string& id) { allianceId = id; }

    // Nothing in the game calls these.
    /// Whether the world map shows the own alliance's ground.
    bool isInSelfAllianceArea() const;
    const Generals& getGenerals() const { return generals; }
    void setGenerals(Generals list) { generals = std::move(list); }

    int level = 0;
    std::string name;  // "name", "playerName"
    std::string nickName;
    std::string uid;  // "uid", "playerId"
    std::string pic;
    int country = 0;
    int remainNum = 0;  // donations left
    std::string roomName;
    std::string autograph;
    int64_t gold = 0;
    int64_t crystal = 0;
    int64_t payTotal = 0;
    int64_t exp = 0;
    int64_t maxExp = 0;
    std::string openedSystem;
    int gmFlag = 0;  // see `PlayerGrade`
    int chNameCount = 0;
    double protectEndTime = 0;     // the latest of statuses 500000 to 500009, map's clock
    double skillStateEndTime = 0;  // status 501051, map's clock
    int64_t score = 0;             // VIP points
    int64_t vipEndTime = 0;        // game clock
    int vipLevel = 0;
    int64_t nextDayScore = 0;
    int loginDays = 0;
    int isfirstJoin = 0;
    double registerTime = 0;  // server time

    double sciencePower = 0;
    int64_t battleLose = 0;
    int64_t armyDead = 0;
    double armyPower = 0;
    double fortPower = 0;
    int64_t armyCure = 0;
    double questpower = 0;
    double playerPower = 0;
    int64_t armyKill = 0;
    double buildingPower = 0;
    double equipPower = 0;
    int64_t defenseWin = 0;
    double heroPower = 0;
    int64_t attackLose = 0;
    int64_t detectNum = 0;
    int64_t cityDes = 0;
    int64_t attackWin = 0;
    int64_t battleWin = 0;
    double power = 0;

    bool isApplied = false;
    bool invited = false;
    bool bindFlag = false;
    AllianceInfo allianceInfo;
    int rank = 0;
    int pointId = 0;
    int mainCityLv = 0;
    std::string officer;  // see OfficeInfo
    std::string guardian;
    bool relinquishFlag = false;
    double relinquishEndTime = 0;       // map's clock
    std::map<int, double> palaceTimes;  // "appointGuardianArr": end of the appointment by palace, map's clock
    double banTime = 0;                 // map's clock
    double nextUpdateTime = 0;          // map's clock
    int banCount = 0;
    double lastTotalPower = 0;
    double totalPower = 0;
    double powerAdded = 0;                // by new soldiers or traps, until the server has confirmed them
    bool isFromChatJoinAlliance = false;  // the player looks at alliances already, and needs no invitation
    int selfServerId = -1;                // "serverId"
    int currentServerId = -1;
    int crossFightSrcServerId = -1;
    std::string serverName;
    std::string regCountry;
    int srcServerPointId = -1;
    std::string allianceId;
    Generals generals;  // "userGenerals"
    std::string inviCode;
    int picVer = 0;
    int64_t lastUpdateTime = 0;
    std::map<int, UserPlatformInfo> bindInfo;
    std::vector<int> equip;
    bool showEquip = false;
    bool scrollEquip = false;
    bool colorblind = false;
    int materialBackup = 0;
    int64_t winPoint = 0;  // "assets"

    int attv = 0, attvmax = 0;  // attacks on villages, monsters and ruins: done today and allowed
    int attm = 0, attmmax = 0;
    int attruins = 0, attruinsmax = 0;
    int attruinslev = 0;
    int attruinsone = 0;  // price of one more

    UserFallInfo fallInfo;
    std::map<std::string, UserFallInfo> fallInfoMap;
};
