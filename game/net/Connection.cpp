#include "game/net/Connection.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/HttpClient.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/Settings.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/LoginCommand.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/News.h"
#include "game/net/RetryPause.h"
#include "game/net/SocketClient.h"
#include "game/push/LoginPushes.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// In seconds
constexpr float longestTry = 30;
constexpr float momentAfterHangingUp = 0.3f;  // by then the client has told of a line that was hung up, if it tells of it at all

}  // namespace

Connection::Connection() {
    observe(this, News::connected, &Connection::onConnection);
    observe(this, News::connectionLost, &Connection::onConnectionLost);
    observeEvent(this, "NConnectionLost", &Connection::onConnectionLost);  // the same, told as an event of the engine
    observe(this, News::kickedOut, &Connection::onReLogin);
    restoreAddress();
}

// The address

void Connection::restoreAddress() {
    auto& store = deviceStore();
    setIp(store.text("account_ip"));
    if (m_ip.empty()) {
        setIp(state().getServerIp());
        logInfo("Net>>get default server config: ip=[{}],zone=[{}],port=[{}]", m_ip, m_zone, m_port);
        return;
    }
    m_ip = getIpByType(false);
    remember("account_ip", m_ip);
    m_zone = store.text("account_zone");
    m_port = store.integer("account_port");
    logInfo("Net>>get saved server config: ip=[{}],zone=[{}],port=[{}]", m_ip, m_zone, m_port);
}

void Connection::rememberAddress() const {
    auto& store = deviceStore();
    if (store.text("account_zone") == m_zone) return;
    store.set("account_ip", m_ip);
    store.set("account_zone", m_zone);
    store.set("account_port", m_port);
    store.flush();
}

void Connection::moveTo(std::string_view ip, int port, std::string_view zone) {
    bool isElsewhere = ip != m_ip || port != m_port || zone != m_zone;
    setIp(ip);
    m_port = port;
    m_zone = zone;
    if (!isElsewhere) return;
    m_isChangingServer = true;
    disconnect();
}

void Connection::leave() {
    m_isLogout = m_isChangingServer = true;
    disconnect();
}

std::string Connection::getIpByType(bool alternate) const {
    auto& domain = alternate ? Settings::shared().alternateServerDomain : Settings::shared().serverDomain;
    if (domain.empty() || m_listedIp.find(".com") == std::string::npos) return m_listedIp;
    return m_listedIp.substr(0, m_listedIp.find('.')) + domain;
}

void Connection::changeAddress() {
    m_ip = getIpByType(m_connectionFailures++ % 6 >= 4);
    remember("account_ip", m_ip);
}

// The line

bool Connection::isConnected() const { return SocketClient::isConnected(); }

void Connection::connect() {
    if (isConnected()) return;
    m_isChangingServer = false;
    if (m_line >= Line::Standing) renewLine();  // the client has noticed a loss, and not said so yet
    if (m_line == Line::BeingMade || Scheduler::shared().isScheduled(this, &Connection::checkReConnection)) return;
    if (m_line == Line::HungUp) tryIn(momentAfterHangingUp);
    else makeLine();
}

void Connection::hurry() {
    forgetFailures();
    if (Scheduler::shared().isScheduled(this, &Connection::checkReConnection)) tryIn(momentAfterHangingUp);
}

void Connection::disconnect() {
    forgetFailures();
    Scheduler::shared().unschedule(this, &Connection::checkReConnection);
    hangUp();
}

void Connection::hangUp() {
    Scheduler::shared().unschedule(this, &Connection::checkSFSConnectTimeout);
    Scheduler::shared().unschedule(this, &Connection::forgetFailures);
    bool hadLine = m_line >= Line::Standing || isConnected();
    if (!hadLine && m_line != Line::BeingMade) return;
    m_line = Line::HungUp;
    SocketClient::disconnect();
    if (hadLine) onLineLost();
}

void Connection::useLine() {
    // A sick server may drop each player as soon as he is in. But a bad line may do so, too, and must not keep him out for long.
    constexpr float moment = 10;
    constexpr int mostRemembered = 3;
    if (m_line != Line::Standing) return;
    m_line = Line::InUse;
    m_failures = std::min(m_failures, mostRemembered);
    Scheduler::shared().scheduleOnce(this, &Connection::forgetFailures, moment);
}

void Connection::makeLine() {
    logInfo("Net>>connect");
    m_line = Line::BeingMade;
    watchOutage();
    Scheduler::shared().scheduleOnce(this, &Connection::checkSFSConnectTimeout, longestTry);
    SocketClient::connect(m_ip, m_port > 0 ? m_port : usualPort, m_zone);
}

void Connection::checkSFSConnectTimeout(float) {
    if (isConnected()) return;
    logWarning("Net>>no connection to {} in time", m_ip);
    renewLine(longestTry);
    post(News::connectingFailed);
}

void Connection::onConnection() {
    if (!isConnected()) return;  // the line has been hung up since
    Scheduler::shared().unschedule(this, &Connection::checkSFSConnectTimeout);
    Scheduler::shared().unschedule(this, &Connection::checkReConnection);
    m_line = Line::Standing;
    m_isChangingServer = false;
    m_connectionFailures = 0;
    rememberAddress();
    closeQuestion();
    if (!onLineMade() && !m_isLogout) logIn();
}

