#pragma once

#include "game/net/DialogCommand.h"

/// Has the material workshop make an item, now or after those that wait.
class ToolCreateCommand : public DialogCommand {
public:
    explicit ToolCreateCommand(const std::string& itemId) : DialogCommand("create.tool") { putParam("itemId", itemId); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Buys a place to wait in, by its number: the item in the making has the first place.
class ToolQueueAddCommand : public DialogCommand {
public:
    explicit ToolQueueAddCommand(int num) : DialogCommand("tool.queue.buy") { putParam("num", num); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes away an item that waits. Those behind it move up, so the next item can be named only when this one is gone.
class ToolQueueCancelCommand : public DialogCommand {
public:
    explicit ToolQueueCancelCommand(int index) : DialogCommand("rm.tool", CheckType::SameName) { putParam("index", index); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects the item that is ready.
class ToolHavestCommand : public DialogCommand {
public:
    explicit ToolHavestCommand(const std::string& queueUuid) : DialogCommand("havest.tool") {
        putParam("quuid", queueUuid);
        putParam("index", 0);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};
