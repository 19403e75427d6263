#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/models/GameClock.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class DownLoadInterface;
class WaitInterface;

/// One who waits for a moment on the game clock, and may hear the seconds that are left.
struct TimeStampObserver {
    engine::Weak<engine::Object> target;
    std::function<void(int64_t remaining)> tick;
    std::function<void()> finish;
};

/// Looks after the game as a whole: its clock ticks, waiting overlays, coming back from the background, and its end.
///
/// It lives from log-in to log-out; the next use makes a new one.
class GameController : public engine::Object {
public:
    static GameController* getInstance();
    /// Ends the controller, with what it holds.
    static void purgeData();
    ~GameController() override;

    // Overlays around requests
    /// Blocks the whole screen until the answer is there, at most 20 seconds.
    void showWaitInterface();
    void removeWaitInterface();
    /// Blocks one node. The caller keeps the overlay and removes it.
    WaitInterface* showWaitInterface(engine::Node* node, int maskOpacity = 64);
    /// Blocks the screen while a new app is downloaded. `onEnd` hears if that ends without one.
    void showDownLoadInterface(engine::Callback* onEnd = nullptr);
    void removeDownLoadInterface();

    // What the way into the game looked like, step by step, for the support
    void setLoadingLog(std::string_view step, std::string_view detail);

    /// Counts down to a time stamp for a target, which waits at most once for a type, and is not kept alive.
    void addTimeObserver(TimeStampType type, engine::Object* target, std::function<void(int64_t remaining)> tick,
                         std::function<void()> finish);
    bool timeObserverExisted(TimeStampType type, const engine::Object* target) const;
    /// Begins the day's free draws and feedings anew at the end of each day on the game clock.
    void addMidnightObserver(float = 0);
    /// Notes when the server's day ends, as the log-in data tell it. They may be yesterday's by the time that they are here. An
    /// earlier end stays: it may have passed since the last tick, and is still to be announced.
    void setEndOfDay(int64_t end) {
        if (end > 0 && (m_endOfDay <= 0 || end < m_endOfDay)) m_endOfDay = end;
    }
    /// Keeps the game's clocks right when the device's has been set. Done each second, and before log-in data are compared with
    /// them.
    void followDeviceClock();

    void quitGame();
    void platformQuit();
    void platformCollectUserInfo(std::string_view userId, std::string_view userName, std::string_view level);
    /// Opens the store's page of the game, or its download.
    void updateVersion();
    /// Opens a page in the device's browser.
    void goTurntoUrl(std::string_view url);
    void gotoFaceBookLike();
    /// Checks earlier purchases once the game is connected.
    void enableQueryHistoryPurchase();

    /// Tells the server which notices the player has received and tapped.
    void recordPushData();
    /// Handles the news of a payment that came while the game slept, as soon as the log-in data is there.
    void redoPushData(float);

    // Visits counted by the analytics service
    void sendURLRequest(std::string_view url);
    /// Sends a query to the analytics server, if there is one.
    void callZtApi(std::string_view query);
    void trackVisit();
    void trackUserLocale();

    // Nothing in the game calls these.
    const std::string& getLoadingLogString() const { return m_loadingLog; }
    void setLoadingLogString(std::string_view log) { m_loadingLog = log; }
    void removeTimeObserver(TimeStampType type, const engine::Object* target);
    size_t timeObserverCount() const { return m_timeObservers.size(); }

private:
    GameController();

    void onTime(float);
    void announceNewDay();
    /// How many milliseconds the device's clock has been set forward since the last time that this was asked.
    int64_t takeClockJump();
    void tickTimeStamp(TimeStampType type, int64_t remaining);
    void finishTimeStamp(TimeStampType type);
    void midnightUpdate();
    void waitTooLong(float) { removeWaitInterface(); }
    void checkPurchaseInfoList(float);

    void onConnectError();
    void doCmdConnectionLost();
    void reConnect();
    void doAppForegroundEvent();
    bool wasAwayTooLong() const;
    void refreshAfterPause();
    /// Leaves for the log-in scene.
    void changeAccount();

    /// Celebrates the lord's new level.
    void doUserLevelUp();
    void doFlyText(const std::string& text);

    CCSafeObject<WaitInterface> m_waitInterface;
    CCSafeObject<DownLoadInterface> m_downloadInterface;
    std::multimap<TimeStampType, TimeStampObserver> m_timeObservers;
    int64_t m_endOfDay = 0;              // of the last day that is known to have begun
    std::optional<int64_t> m_clockLead;  // how far the device's clock was ahead of its steady one, when last asked
    int m_requestCount = 0;              // numbers the requests in the log
    int m_connectRetries = 0;
    std::string m_loadingLog;
    int64_t m_loadingLogTime;  // of the last entry, in milliseconds
};

inline GameController& theGame() { return *GameController::getInstance(); }
