#pragma once

#include <string>

/// Where this device plays, and as whom: what the next log-in goes by, also when the game is started anew.
struct ServerAccount {
    static ServerAccount stored();
    void store() const;
    /// Sends the next connection to this server.
    void use() const;
    void moveThere() const;  // stores the account, and uses it
    /// Forgets the account and the character of this device: the next log-in names neither.
    static void forgetCharacter();
    /// Whether a connection could go to this server at all.
    bool hasAddress() const { return !ip.empty() && !zone.empty() && port > 0 && port <= 65535; }

    std::string serverId{};
    std::string ip{};
    std::string zone{};
    int port = 0;
    std::string uuid{};     // of the account
    std::string gameUid{};  // of its character there
    bool isChosen = false;  // the player has changed to that character: the gate leads to him until he is logged in
};
