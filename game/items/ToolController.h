#pragma once

#include "game/models/ToolInfo.h"

#include <map>
#include <vector>

/// Keeper of the items that the game knows and of how many the player has.
class ToolController : public engine::Object {
public:
    static ToolController* getInstance();

    /// The record of an item, made empty when the id is new.
    ToolInfo& getToolInfoById(int id) { return m_tools[id]; }

    // The items that the bag marks as new
    void addToNewGoodsList(int id);
    void removeFromNewGoodsList(int id);
    const std::vector<int>& getNewGoods() const { return m_newGoods; }

private:
    std::map<int, ToolInfo> m_tools;
    std::vector<int> m_newGoods;
};
