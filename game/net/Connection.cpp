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
#include "game/net/SocketClient.h"
#include "game/push/LoginPushes.h"
#include "game/texts/Network.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

Connection::Connection() {
    observe(this, "NConnected", &Connection::onConnection);
    observe(this, "NConnectionLost", &Connection::onConnectionLost);
    observeEvent(this, "NConnectionLost", &Connection::onConnectionLost);
    observe(this, "LoginKick", &Connection::onReLogin);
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

void Connection::disconnect() {
    m_isConnecting = false;
    Scheduler::shared().unschedule(this, &Connection::checkSFSConnectTimeout);
    bool hadLine = m_hasLine || isConnected();  // the client may have noticed a loss, and not said so
    m_hasHungUp = m_hasLine;
    SocketClient::disconnect();
    if (hadLine && !m_isChangingServer) onLineLost();
}

void Connection::renewLine() {
    disconnect();
    repairLine();
}

void Connection::connect() {
    if (isConnected() || std::exchange(m_isConnecting, true)) return;
    logInfo("Net>>connect");
    waitForLine(30);
    SocketClient::connect(m_ip, m_port > 0 ? m_port : usualPort, m_zone);
}

void Connection::waitForLine(float seconds) {
    Scheduler::shared().scheduleOnce(this, &Connection::checkSFSConnectTimeout, seconds);
}

void Connection::checkSFSConnectTimeout(float) {
    m_isConnecting = false;
    if (isConnected()) return;
    logWarning("Net>>no connection to {} in time", m_ip);
    if (isMissed() && !isReconnecting()) tellThatServerIsSought();
    post("sfs_connect_error");
}

void Connection::onConnection() {
    Scheduler::shared().unschedule(this, &Connection::checkSFSConnectTimeout);
    m_hasLine = true;
    m_hasHungUp = m_isConnecting = m_isChangingServer = false;
    m_connectionFailures = 0;
    rememberAddress();
    closeQuestion();
    if (!onLineMade() && !m_isLogout) logIn();
}

void Connection::onConnectionLost() {
    bool isOfEarlierLine = std::exchange(m_hasLine, isConnected());
    bool isAmbiguous = std::exchange(m_hasHungUp, false) && m_isConnecting;
    if (!isOfEarlierLine) m_isConnecting = false;  // it could not be made
    else if (isAmbiguous) waitForLine(10);         // nor could it, if the client says nothing of the one that was hung up
    if (m_isChangingServer) return;
    onLineLost();
    repairLine();
}

void Connection::repairLine() {
    bool isNeededByChat = ChatServiceVantor::isOverGame && !isConnected();
    if (m_isGetServerList || isReconnecting() || !(isMissed() || isNeededByChat)) return;
    keepConnecting();
    if (isInScene(SceneController::Loading)) checkNetWork();
}

void Connection::keepConnecting() {
    if (!isReconnecting()) Scheduler::shared().schedule(this, &Connection::checkReConnection, 5);
}

bool Connection::isReconnecting() const { return Scheduler::shared().isScheduled(this, &Connection::checkReConnection); }

bool Connection::isMissed() const { return !isConnected() && !state().isPause; }

void Connection::checkReConnection(float) {
    constexpr int triesBeforeTelling = 3;
    if (m_isLogout || isConnected()) return stopReconnecting();
    m_hasLine = false;  // by now the client has said of the last one whatever it says
    if (SocketClient::isNetWorkOK() && !m_isConnecting) {
        if (isInScene(SceneController::Loading)) changeAddress();
        connect();
    }
    if (isConnected()) return stopReconnecting();
    if (++m_reconnectFailures <= triesBeforeTelling) return;
    m_reconnectFailures = 0;
    if (isMissed()) checkNetWork();
}

void Connection::stopReconnecting() {
    m_reconnectFailures = 0;
    Scheduler::shared().unschedule(this, &Connection::checkReConnection);
}

// The log-in

void Connection::logIn() {
    state().isManualLogin = false;
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->setFailCallback(Callback::create(this, &Connection::onLoginFailed));
    login->sendAndRelease();
}

void Connection::onLoginFailed(NetResult* result) {
    logInfo("relogin error code: {}", result->getErrorCode());
    if (result->getErrorCode() == NetResult::LoginRefused) {
        m_isLogout = true;
    } else if (!isReconnecting() && isMissed()) {
        keepConnecting();
        checkNetWork("login 2");
    } else {
        tellThatServerIsSought();
    }
}

void Connection::onReLogin() { PushUserOff::handleResponse(Dictionary::create()); }

// What the player hears

bool Connection::checkNetWork(std::string_view commandName) {
    sendLog(commandName.empty() ? lastWaiting() : commandName);
    if (SocketClient::isNetWorkOK()) {
        tellThatServerIsSought();
        return true;
    }
    if (!isAsking()) offerRetry(Text::noLongerConnected, Text::quitGame, &Connection::funQuitGame);
    return false;
}

/// The loading scene has questions of its own.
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
    auto url = fmt::format("http://{}:8082/client/crash?cmd={}&type={}", server, escapeForUrl(command), 1);
    HttpClient::shared().send({.url = url, .method = "POST", .connectMilliseconds = 1000}, nullptr, [](const HttpAnswer&) {});
}

void Connection::doReconnection() {
    if (!isConnected()) logIn();
}

void Connection::funQuitGame() { theGame().quitGame(); }
