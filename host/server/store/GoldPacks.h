#pragma once

#include "engine/base/Values.h"

class PracticeServer;
struct Order;

/// The packs of `assets/server/gold_packs.json` as they are offered to the one who plays.
engine::Array* goldPacks(PracticeServer& server);
/// The pack of an id as it is offered to the one who plays; null for none.
engine::Dictionary* goldPack(PracticeServer& server, const std::string& id);

/// Gives what an order has paid for, and returns the verdict that tells the game. Null for an unknown pack, and for an order that
/// has been delivered before.
engine::Dictionary* deliverOrder(PracticeServer& server, const Order& order);
/// Adds a step that completes the verdict on each order, after its deed has been told.
void addToVerdicts(PracticeServer& server, void (*step)(PracticeServer&, engine::Dictionary& verdict));
/// Gives the one who plays what others have bought for him.
void takeGoldGifts(PracticeServer& server);

/// The player's record of a month card, whether it runs or not.
engine::Dictionary& monthCardOf(PracticeServer& server, const engine::Dictionary& pack);
