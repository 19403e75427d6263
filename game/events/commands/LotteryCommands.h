#pragma once

#include "game/net/DialogCommand.h"

/// Turns the wheel or a card. However that ends, `News::wheelTurned` or `News::cardTurned` is posted with its `NetResult`.
class LotteryActCommand : public DialogCommand {
public:
    /// See `LotteryActInfo::Type`. With `useGold`, gold makes up for missing chips or diamonds.
    explicit LotteryActCommand(int type, int position = 0, bool useGold = false);

    void send() override;

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    /// Reads how many draws the player has made, and how much money he has left. A refusal tells it too: the game may have been
    /// wrong about them.
    void takeTotals(const engine::Dictionary* params) const;
    void postResult(NetResult* result) const;

    int m_type;
    int m_position;
};

/// Gives the remaining cards up.
class LotteryCanCelCmd : public DialogCommand {
public:
    LotteryCanCelCmd() : DialogCommand("lottery.cancel") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
/// Buys chips.
class LotteryBuyCmd : public DialogCommand {
public:
    LotteryBuyCmd() : DialogCommand("lottery.buy") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};
