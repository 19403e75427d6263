#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

/// A march that comes towards the player's city.
class EnemyInfo : public engine::Object {
public:
    enum Type : int { Attack = 0, Scout = 1, Transport = 3, Rally = 4, RallyMember = 5, Monster = 8 };

    EnemyInfo() = default;
    explicit EnemyInfo(engine::Dictionary* data);

    std::string uuid;
    std::string uid;  // the sender's
    std::string name;
    std::string xyText;
    int xy = 0;
    int type = Attack;
    int level = 0;           // "level", "monsterLevel"
    double arrivalTime = 0;  // game clock
    int64_t totalTroops = 0;
    int64_t power = 0;
    int64_t marchTime = 0;       // seconds on the way
    double createTime = 0;       // game clock
    int64_t arrivalTimeRaw = 0;  // server time
    std::string abbr;
    std::string pic;
    std::string teamId;
    std::string allianceId;
    CCSafeObject<engine::Dictionary> params;  // everything that the server said
    std::map<int, int64_t> soldiers;
    std::map<std::string, int> generals;  // levels by id, like the next two
    std::map<int, int> talent;
    std::map<int, int> science;
    std::vector<int> ability;
    int monsterCount = 0;
    std::string monsterArmyInfo;
    int picVer = 0;
    int attXy = 0;
    std::string attXyText;
    int defType = 0;
    int defXy = 0;
    std::string defXyText;
};
