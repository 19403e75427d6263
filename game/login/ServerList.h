#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
struct HttpAnswer;
}

/// A game server that players can choose.
struct logoServerListInfo {
    void parse(const engine::Dictionary* data);

    std::string id;
    std::string name;
    std::string ip;
    std::string ipv6;
    std::string port;
    std::string zone;
    std::string repairMessage;  // why the server is closed, in the words of its keepers
    std::string state;          // "free", "busy", "hot" or "repair"
};

/// One of the account's characters.
struct logoPlayerListInfo {
    void parse(const engine::Dictionary* data);

    std::string server;
    std::string gameUid;
    std::string name;  // empty where the server doesn't tell it
    std::string level;
    std::string lastTime;
    std::string uuid;
};

/// What the first server tells before anybody logs in: which game servers there are, and where the account has characters.
class ServerList {
public:
    /// Where the list is. `address` adds what is asked for.
    static std::string page();
    /// Where to ask for the list. Without `socialId` the social network's account, which the device may remember, is left out.
    static std::string address(std::string_view socialId);
    /// Says in the log why it did not come, and from where. The address as a whole would tell who the player is.
    static void logFailure(const engine::HttpAnswer& answer);

    /// Takes an answer over. False when it is none.
    bool read(std::string_view answer);
    /// The key of the text that says why a server can't be entered; empty when it can.
    std::string refusal(const std::string& id) const;
    /// Chooses the server to which the next log-in goes, also when the game is started anew.
    void choose(const std::string& id) const;
    /// Has the log-in take this character of those on his server, until another is preferred.
    void prefer(const std::string& gameUid);
    /// Goes on with a character whom the device remembers, as if he had played last. The list need not name him.
    void goOnWith(const struct ServerAccount& account);

    /// The state of a server as the account finds it: a full one is closed only to newcomers, and merely busy to who lives there.
    std::string stateOf(const logoServerListInfo& server) const;
    /// All servers in these states.
    std::map<std::string, logoServerListInfo> choice() const;

    const logoServerListInfo* find(const std::string& id) const;
    /// The character whom a log-in on this server takes; null when he would be new.
    const logoPlayerListInfo* characterOn(const std::string& server) const;

    std::map<std::string, logoServerListInfo> servers;  // by id
    std::vector<logoPlayerListInfo> characters;         // of several on one server the last is preferred
    std::string lastServer;                             // where the player was last
};
