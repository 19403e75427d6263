/*
 * Runs what belongs to no single screen: overlays that block input, the loading log, quitting,
 * opening addresses, checks of purchases and requests to the analytics service. The constructor
 * starts a tick each second and subscribes to news, which is how several of the private methods
 * are reached. Work that must wait for a connection or for log-in data is tried every five seconds
 * by a timer that it stops itself. The first use makes the instance, and `purgeData` lets go of it
 * together with its overlays.
 */
#include "game/app/GameController.h"

#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/Clock.h"
#include "engine/system/HttpClient.h"
#include "game/app/DeviceCommands.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/Settings.h"
#include "game/base/WindowSize.h"
#include "game/channel/Analytics.h"
#include "game/channel/News.h"
#include "game/channel/PluginChannel.h"
#include "game/lord/News.h"
#include "game/lord/UserUpgradeView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/News.h"
#include "game/purchase/OrderChecks.h"
#include "game/purchase/PayController.h"
#include "game/push/PushBase.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/DownLoadInterface.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/world/HomeWatch.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// The holder is made once and never deleted, so the end of the program does not destroy the
// controller behind the back of other statics. Only `purgeData` empties it.
CCSafeObject<GameController>& shared() {
    static auto& controller = *new CCSafeObject<GameController>;
    return controller;
}

}  // namespace

GameController* GameController::getInstance() {
    if (!shared()) {
        CCSafeObject<GameController> created = new GameController;
        created->release();  // it must end with `purgeData`, not with the frame
        shared() = created;
    }
    return shared();
}

void GameController::purgeData() { shared() = nullptr; }

// The log's time starts here, so the first entry of `setLoadingLog` measures from the making of
// the controller.
GameController::GameController() : m_loadingLogTime(Clock::shared().wallTime()) {
    Scheduler::shared().schedule(this, &GameController::onTime, 1);
    observe(this, News::levelRose, &GameController::doUserLevelUp);
    observe(this, News::commandLostConnection, &GameController::doCmdConnectionLost);
    observe(this, News::silverGained, &GameController::doFlyText);
    observe(this, News::appReturned, &GameController::doAppForegroundEvent);
    observe(this, News::connectingFailed, &GameController::onConnectError);
    observe(this, News::accountChanged, &GameController::changeAccount);
    // Fresh state is the moment to look for orders that got lost, unless the order checks are
    // resting.
    observe(this, News::freshState, [] {
        if (!orderChecks().isResting()) payments().checkLostOrders();
    });
    observe(this, News::sceneEntered, [] { homeWatch().onNewScene(); });
    // The timer is started only if payments wait already; `redoPushData` ends it.
    if (!state().pendingPayPushes.empty()) Scheduler::shared().schedule(this, &GameController::redoPushData, 5);
}

// The overlays hang in the scene and could outlast the controller. The wait would then have no
// timer to end it, and the download's callback would make a new controller through `theGame()`.
GameController::~GameController() {
    removeWaitInterface();
    removeDownLoadInterface();
}

// Calls are not counted: a second one neither adds an overlay nor extends the time, and a single
// `removeWaitInterface` ends the wait for all who asked.
void GameController::showWaitInterface() {
    if (m_waitInterface) return;
    m_waitInterface = WaitInterface::showOverScreen();
    Scheduler::shared().scheduleOnce(this, &GameController::waitTooLong, WaitInterface::longestOverScreen);
}

// The timer must go too, or it would cut a later wait short: shown at 0 s, removed at 5 and shown
// again at 10, the second overlay would vanish at 20 s, after only 10.
void GameController::removeWaitInterface() {
    Scheduler::shared().unschedule(this, &GameController::waitTooLong);
    if (auto overlay = std::exchange(m_waitInterface, nullptr)) overlay->remove();
}

WaitInterface* GameController::showWaitInterface(Node* node, int opacity) { return WaitInterface::showOver(node, opacity); }

// While a download is shown, another call does nothing, and its `onEnd` is dropped.
void GameController::showDownLoadInterface(Callback* onEnd) {
    if (m_downloadInterface) return;
    m_downloadInterface = DownLoadInterface::show(Director::shared().getRunningScene(), windowMiddle(), windowSize(),
                                                  WaitInterface::usualOpacity);
    // Without an overlay there is nothing to end, so `onEnd` is not run either.
    if (!m_downloadInterface) return;
    // Without a target: the picture would keep the controller alive that keeps it.
    m_downloadInterface->setEndCallback(Callback::create(nullptr, [next = Ref<Callback>(onEnd)](Object*) {
        // Comes before `next`, which may want to show a download again: as long as the old overlay
        // is kept, `showDownLoadInterface` returns at once.
        theGame().removeDownLoadInterface();
        if (next) next->run();
    }));
}

void GameController::removeDownLoadInterface() {
    if (auto overlay = std::exchange(m_downloadInterface, nullptr)) overlay->remove();
}

