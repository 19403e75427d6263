#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"

#include <cstdint>
#include <string>

/// One thing that befell a march while it explored or fished.
class MonsterSearchResultInfo : public engine::Object {
public:
    static MonsterSearchResultInfo* create() { return engine::make<MonsterSearchResultInfo>(); }

    int type = 0;  // "t"
    int64_t time = 0;
    int fr = 0;  // a won fight when not 0
    int64_t exp = 0;
    CCSafeObject<engine::Dictionary> dead;  // soldier id to how many fell
    std::string itemId;
    std::string npcId;
    std::string fid;
    std::string description;  // the line that players read
    std::string resType;      // joined by "|"
    std::string resValue;     // joined by "|"
    std::string luckyItem;
};
