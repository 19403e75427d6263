#pragma once

#include "game/net/CommandBase.h"

#include <string>

/// Ends the player's session and goes back to the loading scene.
///
/// The game forgets the session in one of the next frames, so that any code may log out in the middle of its work.
class LogoutCommand : public CommandBase {
public:
    /// Says farewell to the server and leaves at once. Who waited for its answer would play on in a city that he is about to
    /// lose, or stay there when he is refused. A player who has not asked for it reads the reason at the gate.
    static void logOut(const std::string& reason = "");
    /// Logs out without asking the server.
    static void logOutHere(const std::string& reason = "");
    /// Takes everything down that knows the player, from what he sees to what it stands on. The new game state knows the device.
    static void endSession();
    /// Whether there is nobody to log out: the player stands before the loading scene's gate, or waits for his data there.
    static bool isAtGate();
    /// Opens the gate to a player whom the server doesn't let in, also out of a running game: there he can try again. He leaves
    /// everything behind, also what he has asked the server for while he waited.
    static void leadToGate(const std::string& reason = "");

    explicit LogoutCommand(std::string reason = "") : CommandBase("logout"), m_reason(std::move(reason)) {}

protected:
    std::string refusalIn(const engine::Dictionary* params) const override;
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_reason;
};
