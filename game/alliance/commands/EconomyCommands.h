#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

// Donations to the alliance's funds. Their replies are posted as `News::donationsCame` and `News::donated`.

/// Asks what can be donated.
class AllianceDonateFreshCommand : public BannerCommand, public Query {
public:
    AllianceDonateFreshCommand() : BannerCommand("al.donate.fresh") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// What a donation brings.
struct DonationGains {
    int64_t contribution = 0;  // of the player's own
    int64_t alliancePoints = 0;
};

/// The player is thanked with the gains that he was promised. News of the new totals may come before the answer.
class DonationCommand : public BannerCommand {
public:
    enum Kind : int { Wood = 0, Gold = 1, Item = 2 };

protected:
    DonationCommand(std::string_view name, int level, DonationGains gains) : BannerCommand(name), m_gains(gains) {
        putParam("donateLev", level);
    }
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    DonationGains m_gains;
};

/// Gives wood or gold.
class AllianceDonateCommand : public DonationCommand {
public:
    AllianceDonateCommand(int level, Kind kind, DonationGains gains = {}) : DonationCommand("al.donate", level, gains) {
        putParam("donateType", int(kind));
    }
};

/// Gives the item that is made for donations.
class AllianceItemDonateCommand : public DonationCommand {
public:
    explicit AllianceItemDonateCommand(int level, DonationGains gains = {}) : DonationCommand("al.item.donate", level, gains) {}
};

// Research, on behalf of `ScienceController`

/// Pays one of a research's three options, from 1. Each donation brings other options for all research, and the server goes by
/// the number: so the next one waits for this one's answer.
class AllScienceDonateCommand : public DialogCommand {
public:
    AllScienceDonateCommand(int scienceId, int option) : DialogCommand("al.science.donate", CheckType::SameName) {
        putParam("scienceId", scienceId);
        putParam("option", option);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for the three options of a research, of which the player may pay one.
class AllScienceDonateRefreshCommand : public DialogCommand, public Query {
public:
    explicit AllScienceDonateRefreshCommand(int scienceId) : DialogCommand("al.science.fresh") {
        putParam("scienceId", scienceId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Pays gold to donate again at once.
class AllScienceDonateCDCommand : public DialogCommand {
public:
    AllScienceDonateCDCommand() : DialogCommand("al.science.donate.cd") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Starts a research that has all its stars. A push tells how it goes on.
class AllScienceResearchCommand : public DialogCommand {
public:
    explicit AllScienceResearchCommand(int scienceId) : DialogCommand("al.science.research") { putParam("scienceId", scienceId); }
};

// The shop

/// Asks what the alliance's shop has in stock.
class AllianceShopShowCommand : public DialogCommand, public Query {
public:
    AllianceShopShowCommand() : DialogCommand("al.shop.show") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