// Each entry ends with the milliseconds since the one before: step "login" with detail "ok", 250
// ms later, adds "login:ok=250; ". The whole log so far is written out each time.
void GameController::setLoadingLog(std::string_view step, std::string_view detail) {
    int64_t now = Clock::shared().wallTime();
    m_loadingLog += fmt::format("{}:{}={}; ", step, detail, now - std::exchange(m_loadingLogTime, now));
    logInfo("loadingLog:{}", m_loadingLog);
}

void GameController::quitGame() {
    logInfo("game over");
    Analytics::getInstance()->setAccount();
    if (transport().isConnected()) transport().disconnect();
    CCDevice::finishGame();
    Director::shared().end();
}

void GameController::platformQuit() { PluginChannel::getInstance()->Exit(); }

void GameController::platformCollectUserInfo(std::string_view userId, std::string_view userName, std::string_view level) {
    CCDevice::doPlatformCollectUserInfo(userId, userName, level);
}

// `updateApk` serves only when `updateUrl` is empty; the flag that `goTurntoUrl` hands to Java is
// then false.
void GameController::updateVersion() { goTurntoUrl(state().updateUrl.empty() ? state().updateApk : state().updateUrl); }

/// Opens any address, by the same call to Java as a new version of the app.
void GameController::goTurntoUrl(std::string_view url) {
    logInfo("version-url:{}", url);
    CCDevice::updateVersion(url, !state().updateUrl.empty());
}

void GameController::gotoFaceBookLike() { goTurntoUrl(rowFor("social_links")->text("facebook")); }

// Asking again while the check still waits leaves the running timer as it is.
void GameController::enableQueryHistoryPurchase() {
    if (!Scheduler::shared().isScheduled(this, &GameController::checkPurchaseInfoList))
        Scheduler::shared().schedule(this, &GameController::checkPurchaseInfoList, 5);
}

// Tries again every five seconds until there is both a connection and a known player, then stops
// the timer first, so that one request leads to one check.
void GameController::checkPurchaseInfoList(float) {
    if (!transport().isConnected() || player().uid.empty()) return;
    Scheduler::shared().unschedule(this, &GameController::checkPurchaseInfoList);
    payments().checkPurchaseInfoList();
}

// The device's records are not cleared here but by `PushRecordCommand` when it succeeds; after a
// failure they are still there for the next call.
void GameController::recordPushData() {
    auto received = CCDevice::getPushRecordData(), tapped = CCDevice::getPushClickData();
    if (received.empty() && tapped.empty()) return;
    (new PushRecordCommand(received, tapped))->sendAndRelease();
}

// Goes on waiting only while payments are pending and the log-in data is not ready. If the list
// has been emptied meanwhile, the timer ends as well.
void GameController::redoPushData(float) {
    if (!state().pendingPayPushes.empty() && !state().isInitPushReady) return;  // nobody could handle it yet
    Scheduler::shared().unschedule(this, &GameController::redoPushData);
    if (PushBase::handlePaymentsOfPause()) transport().doubtState();  // the gold that they tell may have been spent since
}

// Nobody waits for the answer, and it is ignored, so a failed request is not repeated. The number
// in the log starts at 0 with each controller.
void GameController::sendURLRequest(std::string_view url) {
    logInfo("log{} {}", m_requestCount++, url);
    HttpClient::shared().send({.url = std::string(url), .method = "POST"}, nullptr, [](const HttpAnswer&) {});
}

void GameController::callZtApi(std::string_view query) {
    auto& address = Settings::shared().analyticsAddress;
    if (!address.empty()) sendURLRequest(fmt::format("{}?{}", address, query));
}

// Makes two requests: the visit itself, then the language and platform.
void GameController::trackVisit() {
    callZtApi(fmt::format("action=visit&update=ref,xafrom={};ZEM@{};{};{}", state().language, state().platform,
                          state().analyticID, state().version));
    trackUserLocale();
}

void GameController::trackUserLocale() {
    callZtApi(fmt::format("update0=language,{}&timestamp={}&update1=identifier,{}&update2=platform,{}", state().language,
                          gameTime(), deviceStore().text("account_zone"), state().platform));
}

// The wait overlay goes first, as it would block the screen over the celebration. During the
// tutorial the guide gets the view, instead of having it pushed among the popups at once.
void GameController::doUserLevelUp() {
    removeWaitInterface();
    auto* view = UserUpgradeView::create();
    if (GuideController::share()->isInTutorial()) GuideController::share()->addLevelUpPop(view);
    else popups().pushPop(view, true);
}

// The text is dropped if the scene has no popup level at the moment.
void GameController::doFlyText(const std::string& text) {
    auto* level = scenes().getLevelNode(SceneController::PopupLevel);
    if (level) CCCommonUtils::flyTextOnParent(text, level, windowMiddle(), {255, 0, 0});
}
