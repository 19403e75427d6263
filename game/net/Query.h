#pragma once

/// The other base of a command that only asks: its answer fills a screen, and each screen may ask for itself. Any other command
/// that the player waits for is an order, which he can't give twice; see `OpenOrders`.
///
///     class InviteInfoCommand : public CommandBase, public Query {
class Query {};
