#pragma once

#include "game/net/DialogCommand.h"

// Purchases for the stock of the alliance's shop, and from it.

/// Stocks the alliance's shop from its funds.
class AllianceShopLeaderBuyCommand : public DialogCommand {
public:
    AllianceShopLeaderBuyCommand(const std::string& goodsId, int count)
        : DialogCommand("al.shop.buy.al"), m_goodsId(goodsId), m_count(count) {
        putParam("goodsId", goodsId);
        putParam("num", count);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    std::string m_goodsId;
    int m_count;
};

/// Buys from the stock with the player's contribution.
class AllianceShopUserBuyCommand : public DialogCommand {
public:
    AllianceShopUserBuyCommand(const std::string& goodsId, int count)
        : DialogCommand("al.shop.buy.usr"), m_goodsId(goodsId), m_count(count) {
        putParam("goodsId", goodsId);
        putParam("num", count);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_goodsId;
    int m_count;
};
