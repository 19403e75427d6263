#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"

/// Uses some of an item: "item.use".
class ToolUseCommand : public DialogCommand {
public:
    ToolUseCommand(std::string_view name, const std::string& uuid, int num);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;
};

/// Sells materials.
class ToolSellCommand : public BannerCommand {
public:
    ToolSellCommand(const std::string& itemId, int count);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    /// Takes the count from a refusal, too: the player may have less than the game believed.
    void handleRefusal(engine::Dictionary* params) override { handleSuccess(params); }
};

/// Puts pieces together, by the rule that one of them carries in its parameters: the whole, the pieces, and how many of each.
class ItemComposeCommand : public BannerCommand {
public:
    explicit ItemComposeCommand(int itemId);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    int m_itemId;
};
