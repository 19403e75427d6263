#include "game/app/GameController.h"

#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/SceneController.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Settings.h"
#include "game/base/WindowSize.h"
#include "game/battle/BattleManager.h"
#include "game/channel/Analytics.h"
#include "game/channel/PluginChannel.h"
#include "game/commands/DeviceCommands.h"
#include "game/login/InitCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/purchase/PayController.h"
#include "game/push/PushBase.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/Network.h"
#include "game/texts/Scenes.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/DownLoadInterface.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/world/WorldController.h"

#include <ctime>
#include <fmt/format.h>

using namespace engine;

namespace {

constexpr int64_t longestPause = 600;  // in seconds; after a longer one the player is logged in anew

CCSafeObject<GameController>& shared() {
    static auto& controller = *new CCSafeObject<GameController>;
    return controller;
}

bool isBattleShown() { return currentScene() == SceneController::Battle || BattleManager::shared()->isBattleRunning; }

int64_t endOfDay(int64_t now) {
    std::time_t moment = now;
    std::tm time{};
    localtime_r(&moment, &time);
    time.tm_hour = 23;
    time.tm_min = time.tm_sec = 59;
    return std::mktime(&time);
}

}  // namespace

GmController* GmController::getInstance() {
    static GmController controller;
    return &controller;
}

GameController* GameController::getInstance() {
    if (!shared()) {
        CCSafeObject<GameController> created = new GameController;
        created->release();
        shared() = created;
    }
    return shared();
}

void GameController::purgeData() { shared() = nullptr; }

GameController::GameController() : m_loadingLogTime(Clock::shared().wallTime()) {
    Scheduler::shared().schedule(this, &GameController::onTime, 1);
    auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
    center->addObserver(this, &GameController::doUserLevelUp, "PlayerLevelup");
    center->addObserver(this, &GameController::doCmdConnectionLost, "msg_command_connection_lost");
    center->addObserver(this, &GameController::doFlyText, "msg_fly_text");
    center->addObserver(this, &GameController::doAppForegroundEvent, "applicationWillEnterForeground");
    center->addObserver(this, &GameController::onConnectError, "sfs_connect_error");
    center->addObserver(this, &GameController::changeAccount, "xiaomiChangeAccount");
    if (!state().pendingPayPushes.empty()) Scheduler::shared().schedule(this, &GameController::redoPushData, 5);
}

GameController::~GameController() {
    removeWaitInterface();
    removeDownLoadInterface();
}

void GameController::showWaitInterface() {
    if (m_waitInterface) return;
    m_waitInterface = WaitInterface::showOverScreen();
    Scheduler::shared().scheduleOnce(this, &GameController::waitTooLong, WaitInterface::longestOverScreen);
}

void GameController::removeWaitInterface() {
    Scheduler::shared().unschedule(this, &GameController::waitTooLong);
    if (auto overlay = std::exchange(m_waitInterface, nullptr)) overlay->remove();
}

WaitInterface* GameController::showWaitInterface(Node* node, int opacity) { return WaitInterface::showOver(node, opacity); }

void GameController::showDownLoadInterface() {
    if (m_downloadInterface) return;
    auto size = windowSize();
    m_downloadInterface = DownLoadInterface::show(Director::shared().getRunningScene(), {size.width / 2, size.height / 2}, size,
                                                  WaitInterface::usualOpacity);
}

void GameController::removeDownLoadInterface() {
    if (auto overlay = std::exchange(m_downloadInterface, nullptr)) overlay->remove();
}

void GameController::setLoadingLog(std::string_view step, std::string_view detail) {
    int64_t now = Clock::shared().wallTime();
    m_loadingLog += fmt::format("{}:{}={}; ", step, detail, now - std::exchange(m_loadingLogTime, now));
    logInfo("loadingLog:{}", m_loadingLog);
}

void GameController::addTimeObserver(TimeStampType type, Object* target, std::function<void(int64_t)> tick,
                                     std::function<void()> finish) {
    if (!timeObserverExisted(type, target))
        m_timeObservers.emplace(type, TimeStampObserver{target, std::move(tick), std::move(finish)});
}

bool GameController::timeObserverExisted(TimeStampType type, const Object* target) const {
    auto [first, last] = m_timeObservers.equal_range(type);
    return std::any_of(first, last, [=](auto& entry) { return entry.second.target == target; });
}

