#include "game/net/Connection.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Scheduler.h"
#include "engine/system/HttpClient.h"
#include "engine/system/KeyValueStore.h"
#include "game/app/GameController.h"
#include "game/app/SceneController.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/login/LoginCommand.h"
#include "game/login/LogoutCommand.h"
#include "game/models/GlobalData.h"
#include "game/net/NetResult.h"
#include "game/net/SocketClient.h"
#include "game/push/LoginPushes.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

static constexpr int usualPort = 9933;

Connection::Connection() {
    auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
    center->addObserver(this, &Connection::onConnection, "NConnected");
    center->addObserver(this, &Connection::onConnectionLost, "NConnectionLost");
    center->addObserver(this, &Connection::onReLogin, "LoginKick");
    EventDispatcher::shared().addEventListener("NConnectionLost", this, [this](Object*) { onConnectionLost(nullptr); });
    restoreAddress();
}

// The address

void Connection::restoreAddress() {
    auto& store = KeyValueStore::shared();
    m_ip = getIpByType(false);
    if (m_ip.empty()) {
        m_ip = GlobalData::shared()->getServerIp();
        logInfo("Net>>get default server config: ip=[{}],zone=[{}],port=[{}]", m_ip, m_zone, m_port);
        return;
    }
    store.set("account_ip", m_ip);
    store.flush();
    m_zone = store.text("account_zone");
    m_port = store.integer("account_port");
    logInfo("Net>>get saved server config: ip=[{}],zone=[{}],port=[{}]", m_ip, m_zone, m_port);
}

void Connection::rememberAddress() const {
    auto& store = KeyValueStore::shared();
    if (store.text("account_zone") == m_zone) return;
    store.set("account_ip", m_ip);
    store.set("account_zone", m_zone);
    store.set("account_port", m_port);
    store.flush();
}

void Connection::moveTo(std::string_view ip, int port, std::string_view zone) {
    bool isElsewhere = ip != m_ip || port != m_port || zone != m_zone;
    m_ip = ip;
    m_port = port;
    m_zone = zone;
    if (!isElsewhere || !isConnected()) return;
    m_isChangingServer = true;
    disconnect();
}

std::string Connection::getIpByType(bool alternate) const {
    auto ip = KeyValueStore::shared().text("account_ip");
    auto& domain = alternate ? Settings::shared().alternateServerDomain : Settings::shared().serverDomain;
    if (ip.find(".com") == std::string::npos || domain.empty()) return ip;
    return ip.substr(0, ip.find('.')) + domain;
}

void Connection::changeAddress() {
    m_port = usualPort;
    m_ip = getIpByType(m_connectionFailures++ % 6 >= 4);
    auto& store = KeyValueStore::shared();
    store.set("account_port", m_port);
    store.set("account_ip", m_ip);
    store.flush();
}

// The line

bool Connection::isConnected() const { return SocketClient::isConnected(); }

void Connection::disconnect() { SocketClient::disconnect(); }

void Connection::connect() {
    logInfo("Net>>connect");
    if (!isConnected()) doConnect();
}

void Connection::doConnect() {
    m_isReconnecting = false;
    Scheduler::shared().schedule(this, &Connection::checkSFSConnectTimeout, 0, 0, 30);
    SocketClient::connect(m_ip, m_port, m_zone);
}

void Connection::checkSFSConnectTimeout(float) {
    if (isConnected()) return;
    logWarning("Net>>no connection to {} in time", m_ip);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("sfs_connect_error");
}

void Connection::onConnection(Object*) {
    m_isChangingServer = false;
    m_connectionFailures = 0;
    rememberAddress();
    if (!onLineMade() && !m_isLogout) logIn();
}

void Connection::onConnectionLost(Object*) {
    if (m_isChangingServer || m_isGetServerList) return;
    onLineLost();
    if (m_isReconnecting || m_reconnectFailures != 0 || !isMissed()) return;
    m_isReconnecting = true;
    if (SceneController::getInstance()->currentSceneId != SceneController::Loading) {
        Scheduler::shared().schedule(this, &Connection::checkReConnection, 5);
    } else if (!dynamic_cast<YesNoDialog*>(PopupViewController::getInstance()->getCurrentPopupView())) {
        changeAddress();
        checkNetWork();
    }
}

bool Connection::isMissed() const {
    return !isConnected() && !GlobalData::shared()->isPause && !GuideController::share()->isInTutorial();
}

void Connection::checkReConnection(float) {
    if (m_isLogout || isConnected()) return stopReconnecting();
    if (SocketClient::isNetWorkOK()) doConnect();
    if (isConnected()) return stopReconnecting();
    if (m_reconnectFailures > 2) {
        m_reconnectFailures = 0;
        if (isMissed()) {
            stopReconnecting();
            checkNetWork();
            return;
        }
    }
    ++m_reconnectFailures;
}

void Connection::stopReconnecting() {
    m_reconnectFailures = 0;
    Scheduler::shared().unschedule(this, &Connection::checkReConnection);
}

// The log-in

void Connection::logIn() {
    GlobalData::shared()->isManualLogin = false;
    auto* login = new LoginCommand;
    login->setDefaultUserName();
    login->setFailCallback(Callback::create(this, &Connection::onLoginFailed));
    login->sendAndRelease();
}

void Connection::onLoginFailed(NetResult* result) {
    logInfo("relogin error code: {}", result->getErrorCode());
    if (result->getErrorCode() == NetResult::LoginRefused) {
        m_isLogout = true;
        LogoutCommand::leadToGate();
    } else if (!m_isReconnecting && isMissed()) {
        m_isReconnecting = true;
        checkNetWork("login 2");
    }
}

void Connection::onReLogin(Object*) { PushUserOff::handleResponse(Dictionary::create()); }

// What the player hears

bool Connection::checkNetWork(std::string_view commandName) {
    sendLog(commandName.empty() ? lastWaiting() : commandName);
    if (SocketClient::isNetWorkOK()) return true;
    auto* dialog = YesNoDialog::show(textFor("E100087"), Callback::create(this, &Connection::doReconnection), 0,
                                     Callback::create(this, &Connection::funQuitGame));
    if (!dialog) return false;
    dialog->showCancelButton();
    dialog->setCloseCallback(dialog->getYesCallback());  // nothing else would try again
    dialog->setYesButtonTitle(textFor("105248"));
    dialog->setNoButtonTitle(textFor("E100089"));
    return false;
}

void Connection::sendLog(std::string_view command) const {
    static const std::string watchedZones[] = {"ZEM1", "ZEM100", "ZEM200", "ZEM300", "ZEM400"};
    auto& server = Settings::shared().crashLogServer;
    bool isWatched = std::ranges::count(watchedZones, KeyValueStore::shared().text("account_zone"));
    if (!isWatched || command.empty() || server.empty()) return;
    auto url = fmt::format("http://{}:8082/client/crash?cmd={}&type={}", server, escapeForUrl(command), 1);
    HttpClient::shared().send({.url = url, .method = "POST", .connectMilliseconds = 1000}, nullptr, [](const HttpAnswer&) {});
}

void Connection::doReconnection() {
    m_isReconnecting = false;
    logIn();
}

void Connection::funQuitGame() { GameController::getInstance()->quitGame(); }
