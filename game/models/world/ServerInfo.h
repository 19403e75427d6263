#pragma once

#include "engine/base/Values.h"

#include <string>

/// A game server as the server list shows it, with the player's character there.
struct ServerInfo {
    ServerInfo() = default;
    /// What is missing or empty keeps the defaults below.
    explicit ServerInfo(const engine::Dictionary* data);

    int id = -1;
    std::string name;
    bool bRecommend = false;
    bool bNew = false;
    std::string zone;
    std::string ip;
    int port = -1;
    std::string platformId;
    std::string nickName;
    int level = -1;
    std::string gameUid;
};
