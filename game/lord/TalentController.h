#pragma once

#include "game/models/TalentInfo.h"

#include <map>

/// Keeper of the lord's talents.
class TalentController : public engine::Object {
public:
    static TalentController* getInstance();

    /// Takes how far the lord's talents are.
    void initController(const engine::Dictionary* data);

    std::map<int, TalentInfo> talents;  // by id
};
