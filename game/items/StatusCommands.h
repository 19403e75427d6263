#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Asks which status items are in force, and for how long.
class ShowStatusItemCommand : public CommandBase, public Query {
public:
    ShowStatusItemCommand() : CommandBase("show.status.item") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Tells the server that a status is over.
class ReomveStatusItemCommand : public CommandBase {
public:
    explicit ReomveStatusItemCommand(int statusId) : CommandBase("effects.remove") { putParam("statusId", statusId); }
};

/// Ends the city's own look before its time.
class CancelStatusItemCommand : public BannerCommand {
public:
    explicit CancelStatusItemCommand(int statusId) : BannerCommand("status.remove"), m_statusId(statusId) {
        putParam("statusId", statusId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_statusId;
};
