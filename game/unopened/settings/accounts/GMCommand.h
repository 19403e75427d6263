#pragma once

#include "game/login/ServerAccount.h"
#include "game/net/BannerCommand.h"

/// Moves a moderator to another server.
class GMCommand : public BannerCommand {
public:
    GMCommand(int server, const ServerAccount& account);
    /// Logs out, and in again as a tester with that account.
    static void switchTo(const ServerAccount& account);

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    ServerAccount m_account;
};