void GameController::removeTimeObserver(TimeStampType type, const Object* target) {
    std::erase_if(m_timeObservers, [=](auto& entry) { return entry.first == type && entry.second.target == target; });
}

void GameController::onTime(float) {
    announceNewDay();
    int64_t now = state().getWorldTime();
    for (auto [key, stamp] : std::map(state().timeStamps)) {
        if (stamp.finishTime > 0 && stamp.finishTime >= now) {
            tickTimeStamp(stamp.type, stamp.finishTime - now);
        } else {
            state().timeStamps.erase(key);
            if (stamp.finishTime > 0) finishTimeStamp(stamp.type);
        }
    }
}

void GameController::announceNewDay() {
    if (!state().isInitFinish) return;
    int64_t end = std::exchange(m_endOfDay, state().getTomorrowTime());
    if (end <= 0 || end > state().getTimeStamp()) return;
    for (auto& [id, card] : state().monthCardList) card->resetCard();
    state().imposeCount = state().sacrificeInfo.prayCount = 0;  // the server does not tell
    post("msg_day_change");
}

void GameController::tickTimeStamp(TimeStampType type, int64_t remaining) {
    for (auto& [observed, observer] : std::multimap(m_timeObservers)) {
        auto kept = observer.target.keep();
        if (observed == type && kept && observer.tick) observer.tick(remaining);
    }
}

void GameController::finishTimeStamp(TimeStampType type) {
    std::vector<TimeStampObserver> finished;
    std::erase_if(m_timeObservers, [&](auto& entry) {
        if (entry.first != type || !entry.second.finish) return false;
        finished.push_back(entry.second);
        return true;
    });
    for (auto& observer : finished)
        if (auto kept = observer.target.keep()) observer.finish();
}

void GameController::addMidnightObserver(float) {
    state().timeStamps[int(TimeStampType::Midnight)] = {TimeStampType::Midnight, endOfDay(state().getWorldTime())};
    addTimeObserver(TimeStampType::Midnight, this, nullptr, [this] { midnightUpdate(); });
}

void GameController::midnightUpdate() {
    state().lordInfo.singleRndGenFreeNum = state().generalConfig.flushHeroK3;
    state().lordInfo.feedCount = 0;
    Scheduler::shared().scheduleOnce(this, &GameController::addMidnightObserver, 3);
}

void GameController::quitGame() {
    logInfo("game over");
    Analytics::getInstance()->setAccount();
    if (transport().isConnected()) transport().disconnect();
    CCDevice::finishGame();
    Director::shared().end();
}

void GameController::platformQuit() { PluginChannel::getInstance()->Exit(); }

void GameController::platformCollectUserInfo(std::string_view userId, std::string_view userName, std::string_view server) {
    CCDevice::doPlatformCollectUserInfo(userId, userName, server);
}

void GameController::updateVersion() { goTurntoUrl(state().updateUrl.empty() ? state().updateApk : state().updateUrl); }

void GameController::goTurntoUrl(std::string_view url) {
    logInfo("version-url:{}", url);
    CCDevice::updateVersion(url, !state().updateUrl.empty());
}

void GameController::gotoFaceBookLike() { goTurntoUrl(itemFor("social_links")->text("facebook")); }

void GameController::enableQueryHistoryPurchase() {
    if (!Scheduler::shared().isScheduled(this, &GameController::checkPurchaseInfoList))
        Scheduler::shared().schedule(this, &GameController::checkPurchaseInfoList, 5);
}

void GameController::checkPurchaseInfoList(float) {
    if (!transport().isConnected()) return;
    Scheduler::shared().unschedule(this, &GameController::checkPurchaseInfoList);
    payments().checkPurchaseInfoList();
}

void GameController::recordPushData() {
    auto received = CCDevice::getPushRecordData(), tapped = CCDevice::getPushClickData();
    if (received.empty() && tapped.empty()) return;
    (new PushRecordCommand(received, tapped))->sendAndRelease();
}

void GameController::redoPushData(float) {
    if (!state().pendingPayPushes.empty() && !state().isInitPushReady) return;  // nobody could handle it yet
    Scheduler::shared().unschedule(this, &GameController::redoPushData);
    for (auto& push : std::exchange(state().pendingPayPushes, {})) PushBase::handleResponse(push);
}

