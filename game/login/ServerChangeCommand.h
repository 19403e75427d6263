#pragma once

#include "game/net/CommandBase.h"

/// A command after which the player plays on another kingdom's server. A reply that does not say where, and as whom, counts as a
/// refusal: he stays where he is.
class ServerChangeCommand : public CommandBase {
public:
    /// Lets the player play on another server after news that no command has asked for. He is told when they do not say where.
    static void follow(const engine::Dictionary* news);
    /// Makes up such news for a player who has missed those of his city's move. They lead to the server that he is on, which lets
    /// him in anew.
    static engine::Dictionary* wayBackIn();

protected:
    using CommandBase::CommandBase;

    std::string refusalIn(const engine::Dictionary* params) const override;
    /// Logs out behind a picture of the screen. The next log-in goes to the new server.
    void handleSuccess(engine::Dictionary* params) override;
};
