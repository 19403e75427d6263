#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// What the player has chosen to do after a lost battle.
enum class DefeatAdvice : int { None = 0, Train = 1, Equip = 2, Research = 3, Talents = 4 };

/// How far the log-in is and what the app is busy with.
struct SessionState {
    bool isManualLogin = false;    // the loading scene asked for the log-in; false when the transport repeats it by itself
    bool isInitRunning = false;    // the log-in data is being applied
    bool isInitFinish = false;     // the log-in data has been applied: commands may go out
    bool isInitPushReady = false;  // the log-in data has been applied: pushes may come in
    bool isHudCreated = false;

    bool isPause = false;               // the app is in the background
    int64_t pauseTime = 0;              // when the app went there, game clock
    bool isLeavingForExternal = false;  // a store, a social network or a page opens: its absence is no pause

    bool isPaying = false;
    bool isCheckingPurchase = false;
    std::map<std::string, std::string> purchaseRecords;              // orders that wait for the next log-in to be checked
    std::vector<CCSafeObject<engine::Dictionary>> pendingPayPushes;  // each "push.pay" that came while the app was paused
    int64_t goldExchangeDataTime = 0;                                // when the gold packs came, game clock

    bool isDownloadingXml = false;
    bool keepCurrentServer = false;       // after a pause: the log-in does not move the world map to the home kingdom
    bool isCrossFight = false;            // on another kingdom's server for a fight
    bool isCrossFirstEnter = false;       // "firstEnter": the first entry costs no item
    bool isCarbonBattle = false;          // a replay ends, and may lead back to a view
    bool isJoinAllianceFromMail = false;  // the player has been asked to join one: their list does not ask again
    bool territoryViewOpened = false;     // what is new there has been seen
    bool showPortOnEnter = true;          // the sign-in greets the player
    bool showTreasureOnEnter = false;     // a link has led to the treasures

    DefeatAdvice gotoItemType = DefeatAdvice::None;  // followed when the next scene is there
    int territorySelectedIndex = -1;                 // the kind of building that is unfolded
    std::string currentTrainId;
    std::string harvestEffectName;  // what the city shows of a lord skill just used
    std::string skillEffectName;    // the traps that one has brought: "id|count"
    double lastShareTime = 0;       // until when no other place can be shared, game clock
    float battleSpeed = 1;
};

/// The device, the app and the accounts that the player logs in with.
struct AccountState {
    std::string phoneDevice;
    std::string language;
    std::string version;
    std::string packageName;
    std::string platform;
    std::string platformUID;  // the channel's account; empty for none
    std::string platformToken;
    std::string platformMessage;  // what the channel returned with its log-in, for the game server
    std::string analyticID;       // the publish channel, such as "market_global"
    std::string gcmRegisterId;
    std::string parseRegisterId;
    std::string gaid;
    std::string gaidFromDevice;
    std::string referrer;
    std::string fromCountry;
    std::string connectMode;
    bool isChannelLogin = false;

    std::string updateUrl;  // "downloadurl"; this and the next come with the reply to "login"
    std::string updateApk;  // "downloadapk"
    int updateType = 0;
    std::string xmlVersion;
    std::string serverVersion;
    std::string loginNotice;  // "noticeMessage"
    std::string serverListNotice;

    int deviceBindTimes = 0;
    int serverMax = 0;               // the highest kingdom
    std::string inviteFriends;       // JSON, from the social network
    std::string installFriendsInfo;  // JSON, from the social network
};
