#pragma once

#include "game/models/ActivityInfo.h"
#include "game/models/AllianceEventInfo.h"

#include <array>
#include <map>
#include <string>

/// The fights between kingdoms: their rules, from the settings that a comment names, and where the player stands in them.
struct KingdomFight {
    std::array<int, 3> wbCondition{};  // "wb_condition"
    std::string wbInfoText;            // "wb_info" k2; the next ones are its k6 to k11
    int wbInfoK6 = 24;
    int wbInfoK7 = 1;
    int wbInfoK9 = 1;
    float wbInfoK10 = 1;
    int wbInfoK11 = 3;
    int wbTimingK1 = 600, wbTimingK2 = 200;      // "wb_timing"
    std::map<std::string, std::string> wbScore;  // "wb_score"

    // Parts that are on for apps from a version on: "wb_switch" and "wa_switch"
    int lianShengOn = 0, shengDianOn = 0, dragonOn = 0;
    std::string lianShengVersion, shengDianVersion, dragonVersion;

    int ckfNeedLeave = 0;       // the fight is over: the player has to go home
    double ckfProtectTime = 0;  // game clock
};

/// Keeper of all that is known of events and activities.
class ActivityController : public engine::Object {
public:
    static ActivityController* getInstance();

    // What the log-in data say
    /// How the popups at the start of the game take turns; null for the usual way.
    void initViewConfig(const engine::Dictionary* settings);
    void parseActConfig(const engine::Dictionary* settings);
    void parseActConfig2(const engine::Dictionary* settings);
    void paraseEventObj(const engine::Array* events);
    void parseTrialInfo(const engine::Dictionary* trial);

    // What pushes say
    void addActivity(const engine::Dictionary* activity);

    /// Shows what the day offers, after log-in.
    void showEnterView();
    /// Goes on to the next of the popups that greet the player.
    void enterGameOpenView(bool afterOffer);
    /// Lists all activities.
    void openActivityView();
    /// Tells the player's social network of something that he has done.
    void facebookPostMethod(const std::string& type, const engine::Array* arguments);

    // Replies, see ActivityCommands.h
    void updateCurrentEvent(const engine::Dictionary* event);
    void endGetAct6Data(const engine::Dictionary* params);
    void endAct6Refresh(const engine::Dictionary* params);
    void endAct6Exchange(const engine::Dictionary* params);

    AllianceActivityInfo allianceActivity;  // the siege of monsters
    ActivityEventInfo currentEvent;         // counts points
    ActivityEventInfo areaEvent;            // for alliances, on their ground
    ActivityEventInfo monsterAreaEvent;     // the same against monsters
    KingdomFight kingdomFight;
    std::map<std::string, CCSafeObject<ActivityNewEventInfo>> newEvents;  // lines of news, by their "ct"
    /// All events that the player can see, each an `ActivityEventObj`.
    CCSafeObject<engine::Array> activityList = engine::Array::create();
};
