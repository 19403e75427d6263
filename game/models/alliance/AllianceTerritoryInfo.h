#pragma once

#include "engine/base/Values.h"

#include <cstdint>
#include <string>

/// The kinds of buildings that alliances place on the map.
namespace TerritoryType {
enum : int { Fortress = 14, SuperMine = 18, Tower = 20, Warehouse = 21, Banner = 23 };
}

/// A building on an alliance's territory.
class AllianceTerritoryInfo : public engine::Object {
public:
    void parseInfo(const engine::Dictionary* data);

    /// What players call a building that has no name of its own. `detail` is the number of a fortress or tower, the
    /// resource of a super mine.
    static std::string standardName(int type, int detail);

    std::string uid;
    std::string name;
    std::string allianceAbbr;
    std::string allianceName;
    std::string pic;
    int stat = 0;
    int level = 0;
    int64_t curDef = 0;
    int tq = 0;  // what a super mine still holds
    int pointId = 0;
    bool resFlag = false;  // a banner that yields a resource
    int type = 0;
    int resType = 0;
    bool markFlag = false;  // shows a lock while it is locked
    bool owner = false;
    int openFlag = 0;           // 0: it is locked
    int count = 0;              // its number among those of its kind
    int64_t resourceTotal = 0;  // "resourceList", weighed as troops carry it
    std::string banner;
    int64_t power = 0;
    int64_t troopNum = 0;
};
