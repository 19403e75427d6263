#pragma once

#include "engine/base/Object.h"
#include "engine/base/Weak.h"

#include <string>
#include <string_view>

class NetResult;
class YesNoDialog;
namespace engine {
struct HttpAnswer;
}

/// The line to the game server: where it leads, how it is made anew when it breaks, and what the player hears when it can't be.
/// Each new line begins with a log-in. What else goes over it is up to the `NetController`.
///
/// Whoever needs the line asks for it with `connect`. From then on it is sought until the player leaves his server, with a pause
/// after each failure: nobody else tries again by himself, or a sick server would never come to rest.
class Connection : public engine::Object {
public:
    bool isConnected() const;
    /// Whether a line is being made.
    bool isConnecting() const { return m_line == Line::BeingMade; }
    /// Asks for a line. After a failure it comes with the next try.
    void connect();
    /// Makes the next try at once, if the line is waiting for one: the player is here and waits.
    void hurry();
    /// Hangs up. What was open on the line is lost with it, whether or not the client says so. The next line is made at once.
    void disconnect();
    /// Has the next line lead to another server. A line that leads elsewhere, or is about to, is hung up.
    void moveTo(std::string_view ip, int port, std::string_view zone);
    /// Leaves the player's server: nothing makes this line anew until he logs in again.
    virtual void leave();
    /// Takes the address to try next, after a failure. Two tries in six go to the servers' alternate domain.
    void changeAddress();

    void setIp(std::string_view ip) { m_ip = m_listedIp = ip; }
    const std::string& getZone() const { return m_zone; }

    /// Sets whether the player is on his way from the list of servers, as he is until he is let in for the first time.
    void setIsGetServerList(bool getting) { m_isGetServerList = getting; }
    /// Sets whether the player is logged out: only the log-in is sent then.
    void setIsLogout(bool loggedOut) { m_isLogout = loggedOut; }
    bool getIsLogout() const { return m_isLogout; }

    /// Tells the player that the server is out of reach, and asks what to do when the device has no network; tells the crash log
    /// in any case. The question closes when the line is back. Says whether there is a network.
    bool checkNetWork(std::string_view commandName = {});

    // Nothing in the game calls these.
    const std::string& getIp() const { return m_ip; }
    int getPort() const { return m_port; }
    void setPort(int port) { m_port = port; }
    void setZone(std::string_view zone) { m_zone = zone; }
    /// Sets whether the game leaves its server for another one: no lost connection needs repair until the next one is made.
    void setIsChangingServer(bool changing) { m_isChangingServer = changing; }
    bool getIsChangingServer() const { return m_isChangingServer; }
    bool getIsGetServerList() const { return m_isGetServerList; }
    /// Asks the status service why the game server is out of reach, and tells the player (ConnectionServerStatus.cpp).
    void getServerStatus();
    void getServerStatusBack(const engine::HttpAnswer& answer);

protected:
    Connection();

    /// Seeks another line: this one is lost, is dead though nobody has said so, or could not be made in so many seconds.
    void renewLine(float secondsTried = 0);
    /// Notes that the server has let the player in and sent him his data. When the line holds for a moment more, it counts as
    /// repaired.
    void useLine();
    bool isInUse() const { return m_line == Line::InUse; }
    /// How often in a row a line has failed before it was of use.
    int countFailures() const { return m_failures; }

    /// Hears that a new line stands. Returns whether a log-in goes out over it already.
    virtual bool onLineMade() = 0;
    virtual void onLineLost() = 0;
    /// The command that has waited for the line for the shortest time; empty for none.
    virtual std::string lastWaiting() const = 0;

private:
    enum class Line {
        None,
        HungUp,  // the game has ended the line: when the client tells of that, it is no news of the next one
        BeingMade,
        Standing,
        InUse,
    };

    void restoreAddress();
    void rememberAddress() const;
    /// The server's address as it is listed, or under the domain that the settings have in place of the listed one.
    std::string getIpByType(bool alternate) const;

    void makeLine();
    void hangUp();
    void forgetFailures(float = 0) { m_failures = 0; }
    /// Makes the line anew, if it does not stand yet.
    void checkSFSConnectTimeout(float);
    void onConnection();
    void onConnectionLost();
    bool isSought() const;
    void tryIn(float seconds);
    /// Makes the line anew, once the player and a network are there.
    void checkReConnection(float);

    void logIn();
    void onLoginFailed(NetResult* result);
    /// Throws the player out.
    void onReLogin();

    void watchOutage();
    void tellOfOutage(float);
    /// Tells the crash log which command waits for the line.
    void sendLog(std::string_view command) const;
    static void tellThatServerIsSought();
    /// Asks the player whether to try again. The question and the button beside "Try again" are given by the keys of their texts.
    void offerRetry(std::string_view question, std::string_view otherAnswer, void (Connection::*onOther)());
    bool isAsking() const;
    void closeQuestion();
    void doReconnection();
    void funQuitGame();
    void funFeedBack();

    static constexpr int usualPort = 9933;

    std::string m_ip;        // where the next try goes
    std::string m_listedIp;  // the address that was given for the server
    int m_port = usualPort;  // 0 where none is known
    std::string m_zone = "0";
    int m_connectionFailures = 0;  // tries in vain since the last connection: they choose the next address

    Line m_line = Line::None;
    int m_failures = 0;  // how often the line has failed since it was last repaired
    bool m_isChangingServer = false;
    bool m_isGetServerList = true;
    bool m_isLogout = false;
    engine::Weak<YesNoDialog> m_question;
};
