#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>

/// A dragon of the player.
class DragonInfo : public engine::Object {
public:
    DragonInfo() = default;
    explicit DragonInfo(engine::Dictionary* item) { SetInfoFromXml(item); }
    void SetInfoFromXml(engine::Dictionary* item);
    void SetInfoFromServer(const engine::Dictionary* data);

    int id = 0;
    std::string uuid;
    std::string name;
    int level = 1;
    int64_t exp = 1;
    int star = 1;
    std::string system;
    int gain = 0;
    int64_t sell = 0;
    std::string place;
    CCSafeObject<engine::Dictionary> xmlData;  // its row of the data table
};

/// A rank that dragons reach.
class DragonRankInfo : public engine::Object {
public:
    explicit DragonRankInfo(const engine::Dictionary* item);

    int id = 0;
    int minA = 0;  // "min_A"
    int maxA = 0;  // "max_A"
    int rank = 0;
    int level = 0;
    std::string icon;
};
