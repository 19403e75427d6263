#pragma once

#include "game/net/CommandBase.h"

/// Asks whom the player may invite into a chat room. The chat learns who they are.
class GetInviteeCommand : public CommandBase {
public:
    GetInviteeCommand() : CommandBase("chat.room.invitee") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
