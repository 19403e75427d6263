#pragma once

#include "game/events/model/DragonBattleState.h"
#include "game/events/model/ExchangeOffers.h"
#include "game/events/model/KingdomFight.h"
#include "game/events/model/TrialState.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/quests/ActivityInfo.h"

namespace engine {
class Node;
}

/// Keeper of all that is known of events and activities. Those with much to keep have a base of their own.
class ActivityController : public engine::Object, public TrialState, public ExchangeOffers, public DragonBattleState {
public:
    static ActivityController* getInstance();
    ActivityController();

    // What the log-in data say
    /// Sets how the popups at the start of the game take turns; null for the usual way.
    void initViewConfig(const engine::Dictionary* settings);
    void parseActConfig(const engine::Dictionary* settings);
    /// Reads all events anew.
    void paraseEventObj(const engine::Array* events);

    // The list of events
    /// Sorts the events: those that run, then those to come, then those that are over.
    void sortActivityArr();
    void sortSpeActivityArr();
    /// The event of this id; null for none.
    ActivityEventObj* getActObj(const std::string& id) const;
    /// The first event of a type of `ActivityEventObj`; null for none.
    ActivityEventObj* findEventOfType(int type) const;
    /// The first event in the list that passes a test.
    ActivityEventObj* findEvent(const std::function<bool(const ActivityEventObj&)>& test) const;
    bool isHasAct(const std::string& id) const { return getActObj(id) != nullptr; }
    /// A sentence on any one of the events, for people in the streets.
    std::string getActivityInfo() const;
    /// The ids of the exchange events whose offers have to be asked for.
    std::vector<std::string> eventsWithOffers() const;
    /// Asks for the offers of all exchange events.
    void startGetAct6Data();

    // The event that counts points
    void updateCurrentEvent(const engine::Dictionary* event) { currentEvent.parse(event); }
    /// Asks for the event that counts points, unless its rewards are known.
    void loginEventData();

    // Activities that count points, which the server pushes and which go when their time is over
    void addActivity(const engine::Dictionary* activity);
    void addActivity(const engine::Array* activities);
    void removeActivity(int id) { scoreActivities.erase(id); }
    void removeActivity(const ActivityInfo* activity);
    static bool isActivityTimeOver(const ActivityInfo* activity);

    // Fights between kingdoms and alliances
    /// Whether there are streaks of wins.
    bool checkLianShengOpen() const;
    /// Whether there is a sanctuary to fight for.
    bool checkShengDianOpen() const;
    /// Whether rallies in another kingdom have waiting times of their own.
    bool checkUseCKFMassTime() const { return true; }
    /// Goes home, as "push.leave.ckf" has said.
    void leaveCKFServer(const engine::Dictionary* data);
    PROPERTY(CCSafeObject<engine::Array>, CkfMemberReward, ckfMemberReward);
    PROPERTY(CCSafeObject<engine::Array>, CkfKingdomReward, ckfKingdomReward);

    // Screens
    /// Lists all activities.
    void openActivityView();
    /// Shows the offers of an exchange event, if it is listed.
    void createRwdViewByActId(const std::string& id);
    void openCrossServerActivity();

    // Greeting the player
    /// Shows what the day offers, after log-in.
    void showEnterView();
    /// Draws the name of a popup by the weights whose turn it is, and moves the turn on. Empty when none can be shown.
    std::string drawEnterView();
    void showEnterViewByType(std::string_view name);
    /// The ids of the running events that may greet the player, each followed by ";".
    std::string getRunningPopEvent() const;
    std::string getRandomPopActId() const;
    void showRandomActPop();
    /// Goes on to the next of the popups that greet the player.
    void enterGameOpenView(bool afterOffer);

    // The social network
    /// Claims what the link has promised by which the game was opened.
    void rewardRecordHandle();
    /// Tells the player's social network of something that he has done.
    void facebookPostMethod(const std::string& type, const engine::Array* arguments);

    static void createGoodsIcon(engine::Node* holder, const std::string& itemId, float size);
    /// Shows an item's icon, grey if the player has fewer than `needed`.
    static void createGoodsIconWithGray(engine::Node* holder, const std::string& itemId, float size, int needed = 1);

    // Nothing in the game calls these.
    bool checkOpenDragonBattle() const;
    bool checkHaveDragonActivity() const { return findEventOfType(ActivityEventObj::DragonBattle) != nullptr; }
    bool hasActivity(int id) const;
    void updateCurrentScore(int id, int64_t score);
    /// Whether a moment of the server's time lies in this day.
    static bool checkIsToday(int64_t time);

    /// All events that the player can see, and the special ones that he can't.
    std::vector<CCSafeObject<ActivityEventObj>> activityList, specialActivityList;
    std::map<int, CCSafeObject<ActivityInfo>> scoreActivities;
    ActivityEventInfo currentEvent;      // counts points
    ActivityEventInfo areaEvent;         // for alliances, on their ground
    ActivityEventInfo monsterAreaEvent;  // for alliances, against monsters on their ground
    KingdomFight kingdomFight;
    std::map<std::string, CCSafeObject<ActivityNewEventInfo>> newEvents;  // lines of news, by their "ct"

    AllianceActivityInfo allianceActivity;  // the siege of monsters
    /// What the siege of monsters brings: by the alliance's rank, by kills, by the player's rank.
    std::array<CCSafeObject<engine::Array>, 3> siegeRewardLists{engine::Array::create(), engine::Array::create(),
                                                                engine::Array::create()};
    CCSafeObject<engine::Array> mineHelpList = engine::Array::create();  // friends, with "fId" and "help"
    int maxActivityPops = 0;                                             // how often events may greet the player
    std::vector<std::string> entryPopupWeights;                          // "sign_pop;10|gift_pop;30", for each log-in of a day

private:
    bool canGreetWith(std::string_view name) const;
    void showDailyRwd();
    void showDailyRwdIfDue(float);
    void listEvent(const engine::Dictionary* data);
    /// Removes activities that are over.
    void doWhenTimeOver();
};

inline ActivityController& events() { return *ActivityController::getInstance(); }
