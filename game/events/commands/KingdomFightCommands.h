#pragma once

#include "game/login/ServerChangeCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Goes to the kingdom in which the fight is held.
class CrossServiceActivityCommand : public ServerChangeCommand {
public:
    /// `itemUuid` names the item that it takes to enter again.
    explicit CrossServiceActivityCommand(const std::string& itemUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;
};

/// Goes home.
class CSALeaveCommand : public ServerChangeCommand {
public:
    CSALeaveCommand() : ServerChangeCommand("ckf.leave") { setRefusalNotice(RefusalNotice::Dialog); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Stays for another round. As a query, it may be sent again.
class CKFNextRoundCommand : public CommandBase, public Query {
public:
    CKFNextRoundCommand() : CommandBase("ckf.next.round") {}
};

/// Asks for the scores and ranks of the player and his kingdom.
class CrossServerScoreCommand : public DialogCommand, public Query {
public:
    explicit CrossServerScoreCommand(const std::string& type) : DialogCommand("ckf.get.score") { putParam("type", type); }
};

/// Asks for the best of each round: "user" or "kingdom".
class CKFGetTopInfoCommand : public DialogCommand, public Query {
public:
    explicit CKFGetTopInfoCommand(const std::string& type) : DialogCommand("ckf.get.top.info") { putParam("type", type); }
};

class CKFRewardInfoCommand : public DialogCommand, public Query {
public:
    CKFRewardInfoCommand() : DialogCommand("ckf.reward.info") {}
};

/// Asks who keeps winning.
class CKFStreakListCommand : public DialogCommand, public Query {
public:
    CKFStreakListCommand() : DialogCommand("ckf.streak.list") {}
};
