#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string>
#include <vector>

/// The soldiers of one type that somebody has brought along.
struct MarchSoldierDetail {
    std::string armyId;
    int count = 0;
    std::string name;     // of the player who has brought them
    bool leader = false;  // whether that player leads the rally
    std::string monsterId;
};

struct MarchGeneralDetail {
    std::string genId;
    int level = 0;
};

/// All that the server tells of a march when it is asked.
struct MarchDetailInfo {
    /// Reads a march's detail. What the data do not name stays, except for the soldiers. Null changes nothing.
    void setInfo(const engine::Dictionary* data);

    std::string uid, name;  // of its owner
    std::string uuid;
    int targetPointIndex = 0, targetType = 0;
    int marchState = 0, marchType = 0;
    int totalTroops = 0;
    double startStamp = 0, endStamp = 0;
    int actionMax = 0;                                             // nothing in the game reads it
    std::map<int, std::vector<MarchSoldierDetail>> soldierGroups;  // the leader's first, then one for each member
    std::vector<MarchGeneralDetail> generals;
};
