#pragma once

#include "game/net/CommandBase.h"

/// Makes a list of the server's the gold packs that are on offer.
void replaceGoldPacks(const engine::Array& packs);

/// Fetches the gold packs anew. "exchange.info" is posted when they have come.
class GoldExchangeInfoCommand : public CommandBase {
public:
    GoldExchangeInfoCommand() : CommandBase("exchange.info") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Takes today's reward of a month card. "exchange.info" is posted with the card's id.
class MonthCardRewardCommand : public CommandBase {
public:
    explicit MonthCardRewardCommand(const std::string& itemId) : CommandBase("mCard.reward") {
        putParam("itemId", itemId);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Redeems a gift code.
class CDkeyRewardCommand : public CommandBase {
public:
    explicit CDkeyRewardCommand(const std::string& code) : CommandBase("activation.code") {
        putParam("code", code);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};