void GameController::sendURLRequest(std::string_view url) {
    logInfo("log{} {}", m_requestCount++, url);
    HttpClient::shared().send({.url = std::string(url), .method = "POST"}, nullptr, [](const HttpAnswer&) {});
}

void GameController::callZtApi(std::string_view query) {
    auto& address = Settings::shared().analyticsAddress;
    if (!address.empty()) sendURLRequest(fmt::format("{}?{}", address, query));
}

void GameController::trackVisit() {
    callZtApi(fmt::format("action=visit&update=ref,xafrom={};ZEM@{};{};{}", state().language, state().platform,
                          state().analyticID, state().version));
    trackUserLocale();
}

void GameController::trackUserLocale() {
    callZtApi(fmt::format("update0=language,{}&timestamp={}&update1=identifier,{}&update2=platform,{}", state().language,
                          state().getWorldTime(), deviceStore().text("account_zone"), state().platform));
}

void GameController::onConnectError(Object*) {
    logWarning("there is no connection; another address is next");
    transport().disconnect();
    transport().changeAddress();
    if (m_connectRetries == 1) post("msg_show_loadings_fqa");
    Scheduler::shared().scheduleOnce(this, &GameController::delayConnect, 0.2f);
}

void GameController::delayConnect(float) {
    ++m_connectRetries;
    reConnect();
}

void GameController::reConnect() { transport().connect(); }

void GameController::doCmdConnectionLost(Object*) {
    YesNoDialog::showVariableTitle(textFor(Text::connectionWasLost), Callback::create(this, &GameController::reConnect),
                                   textFor(Text::tryAgain), true);
}

void GameController::doAppForegroundEvent(Object*) {
    logInfo("GameController::doAppForegroundEvent after {} seconds",
            state().pauseTime ? state().getWorldTime() - state().pauseTime : 0);
    if (wasAwayTooLong()) logInAnew();
    else if (!player().uid.empty() && !state().isPaying) refreshAfterPause();

    if (GlobalData::isGoogle()) payments().initGoogle();
    state().isLeavingForExternal = false;
    state().isPaying = false;
    state().pauseTime = 0;
    if (!state().pendingPayPushes.empty()) Scheduler::shared().schedule(this, &GameController::redoPushData, 5);
}

bool GameController::wasAwayTooLong() const {
    return !state().isLeavingForExternal && !state().isPaying && currentScene() != SceneController::Loading &&
           state().pauseTime != 0 && state().getWorldTime() > state().pauseTime + longestPause;
}

void GameController::logInAnew() {
    if (transport().isConnected()) (new LogoutCommand)->sendAndRelease();
    else LogoutCommand::logOutHere();
}

void GameController::refreshAfterPause() {
    transport().clearRequestQueue();
    recordPushData();
    world().doWhenBackToGame();
    (new InitCommand)->sendAndRelease();
}

void GameController::changeAccount(Object*) {
    logInfo("GameController::changeAccount");
    if (currentScene() == SceneController::Loading && !state().isInitRunning && !state().isInitFinish) {
        transport().disconnect();
        scenes().gotoLoading(true);
        return;
    }
    transport().clearAllRequest();
    LogoutCommand::logOutHere();
}

void GameController::doUserLevelUp(Object*) {
    CCSafeNotificationCenter::sharedNotificationCenter()->addObserver(this, &GameController::delayLevelUp, "scene_changed");
    delayLevelUp(nullptr);
}

void GameController::delayLevelUp(Object*) {
    if (isBattleShown()) return;
    CCSafeNotificationCenter::sharedNotificationCenter()->removeObserver(this, "scene_changed");
    removeWaitInterface();
    auto* view = UserUpgradeView::create();
    if (GuideController::share()->isInTutorial()) GuideController::share()->addLevelUpPop(view);
    else if (popups().getCurrViewCount() > 0) popups().pushPop(view);
    else popups().addPopupView(view);
}

void GameController::doFlyText(Object* text) {
    auto* value = dynamic_cast<Value*>(text);
    auto* level = scenes().getLevelNode(SceneController::PopupLevel);
    auto [width, height] = windowSize();
    if (value && level) CCCommonUtils::flyTextOnParent(value->text(), level, {width / 2, height / 2}, {255, 0, 0});
}
