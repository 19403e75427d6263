#pragma once

#include "game/models/alliance/AllianceState.h"
#include "game/models/city/ArmyInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/CityState.h"
#include "game/models/city/DragonInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/city/ScienceInfo.h"
#include "game/models/GameClock.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/models/lord/BonusState.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/lord/LordInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/mail/ChatShieldInfo.h"
#include "game/models/mail/MailCountObj.h"
#include "game/models/ServerSettings.h"
#include "game/models/SessionState.h"
#include "game/models/settings/PushSettingInfo.h"
#include "game/models/world/RankLists.h"
#include "game/models/world/ServerInfo.h"
#include "game/models/world/WorldConfig.h"
#include "game/models/world/WorldState.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

class MailInfo;
class TrainInfo;

/// The state of the game from log-in to log-out. There is one, and everybody reads and writes its members by the short names of
/// `State.h`: `player().gold`, `state().freeSpdT`.
///
/// Its plain values stand in the groups that it is made of, each in a header of its own.
class GlobalData : public GameClock,
                   public SessionState,
                   public AccountState,
                   public ServerSettings,
                   public CityState,
                   public AllianceState,
                   public WorldState,
                   public BonusState,
                   public RankLists {
public:
    /// The one game state, built on first use.
    static GlobalData* shared();
    /// Drops it with everything it holds: the player has logged out.
    static void purgeData();

    GlobalData();
    ~GlobalData();
    GlobalData(const GlobalData&) = delete;

    /// Seeds the dice of `getRand`, and sets the speed of battles to the usual one.
    void initRand();
    /// Draws a number from `min` up to one less than `max`.
    int getRand(int min, int max);

    // Where the app was published, and what its players can do there
    static bool isGoogle();
    static bool bIphoneX() { return false; }
    bool isChinaPlatForm() const;
    bool isXiaoMiPlatForm() const;
    bool needLogin() const { return isXiaoMiPlatForm(); }
    bool isWeiboEnabled() const;
    bool isVKEnabled() const;
    /// Whether the store that has published the app knows who plays.
    bool isPlatForm() const { return !platformUID.empty(); }
    bool needLogout() const { return isPlatForm(); }

    /// The characters of a text as input fields count them.
    int getInputStrLength(const std::string& text) const;
    /// Whether a text has more than one line.
    bool checkIsHaveEnter(const std::string& text) const;

    std::string getServerIp() const;
    /// An attribute of the palace at a position.
    std::string getZodiacSprByPos(int pos, const std::string& attribute) const;
    /// Reads the members that come from the data table.
    void getDatabaseLocal();

    /// Whether an item that opens the VIP state is at hand while that state is over.
    static bool checkVipCanOpen();
    /// The highest rank of soldiers that the barracks can train.
    static int getMaxRankLevel();
    /// How many villages the castle's level allows.
    static int getVillageMaxSize();
    static int getVillageCurrentNum();
    /// When militia can next be collected today, in minutes after midnight; 0 for not any more.
    double nextGetMilitiaMan() const;
    bool isCanGetMilitiaMan() const;

    // Nothing in the game calls these.
    bool cantSwtichAccount() const { return isXiaoMiPlatForm() || analyticID == "common"; }

    PlayerInfo playerInfo;
    ResourceInfo resourceInfo;
    LordInfo lordInfo;
    int buyGeneralTimes = 0;
    bool isLoginAward = false;  // "loginAward"
    std::string medalId;        // "medal"
    SacrificeInfo sacrificeInfo;
    ScienceInfo scienceInfo;
    FirstPayInfo firstPayInfo;
    ChatShieldInfo chatShieldInfo;
    MailCountObj mailCountObj;
    GeneralConfig generalConfig;
    WorldConfig worldConfig;

    std::map<int, FunBuildInfo> imperialInfo;      // the city's buildings by key
    std::map<int, FunBuildInfo> buildingsInSetUp;  // what they will be when their work is done
    std::map<int, FunBuildInfo> dragonBuildings;
    std::map<int, FunBuildInfo> dragonBuildingsInSetUp;
    std::map<int, QueueInfo> allQueuesInfo;  // by qid

    std::map<std::string, ArmyInfo> armyList;  // soldiers, forts and wounded by type
    std::map<std::string, ArmyInfo> fortList;
    std::map<std::string, TreatInfo> treatList;
    std::map<std::string, GeneralInfo> generals;  // by uid
    std::map<std::string, int> generalIdCount;    // types of generals already met
    std::map<int, DragonInfo> dragonList;
    std::map<int, ServerInfo> serverList;

    std::map<std::string, CCSafeObject<MailInfo>> mailList;
    std::map<std::string, CCSafeObject<GoldExchangeItem>> goldExchangeList;
    std::map<std::string, CCSafeObject<MonthCardInfo>> monthCardList;
    std::map<std::string, CCSafeObject<TrainInfo>> trainList;
    std::vector<CCSafeObject<PushSettingInfo>> pushSettingList;
    std::map<std::string, CCSafeObject<engine::Dictionary>> shareConfig;  // "fbShare"
    CCSafeObject<engine::Array> sweepRewards = engine::Array::create();   // "sweepReward" of the latest sweep

    // From the data table
    std::vector<std::string> headPics;
    std::vector<std::string> cityPics;
    std::vector<std::string> fishItems;
    int gameVersion = 0;

    // "good_action_time": how rewards fly to the bag, in seconds
    double goodScaleToTime1 = 0, goodScaleToTime2 = 0;
    double goodMoveToTime1 = 0, goodMoveToTime2 = 0;
    double goodDelayTime = 0;
};