void Connection::onConnectionLost() {
    if (isConnected()) return;  // an earlier line is meant
    if (m_line == Line::HungUp) m_line = Line::None;
    else if (m_line != Line::None) renewLine();
}

/// Makes the line anew after a pause. The last one is hung up first, whatever the client still holds of it: there are never two.
void Connection::renewLine(float secondsTried) {
    if (m_line == Line::BeingMade) changeAddress();
    hangUp();
    if (!isSought()) return;
    float chance = float(state().getRand(0, 1000)) / 1000;
    tryIn(std::max(retryPause(++m_failures, chance) - secondsTried, 1.f));
    watchOutage();
    if (isInScene(SceneController::Loading)) checkNetWork();
}

bool Connection::isSought() const { return !m_isLogout && !m_isChangingServer; }

void Connection::tryIn(float seconds) { Scheduler::shared().scheduleOnce(this, &Connection::checkReConnection, seconds); }

/// Makes the line as soon as there is a network: to look for one costs no server anything. That there is none counts as a failure
/// once, so that the player hears of it.
void Connection::checkReConnection(float) {
    bool isAway = state().isPause && !ChatServiceVantor::isOverGame;
    if (isConnected()) return;
    if (!isAway && SocketClient::isNetWorkOK()) makeLine();
    else if (!isAway && m_failures == 0) renewLine();
    else tryIn(1);
}

// The log-in

void Connection::logIn() {
    state().isManualLogin = false;
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->setFailCallback(Callback::create(this, &Connection::onLoginFailed));
    login->sendAndRelease();
}

/// Ends the log-ins after a refusal. After any other failure the next line begins with one, too.
void Connection::onLoginFailed(NetResult* result) {
    logInfo("relogin error code: {}", result->getErrorCode());
    if (result->getErrorCode() == NetResult::LoginRefused) m_isLogout = true;
}

void Connection::onReLogin() { PushUserOff::handleResponse(Dictionary::create()); }

// What the player hears

void Connection::watchOutage() {
    constexpr float patience = 20;
    if (!Scheduler::shared().isScheduled(this, &Connection::tellOfOutage))
        Scheduler::shared().schedule(this, &Connection::tellOfOutage, patience);
}

/// Runs again and again, until the server is back.
void Connection::tellOfOutage(float) {
    if (isInUse() || !isSought()) Scheduler::shared().unschedule(this, &Connection::tellOfOutage);
    else if (!state().isPause) checkNetWork();
}

bool Connection::checkNetWork(std::string_view commandName) {
    sendLog(commandName.empty() ? lastWaiting() : commandName);
    if (SocketClient::isNetWorkOK()) {
        tellThatServerIsSought();
        return true;
    }
    if (!isAsking()) offerRetry(Text::noLongerConnected, Text::quitGame, &Connection::funQuitGame);
    return false;
}

/// Tells the player that the server is sought, except in the loading scene, which has questions of its own.
void Connection::tellThatServerIsSought() {
    if (!isInScene(SceneController::Loading)) CCCommonUtils::flyWarning(textFor(Text::serverIsSought));
}

void Connection::offerRetry(std::string_view question, std::string_view otherAnswer, void (Connection::*onOther)()) {
    auto* dialog = YesNoDialog::show(textFor(question), Callback::create(this, &Connection::doReconnection), 0,
                                     Callback::create(this, onOther));
    if (!dialog) return;
    dialog->showCancelButton();
    dialog->setCloseCallback(dialog->getYesCallback());
    dialog->setYesButtonTitle(textFor(Text::tryAgain));
    dialog->setNoButtonTitle(textFor(otherAnswer));
    m_question = dialog;
}

/// One question at a time. The loading scene has others of the same kind.
bool Connection::isAsking() const {
    if (isInScene(SceneController::Loading) && dynamic_cast<YesNoDialog*>(popups().getCurrentPopupView())) return true;
    return m_question && popups().getPopupView(m_question->getViewID()) == m_question;
}

void Connection::closeQuestion() {
    if (auto* question = std::exchange(m_question, {}).get()) leaveView(question);
}

void Connection::sendLog(std::string_view command) const {
    static const std::string watchedZones[] = {"ZEM1", "ZEM100", "ZEM200", "ZEM300", "ZEM400"};
    auto& server = Settings::shared().crashLogServer;
    bool isWatched = std::ranges::count(watchedZones, deviceStore().text("account_zone"));
    if (!isWatched || command.empty() || server.empty()) return;
    auto url = fmt::format("http://{}:8082/client/crash?cmd={}&type=1", server, escapeForUrl(command));
    HttpClient::shared().send({.url = url, .method = "POST", .connectMilliseconds = 1000}, nullptr, [](const HttpAnswer&) {});
}

void Connection::doReconnection() {
    connect();
    hurry();
    Scheduler::shared().unschedule(this, &Connection::tellOfOutage);
    watchOutage();
}

void Connection::funQuitGame() { theGame().quitGame(); }
