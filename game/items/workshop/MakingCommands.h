#pragma once

#include "game/net/CommandBase.h"

/// A request to the material workshop.
class ToolWorkshopCommand : public CommandBase {
protected:
    explicit ToolWorkshopCommand(std::string_view name) : CommandBase(name) { setRefusalNotice(RefusalNotice::Dialog); }
};

/// Has it make an item, now or after those that wait.
class ToolCreateCommand : public ToolWorkshopCommand {
public:
    explicit ToolCreateCommand(const std::string& itemId) : ToolWorkshopCommand("create.tool") { putParam("itemId", itemId); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Buys a place to wait in.
class ToolQueueAddCommand : public ToolWorkshopCommand {
public:
    explicit ToolQueueAddCommand(int num) : ToolWorkshopCommand("tool.queue.buy") { putParam("num", num); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes away an item that waits.
class ToolQueueCancelCommand : public ToolWorkshopCommand {
public:
    explicit ToolQueueCancelCommand(int index) : ToolWorkshopCommand("rm.tool") { putParam("index", index); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Collects the item that is ready.
class ToolHavestCommand : public ToolWorkshopCommand {
public:
    explicit ToolHavestCommand(const std::string& queueUuid) : ToolWorkshopCommand("havest.tool") {
        putParam("quuid", queueUuid);
        putParam("index", 0);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};
