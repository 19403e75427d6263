#pragma once

#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Makes the server's list of gold packs those that are on offer. Data without one change nothing.
void replaceGoldPacks(const engine::Dictionary* data);

/// Fetches the gold packs anew. `News::packsCame` is posted when they have come.
class GoldExchangeInfoCommand : public DialogCommand, public Query {
public:
    GoldExchangeInfoCommand() : DialogCommand("exchange.info") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes today's reward of a month card. `News::packsCame` is posted with the card's id.
class MonthCardRewardCommand : public DialogCommand {
public:
    explicit MonthCardRewardCommand(const std::string& itemId) : DialogCommand("mCard.reward") { putParam("itemId", itemId); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Redeems a gift code.
class CDkeyRewardCommand : public DialogCommand {
public:
    explicit CDkeyRewardCommand(const std::string& code) : DialogCommand("activation.code") { putParam("code", code); }
};
