#pragma once

#include "engine/base/Values.h"
#include "game/models/Property.h"

#include <string>

/// A fallen city: who holds whom captive, and until when.
class UserFallInfo {
public:
    void parse(const engine::Dictionary* data);

    const std::string& getFallUidInfo() const { return fallUid; }

    PROPERTY(std::string, Uid, uid);
    PROPERTY(std::string, FallUid, fallUid);
    PROPERTY(int, IsFall, isFall);
    PROPERTY(double, FallUpdateTime, fallUpdateTime);  // "fallUpdatetime", map's clock in milliseconds
    PROPERTY(double, FallLastTime, fallLastTime);      // "fallTime", as sent
    PROPERTY(int, PosIndex, posIndex);                 // "attPointId"

    // Nothing in the game calls these.
    int getIsFallInfo() const { return isFall; }
};

/// The levels at which things open that belong to no single feature.
struct UserLvAboutInfo {
    int rankingOpenLevel = 0;  // "ranking" k3: castle level that opens the kingdom's rank lists
};

/// An account of another platform that is bound to the player's.
class UserPlatformInfo {
public:
    void parse(const engine::Dictionary* data);

    /// The name to show. The device remembers it, the server does not.
    std::string getBindName();
    void setBindName(const std::string& name);

    std::string bindPf;
    std::string bindId;
    std::string bindName;
};

/// One kind of notification: whether it comes, and whether it makes a sound.
class PushSettingInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    int status = 0;
    int type = 0;
    int audio = 0;
};
