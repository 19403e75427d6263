#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

/// Keeper of the battles that the server would play round by round. The replay does without it.
class BattleManager : public engine::Object {
public:
    static BattleManager* shared();

    /// Asks for the rounds of a reported battle, for game masters only.
    void mailFightReport(const std::string& uid);
    /// Notes which battle is wanted, and takes its cost from the lord's energy. No screen shows such a battle.
    void requestBattleInfo(int kind, int value, int cost);
    /// The westward walk that is mirrored to show an eastward one; any other direction as it is.
    static std::string getWalkDirect(const std::string& direction);

    bool isBattleRunning = false;
    int requestKind = 0, requestValue = 0;
    int returnScene = 1;  // the city, at first
    std::string roomId;
    CCSafeObject<engine::Array> battleRoles, arrAttackers, arrDefenders;
};
