#pragma once

#include "engine/base/Values.h"

#include <string>
#include <vector>

/// A talent of the lord.
class TalentInfo : public engine::Object {
public:
    TalentInfo() = default;
    explicit TalentInfo(const engine::Dictionary* item);

    // Nothing in the game calls these.
    /// Whether all that it needs is there, although the name says the opposite.
    bool isLock() const;

    int id = 0;
    int level = 0;
    int levelMax = 0;  // "levelmax"
    int effect = 0;    // what it improves, see `Effect`
    std::string open;  // what it needs: "id;level|id;level"
    std::string relation;
    int posX = 0, posY = 0;   // "site": "x,y"
    std::vector<int> values;  // "value": by how much, level by level
};
