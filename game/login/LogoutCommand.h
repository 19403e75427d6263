#pragma once

#include "game/net/CommandBase.h"

/// Ends the player's session. Where the server need not be asked, its reply can be handed to a fresh command directly:
/// "cmd" is "logout", "params" hold a "zoneName".
///
/// The game forgets the session one of the next frames, so that anybody may log out in the middle of his work.
class LogoutCommand : public CommandBase {
public:
    LogoutCommand() : CommandBase("logout") {}

protected:
    void handleReply(engine::Dictionary* params) override;
};
