#pragma once

#include "engine/base/Values.h"
#include "game/models/Property.h"

#include <string>

/// A fallen city: who holds whom captive, and until when.
class UserFallInfo {
public:
    void parse(const engine::Dictionary* data);

    const std::string& getFallUidInfo() const { return fallUid; }

    PROPERTY(std::string, Uid, uid);          // whose city it is
    PROPERTY(std::string, FallUid, fallUid);  // who has conquered it
    PROPERTY(int, IsFall, isFall);
    PROPERTY(double, FallUpdateTime, fallUpdateTime);  // "fallUpdatetime": until when, map's clock in milliseconds
    PROPERTY(double, FallLastTime, fallLastTime);      // "fallTime", as sent
    PROPERTY(int, PosIndex, posIndex);                 // "attPointId"

    // Nothing in the game calls these.
    int getIsFallInfo() const { return isFall; }
};
