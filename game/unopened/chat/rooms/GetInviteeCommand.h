#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/Query.h"

/// Asks whom the player may invite into a chat room. The chat learns who they are.
class GetInviteeCommand : public BannerCommand, public Query {
public:
    GetInviteeCommand() : BannerCommand("chat.room.invitee") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
