#pragma once

#include "game/net/CommandBase.h"

/// Has the server forget where this device's notices go.
class UserCleanPostCommand : public CommandBase {
public:
    UserCleanPostCommand() : CommandBase("user.clean.post") {}
};

/// Ends the present player's notices: whoever plays on this device next hears nothing of him.
void endNotices();

/// Logs the player out at Facebook. False when he was not logged in there.
bool leaveFacebook();
