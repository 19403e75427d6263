#pragma once

#include "engine/base/Object.h"

/// What the next replay of a battle shows.
class RoleConfig : public engine::Object {
public:
    static RoleConfig* shareConfig() {
        static auto* config = new RoleConfig;
        return config;
    }

    /// Learns how each kind of soldier is animated; once.
    void initSoldierConfig();

    int copyId = 0;  // the battle that the player fights alone; 0 for one that a mail reports
};
