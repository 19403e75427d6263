#pragma once

#include "game/models/ToolInfo.h"

#include <map>

/// Keeper of the items that the game knows and of how many the player has.
class ToolController : public engine::Object {
public:
    static ToolController* getInstance();

    /// The record of an item, made empty when the id is new.
    ToolInfo& getToolInfoById(int id) { return m_tools[id]; }

private:
    std::map<int, ToolInfo> m_tools;
};
