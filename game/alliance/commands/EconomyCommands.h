#pragma once

#include "game/net/CommandBase.h"

// Donations to the alliance's funds. Their replies are posted as "al.donate.fresh" and "al.donate".

/// Asks what can be donated.
class AllianceDonateFreshCommand : public CommandBase {
public:
    AllianceDonateFreshCommand() : CommandBase("al.donate.fresh") { setRefusalNotice(RefusalNotice::Banner); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

class DonationCommand : public CommandBase {
protected:
    DonationCommand(std::string_view name, int level) : CommandBase(name) {
        putParam("donateLev", level);
        setRefusalNotice(RefusalNotice::Banner);
    }
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Gives wood (0) or gold (1).
class AllianceDonateCommand : public DonationCommand {
public:
    AllianceDonateCommand(int level, int kind) : DonationCommand("al.donate", level) { putParam("donateType", kind); }
};

/// Gives the item that is made for it.
class AllianceItemDonateCommand : public DonationCommand {
public:
    explicit AllianceItemDonateCommand(int level) : DonationCommand("al.item.donate", level) {}
};

// Research, on behalf of `ScienceController`

/// Pays one of a research's three options, from 1.
class AllScienceDonateCommand : public CommandBase {
public:
    AllScienceDonateCommand(int scienceId, int option) : CommandBase("al.science.donate") {
        putParam("scienceId", scienceId);
        putParam("option", option);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for these options.
class AllScienceDonateRefreshCommand : public CommandBase {
public:
    explicit AllScienceDonateRefreshCommand(int scienceId) : CommandBase("al.science.fresh") {
        putParam("scienceId", scienceId);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Pays gold to donate again at once.
class AllScienceDonateCDCommand : public CommandBase {
public:
    AllScienceDonateCDCommand() : CommandBase("al.science.donate.cd") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Starts a research that has all its stars. A push tells how it goes on.
class AllScienceResearchCommand : public CommandBase {
public:
    explicit AllScienceResearchCommand(int scienceId) : CommandBase("al.science.research") {
        putParam("scienceId", scienceId);
        setRefusalNotice(RefusalNotice::Dialog);
    }
};

// The shop

/// Asks what is in stock.
class AllianceShopShowCommand : public CommandBase {
public:
    AllianceShopShowCommand() : CommandBase("al.shop.show") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Stocks it from the alliance's funds.
class AllianceShopLeaderBuyCommand : public CommandBase {
public:
    AllianceShopLeaderBuyCommand(const std::string& goodsId, int count)
        : CommandBase("al.shop.buy.al"), m_goodsId(goodsId), m_count(count) {
        putParam("goodsId", goodsId);
        putParam("num", count);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_goodsId;
    int m_count;
};

/// Buys from the stock with the player's contribution.
class AllianceShopUserBuyCommand : public CommandBase {
public:
    AllianceShopUserBuyCommand(const std::string& goodsId, int count)
        : CommandBase("al.shop.buy.usr"), m_goodsId(goodsId), m_count(count) {
        putParam("goodsId", goodsId);
        putParam("num", count);
        setRefusalNotice(RefusalNotice::Dialog);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_goodsId;
    int m_count;
};
