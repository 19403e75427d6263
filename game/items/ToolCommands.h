#pragma once

#include "game/net/CommandBase.h"

/// Uses some of an item: "item.use".
class ToolUseCommand : public CommandBase {
public:
    ToolUseCommand(std::string_view name, const std::string& uuid, int num);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Buys items: "item.buy". While one purchase of an item is under way, a second one is dropped.
class ToolBuyCommand : public CommandBase {
public:
    /// A `quiet` purchase is a step of something else: the player is not told. `withGold` is false where alliance points pay.
    ToolBuyCommand(std::string_view name, const std::string& itemId, int num, bool quiet, bool batch, bool withGold);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_itemId;
    int m_num;
    bool m_quiet;
};
