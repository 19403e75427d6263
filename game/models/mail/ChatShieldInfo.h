#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>
#include <vector>

/// A player whose messages are not shown.
class ShieldInfo : public engine::Object {
public:
    std::string name;
    std::string uuid;  // of the entry
    std::string uid;   // of the player, "other"
    int64_t power = 0;
    std::string pic;
    std::string abbr;
    int repLevel = 0;
    int picVer = 0;
};

/// The players whose messages are not shown.
class ChatShieldInfo {
public:
    void parse(const engine::Array* entries);
    void addToList(const engine::Dictionary* entry);

    bool isShield(const std::string& uid) const { return getShieldInfo(uid) != nullptr; }
    /// Null for a player who is not on the list.
    ShieldInfo* getShieldInfo(const std::string& uid) const;
    std::string getUuid(const std::string& uid) const;
    bool isReachLimit() const;

    // Nothing in the game calls these.
    void removeFromList(const std::string& uid);

    bool loaded = false;  // the list has been asked for and has come
    std::vector<CCSafeObject<ShieldInfo>> list;
    int limit = 0;  // "chatShieldMax"
};
