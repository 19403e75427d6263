#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <string_view>
#include <vector>

class CommandBase;
class NetResult;
namespace engine {
struct HttpAnswer;
}

/// Carries commands to the game server through the app's Java socket client, and brings each reply to the command it answers.
///
/// A command waits here for a connection, then for the log-in data; once sent, it is kept until its reply comes, its time is up
/// or the connection is lost. Lost connections are made anew, and the player is logged in again. Failures reach their senders
/// through the task queue, one a frame.
///
/// No answer is no refusal: the server may have acted. After a time-out or a lost connection the log-in data are fetched again.
class NetController : public engine::Object {
public:
    static NetController* shared();
    static void purgeShared();
    NetController();

    void send(CommandBase* command);
    /// Offers a reply to the commands under way, the oldest first; what none of them claims is news from the server.
    void handleRecieve(engine::Dictionary* reply);
    /// Whether commands wait to be sent: a good moment to leave out what is not needed.
    bool isProcessing() const { return m_isSending || !m_pending.empty(); }

    /// The game state may differ from the server's: it is fetched again as soon as no command is under way.
    void doubtState();
    /// The log-in data have come to a running game, as reply or as push. They count only if they were asked for.
    void takeFreshState(engine::Dictionary* data);
    /// The commands that wait to be sent or answered.
    int countUnderWay() const { return int(m_pending.size() + m_sent.size()); }
    /// Connected, with nothing under way and nothing in doubt.
    bool isAtRest() const;

    /// No outcome of any command reaches the target any more.
    void cancelForTarget(const engine::Object* target);
    /// Fails all commands that wait to be sent.
    void clearRequestQueue();
    /// Forgets all commands, without a word to their senders.
    void clearAllRequest();

    bool isConnected() const;
    void connect();
    void disconnect();
    /// After a failure: takes the address to try next. Two tries in six go to the servers' alternate domain.
    void changeAddress();

    const std::string& getIp() const { return m_ip; }
    void setIp(std::string_view ip) { m_ip = ip; }
    int getPort() const { return m_port; }
    void setPort(int port) { m_port = port; }
    const std::string& getZone() const { return m_zone; }
    void setZone(std::string_view zone) { m_zone = zone; }

    /// The game leaves its server for another one: no lost connection needs repair until the next one stands.
    void setIsChangingServer(bool changing) { m_isChangingServer = changing; }
    bool getIsChangingServer() const { return m_isChangingServer; }
    /// Until the first log-in nothing reconnects by itself.
    void setIsGetServerList(bool getting) { m_isGetServerList = getting; }
    bool getIsGetServerList() const { return m_isGetServerList; }
    /// While the player is logged out, only the log-in is sent.
    void setIsLogout(bool loggedOut) { m_isLogout = loggedOut; }
    bool getIsLogout() const { return m_isLogout; }

    /// Asks the status service why the game server is out of reach, and tells the player.
    void getServerStatus();
    void getServerStatusBack(const engine::HttpAnswer& answer);
    /// Tells the player when the device has no network, and the crash log in any case. Says whether there is a network.
    bool checkNetWork(std::string_view commandName = {});

private:
    using Commands = std::vector<CCSafeObject<CommandBase>>;  // the oldest first

    void restoreAddress();
    /// The stored server under one of the two domains.
    std::string getIpByType(bool alternate) const;

    void dispatch(CommandBase* command);
    void wait(CommandBase* command);
    static void sendLater(CommandBase* command);
    static void failLater(CommandBase* command);
    bool checkIsAlreadyInQueue(const CommandBase& command) const;
    void checkSendTimeout(float);
    void onLoginFinish(engine::Object*);
    void sendWaiting();
    void onSendPendRequest(float);
    void catchUpLater();
    void catchUp();
    bool isLate(engine::Dictionary* data);

    void doConnect();
    void checkSFSConnectTimeout(float);
    void onConnection(engine::Object*);
    void onConnectionLost(engine::Object*);
    void checkReConnection(float);
    void stopReconnecting();
    /// Whether somebody is there who wants the connection back at once.
    bool isMissed() const;
    void onReLogin(engine::Object*);

    void logIn();
    void onLoginFailed(NetResult* result);
    void sendLog(std::string_view command) const;
    void doReconnection();
    void funQuitGame();
    void funFeedBack();

    Commands m_pending;
    Commands m_sent;
    bool m_isSending = false;
    bool m_isInDoubt = false;
    int m_lateStates = 0;  // in a row

    std::string m_ip;
    int m_port = 9933;
    std::string m_zone = "0";
    int m_connectionFailures = 0;  // since the last connection

    bool m_isChangingServer = false;
    bool m_isGetServerList = true;
    bool m_isLogout = false;
    bool m_isReconnecting = false;  // or the player has been asked what to do
    int m_reconnectFailures = 0;    // in a row, by the timer
};
