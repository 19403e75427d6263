#pragma once

#include "game/net/CommandBase.h"

/// Ends the player's session and goes back to the loading scene.
///
/// The game forgets the session one of the next frames, so that anybody may log out in the middle of his work.
class LogoutCommand : public CommandBase {
public:
    /// Logs out without asking the server.
    static void logOutHere();
    /// Takes everything down that knows the player, from what he sees to what it stands on. The new game state knows the device.
    static void endSession();
    /// Leads a player whom the server no longer lets in out of his game, to the gate: there he can try again.
    static void leadToGate();

    LogoutCommand() : CommandBase("logout") {}

protected:
    std::string refusalIn(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;
};
